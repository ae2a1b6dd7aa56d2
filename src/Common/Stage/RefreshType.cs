namespace Kelto;

/// <summary>After which time a limit or quest is reset.</summary>
public enum RefreshType
{
    Daily, Weekly, Once,
}

namespace Kelto;

/// <summary>How often a limit or a quest starts anew.</summary>
public enum RefreshType
{
    Daily, Weekly, Once,
}

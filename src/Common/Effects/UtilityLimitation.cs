namespace Kelto;

/// <summary>What happens when the same effect is given again.</summary>
public enum UtilityLimitation
{
    Unique, Refreshable, Stackable,
}

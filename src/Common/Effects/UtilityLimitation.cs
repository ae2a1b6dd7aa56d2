namespace Kelto;

/// <summary>What happens when a unit that already has an effect receives it again.</summary>
public enum UtilityLimitation
{
    Unique, Refreshable, Stackable,
}

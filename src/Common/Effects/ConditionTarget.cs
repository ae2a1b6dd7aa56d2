namespace Kelto;

/// <summary>The unit that a condition checks.</summary>
public enum ConditionTarget
{
    Self, Attacker, Underer,
}

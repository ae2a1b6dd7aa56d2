namespace Kelto;

/// <summary>Whom a condition looks at.</summary>
public enum ConditionTarget
{
    Self, Attacker, Underer,
}

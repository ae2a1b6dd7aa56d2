namespace Kelto;

/// <summary>Whom a skill may be aimed at, seen from its user.</summary>
public enum FactionLimitation
{
    Self, Friend, Enemy, Anyone,
}

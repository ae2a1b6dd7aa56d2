namespace Kelto;

/// <summary>Valid targets of a skill, relative to the unit that uses it.</summary>
public enum FactionLimitation
{
    Self, Friend, Enemy, Anyone,
}

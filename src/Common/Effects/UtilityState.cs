namespace Kelto;

/// <summary>Whether an effect is good or bad for the unit that has it.</summary>
public enum UtilityState
{
    Null, Positive, Negative,
}

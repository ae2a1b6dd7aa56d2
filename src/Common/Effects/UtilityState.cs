namespace Kelto;

/// <summary>Whether an effect helps or harms its bearer.</summary>
public enum UtilityState
{
    Null, Positive, Negative,
}

namespace Kelto;

/// <summary>When the duration of an effect counts down.</summary>
public enum BuffUpdateTiming
{
    UnitTurn, RoundTurn, Active, Forever,
}

namespace Kelto;

/// <summary>
/// When the duration of an effect counts down: with anybody's turn (<see cref="UnitTurn"/>), with each turn of whoever has it
/// (<see cref="RoundTurn"/>), or each time that it acts.
/// </summary>
public enum BuffUpdateTiming
{
    UnitTurn, RoundTurn, Active, Forever,
}

namespace Kelto;

/// <summary>
/// When the remaining duration of a status effect decreases: at each turn of any unit (<see cref="UnitTurn"/>), at each turn of the unit that has the effect
/// (<see cref="RoundTurn"/>), or each time the effect acts (<see cref="Active"/>).
/// </summary>
public enum BuffUpdateTiming
{
    UnitTurn, RoundTurn, Active, Forever,
}

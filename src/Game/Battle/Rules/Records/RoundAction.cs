namespace Kelto.BattleScene;

/// <summary>Record of everything that happened in one turn. The animations show it afterwards.</summary>
public sealed class RoundAction
{
    public List<UtilityActing> roundStartUtilitys { get; } = [];

    public List<UtilityActing> roundOverUtilitys { get; } = [];

    public List<AttackAction> attackActions { get; } = [];

    public List<Character> roundStartDeadCharacters { get; } = [];

    public List<Character> roundOverDeadCharacters { get; } = [];

    /// <summary>Returns a living unit of this side that took part in the last attack. Returns null if there is none.</summary>
    public Character? LastFighter(Faction side)
    {
        if (attackActions is not [.., var last]) return null;
        return Array.Find([last.Intercepter, last.attacker, last.underer], unit => unit is { IsDead: false } && unit.Faction == side);
    }
}

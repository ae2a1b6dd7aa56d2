namespace Kelto.BattleScene;

/// <summary>Everything that has happened in one turn, for whoever shows it.</summary>
public sealed class RoundAction
{
    public List<UtilityActing> roundStartUtilitys { get; } = [];

    public List<UtilityActing> roundOverUtilitys { get; } = [];

    public List<AttackAction> attackActions { get; } = [];

    public List<Character> roundStartDeadCharacters { get; } = [];

    public List<Character> roundOverDeadCharacters { get; } = [];

    /// <summary>Who of a side has taken part in the last attack, with a blow or an answer, and still stands.</summary>
    public Character? LastFighter(Faction side)
    {
        if (attackActions is not [.., var last]) return null;
        return Array.Find([last.Intercepter, last.attacker, last.underer], unit => unit is { IsDead: false } && unit.Faction == side);
    }
}

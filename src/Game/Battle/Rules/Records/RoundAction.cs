namespace Kelto.BattleScene;

/// <summary>Everything that has happened in one turn, for whoever shows it.</summary>
public sealed class RoundAction
{
    public List<UtilityActing> roundStartUtilitys { get; } = [];

    public List<UtilityActing> roundOverUtilitys { get; } = [];

    public List<AttackAction> attackActions { get; } = [];

    public List<Character> roundStartDeadCharacters { get; } = [];

    public List<Character> roundOverDeadCharacters { get; } = [];
}

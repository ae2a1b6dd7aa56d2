using Kelto.BattleScene;

namespace Kelto;

public sealed partial class BattleManager
{
    /// <summary>
    /// The whole course of a battle: what follows each state once its work is over. Nothing else leads on,
    /// but for what the player says in between: <see cref="RoundOver"/>, <see cref="CancelRoundAction"/> and <see cref="GiveUp"/>.
    /// </summary>
    IBattleState? After(IBattleState state) => state switch
    {
        TalkState => new BattleStartState(),
        BattleStartState => new RoundStartComputeState(),
        BattleStartWaveState when battleSceneData is not null => new RoundStartComputeState(),

        RoundStartComputeState => new RoundStartComputeOverState(),
        RoundStartComputeOverState when Fight.IsGameOver => EndWave(),
        RoundStartComputeOverState when Actor is not { IsDead: false, IsActivable: true } => new RoundOverState(),
        RoundStartComputeOverState => new ClickEnemyBattleState(),

        ClickEnemyBattleState when Fight.IsPVP && Actor is { Faction: Faction.Monster } => new PVPWaitServerState(PVPSystemState.EnemyTurn),
        ClickEnemyBattleState when IsLedByComputer => new AIState(),
        ClickEnemyBattleState when !HasTarget => new ClickEnemyBattleState(),
        ClickEnemyBattleState when Actor is { IsUseUlt: true } => new ClickUltimataSkillState(),
        ClickEnemyBattleState => new ClickFallAreaBattleState(),

        ClickUltimataSkillState or ClickFallAreaBattleState when !HasTarget => new ClickEnemyBattleState(),
        ClickUltimataSkillState => new UltimateSkillCheckState(),
        AIState when !HasTarget => new RoundOverState(),
        AIState or ClickFallAreaBattleState => Confirm(),
        PVPWaitForReadyState => new ClickEnemyBattleState(),

        CharacterComputeState => new CharacterActingState(),
        CharacterActingState when Fight.CanFormUp => new FormationBattleState(),
        CharacterActingState or FormationBattleState => new RoundOverState(),

        RoundOverState when Fight.IsGameOver || Core.GetSystem<PVPSystem>() is { IsGameOver: true } => EndWave(),
        RoundOverState => new RoundStartComputeState(),
        _ => null,
    };

    /// <summary>In a match the server has to allow the attack.</summary>
    IBattleState Confirm() => Fight.IsPVP ? new PVPWaitServerState(PVPSystemState.CheckAttackFall) : new CharacterComputeState();

    bool HasTarget => Fight.clickTargets.Count > 0;

    /// <summary>Foes always are, the player's units if she wants it.</summary>
    public bool IsLedByComputer => Actor is { Faction: Faction.Monster } || SBAI;

    /// <summary>Nobody will fight after this action, which only has yet to be seen.</summary>
    public bool IsDecided => Fight is { IsGameOver: true, Arrivals.Count: 0 } && Data.GetNextUnfinishedBattleWave() is null;

    /// <summary>One side has fallen. Where both have, the player has won only if nobody would come after them.</summary>
    IBattleState EndWave()
    {
        Data.currentBattleWave?.isFinished = true;
        var isLast = Data.GetFirstUnfinishedBattleWave() is null;
        if (!isLast && !Fight.IsDefeat) return new BattleStartWaveState();
        IsVictory = Core.GetSystem<PVPSystem>() is { IsGameOver: true } match ? match.IsVictory : isLast && Fight.IsVictory;
        return new GameOverBattleState();
    }
}

using Kelto.BattleScene;

namespace Kelto;

public sealed partial class BattleManager
{
    /// <summary>
    /// Defines the normal course of a battle, which consists of steps (states). Returns the state that follows a finished one. Returns null if no state
    /// follows: the battle then stays in the finished state.
    /// The player's commands can also change the state, see <see cref="RoundOver"/>, <see cref="CancelRoundAction"/> and <see cref="GiveUp"/>.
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
        ClickEnemyBattleState when IsComputerTurn => new AIState(),
        ClickEnemyBattleState when !HasTarget => new ClickEnemyBattleState(),
        ClickEnemyBattleState when Actor is { IsUseUlt: true } => new ClickUltimataSkillState(),
        ClickEnemyBattleState => new ClickFallAreaBattleState(),

        ClickUltimataSkillState or ClickFallAreaBattleState when !HasTarget => new ClickEnemyBattleState(),
        ClickUltimataSkillState => new UltimateSkillCheckState(),
        AIState when !HasTarget && !Fight.IsPVP => new RoundOverState(),
        AIState or ClickFallAreaBattleState => Confirm(),
        PVPWaitForReadyState => new ClickEnemyBattleState(),

        CharacterComputeState => new CharacterActingState(),
        CharacterActingState when Fight.CanStartFormation => new FormationBattleState(),
        CharacterActingState or FormationBattleState => new RoundOverState(),

        RoundOverState when Fight.IsGameOver || Core.GetSystem<PVPSystem>() is { IsGameOver: true } => EndWave(),
        RoundOverState => new RoundStartComputeState(),
        _ => null,
    };

    /// <summary>
    /// Returns the state that starts the attack. In a match between players, this state first asks the server for permission: to attack, or to skip the turn if
    /// no target is selected.
    /// </summary>
    IBattleState Confirm() => Fight.IsPVP ? new PVPWaitServerState(PVPSystemState.CheckAttackFall) : new CharacterComputeState();

    bool HasTarget => Fight.clickTargets.Count > 0;

    /// <summary>Ends the wave after a side was defeated. If both sides were defeated, the player wins only if no wave follows.</summary>
    IBattleState EndWave()
    {
        Data.currentBattleWave?.isFinished = true;
        var isLast = Data.GetFirstUnfinishedBattleWave() is null;
        if (!isLast && !Fight.IsDefeat) return new BattleStartWaveState();
        IsVictory = Core.GetSystem<PVPSystem>() is { IsGameOver: true } match ? match.IsVictory : isLast && Fight.IsVictory;
        return new GameOverBattleState();
    }
}

using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Plays a match between two players. The server decides the result of every action and sends it to both clients.
/// A client applies the results in the order in which they arrive. It applies the next one as soon as its battle waits for an action.
/// </summary>
public sealed class PVPSystem(Fight fight) : IGameSystem, IUpdatable, IMatchServer
{
    readonly List<PVPDamageTemp> damages = [];
    int[] saveCurrentWeight = [];
    PVPCounterAttackInfoMessage? counterAttack;

    /// <summary>True once the server has reported that both players are ready. Before that, no turn can be skipped.</summary>
    public bool isReady;

    /// <summary>True once the server has named a winner.</summary>
    public bool IsGameOver { get; private set; }

    public bool IsVictory { get; private set; }

    /// <summary>True while the server has not yet answered whether a unit may take the turn to use its ultimate.</summary>
    public bool IsWaitingForUltReservationRes { get; private set; }

    /// <summary>True while the battle waits for the action of the current unit, no matter which player controls it.</summary>
    static bool IsActionAwaited => Battle.currentState is ClickEnemyBattleState or ClickFallAreaBattleState or ClickUltimataSkillState or UltimateSkillCheckState
        or AIState or PVPWaitServerState or PVPWaitForReadyState;

    static PVPBattleData Match => GameManager.GetInstance()!.pvpBattleData;

    static PVPBattleExecutor Server => User.PVPBattleExecutor;

    static BattleManager Battle => BattleManager.GetInstance()!;

    static ActionLineSystem Line => Core.GetSystem<ActionLineSystem>()!;

    public Task Initialize()
    {
        SeedDice();
        return Task.CompletedTask;
    }

    /// <summary>Applies the next result that the server has sent, if the battle waits for an action.</summary>
    public void Update()
    {
        if (IsActionAwaited && Server.Results.TryDequeue(out var apply)) apply(this);
    }

    /// <summary>Sends the action of the current unit to the server: the planned attack, or the request to skip the turn if no target is selected.</summary>
    public void SendAction()
    {
        if (fight.clickTargets.Count > 0) CheckAttackFall();
        else CheckPassStandby(fight.nowActionCharacter!.BattleID);
    }

    public void CheckAttackFall()
    {
        var actor = fight.nowActionCharacter!;
        Server.CheckAttackFallData(actor.BattleID, [.. fight.clickTargets.Select(static target => target.BattleID)], actor.FallPosition, Match.myTeamIndex);
    }

    public void CheckReserveUltimateSkill(int battleID)
    {
        if (IsWaitingForUltReservationRes) return;
        IsWaitingForUltReservationRes = true;
        Server.CheckReserveUltimateSkill(battleID, Match.myTeamIndex);
    }

    public void CheckUseUltimateSkill(int battleID) => Server.CheckUseUltimateSkill(battleID, Match.myTeamIndex);

    public void CheckPassStandby(int battleID) => Server.CheckPassStandby(battleID, Match.myTeamIndex);

    public void CheckIamReady() => Server.CheckPlayerIsReady(Match.myTeamIndex);

    public void CheckCheerUpSkill(int battleID, int cheerUpSkillID, int cheerUpSkillIndex)
    {
        Battle.ChangeState(new PVPWaitForReadyState());
        Server.CheckCheerUpSkill(battleID, cheerUpSkillID, cheerUpSkillIndex, Match.myTeamIndex);
    }

    public void CheckGMCommand(PVPGMCommand command, params object[] args) => Server.CheckGMCommand(command, Match.myTeamIndex, args);

    /// <summary>
    /// Applies the server's decision about an attack: starts the attack, or tells the player why it is not allowed. The attack can also be one of the other
    /// player.
    /// </summary>
    public void AttackFall(PVPAttackFallDataMessage? message)
    {
        if (message is null) return;
        if (!message.canFall)
        {
            ShowRejection(message.errorMsg);
            return;
        }
        if (!IsTurnOf(message.nowBattleID)) return;
        damages.Clear();
        damages.AddRange(message.damageTemps ?? []);
        if (message.moveBackArray is { } throws) Match.moveBackQueue = new(throws);
        saveCurrentWeight = message.currentWeight;
        if (message.randomInfoArray is { } randoms) Match.randomQueue = new(randoms);
        SeedDice();
        if (message.gameOverMessage is { } end)
            (IsGameOver, IsVictory) = (end.winner != (int)PVPTeamIndex.Null, end.winner == (int)Match.myTeamIndex);
        SetTargets(message.clickTargetBattleIDs);
        if (fight.clickTargets.Count == 0)
        {
            Log.Warning($"The server has sent an attack of unit {message.nowBattleID} on units that are not in the battle. The turn ends without it.");
            Battle.RoundOver();
            return;
        }
        fight.SetLandingPosition(message.fallPosition);
        counterAttack = message.counterAttackInfoMessage;
        Battle.ChangeState(new CharacterComputeState());
    }

    /// <summary>Gives the turn to a unit that uses its ultimate, after the server has allowed it.</summary>
    public void ReserveUltimateSkill(PVPUltimateSkillResponse? message)
    {
        if (message is null) return;
        IsWaitingForUltReservationRes = false;
        if (!string.IsNullOrEmpty(message.errorMsg.text) || Find(message.battleID) is not { } unit) return;
        FillMorale(unit);
        Line.Unlock(unit, isAllowed: true);
    }

    /// <summary>Lets the current unit use its ultimate, after the server has allowed it.</summary>
    public void UseUltimateSkill(PVPUltimateSkillResponse? message)
    {
        if (message is not { isUseUlt: true } || !IsTurnOf(message.battleID)) return;
        FillMorale(fight.nowActionCharacter!);
        Line.OnActivatingUltimateSKill(isAllowed: true);
    }

    /// <summary>Skips the turn of the current unit, because the server has sent this action.</summary>
    public void PassStandby(PVPPassStandbyResponse? message)
    {
        if (message is null) return;
        if (!string.IsNullOrEmpty(message.errorMsg.text)) ShowRejection(message.errorMsg);
        else if (IsTurnOf(message.battleID))
        {
            saveCurrentWeight = message.currentWeight;
            Match.randomQueue = new(message.randomInfoArray ?? []);
            SeedDice();
            fight.Standby();
            Battle.RoundOver();
        }
    }

    public void ExecuteCheerUpSkill(PVPCheerUpSkillMessage message)
    {
        if (!message.isExcuted)
        {
            if (message.team == Match.myTeamIndex) Battle.CancelRoundAction();
        }
        else if (Find(message.battleID) is { } unit && CheerUpSkillPreset.Instance.Find(message.cheerUpSkillID) is { } row)
        {
            fight.Rules.UseCheerUpSkill(unit, new CheerUpSkill(row));
            AudioController.Instance?.PlaySE(row.SEName).Forget();
            if (message.team == Match.myTeamIndex) Core.GetUI<FunctionUI>()?.SetCheerUpBtn(message.cheerUpSkillIndex, CheerUpBtnState.Done);
            Battle.StartRoutine(CheerUp(unit));
        }
    }

    public void ExecuteGMCommand(PVPGMCommandMessage message)
    {
        if (message.command != (int)PVPGMCommand.SetUnyong || message.args is not [var value, ..]) return;
        var side = message.team == (int)Match.myTeamIndex ? fight.Characters.SabrelAliveList : fight.Characters.EnemyAliveList;
        side.ForEach(unit => unit.SetUnyoungValue(Convert.ToInt32(value), fight.Rules.OnUnyoungSet));
    }

    /// <summary>Applies the turn order that the server has sent with the last action.</summary>
    public void ApplyWeights()
    {
        foreach (var (battleID, weight) in saveCurrentWeight.Index()) Find(battleID)?.Attr.CurrentWeight = weight;
        saveCurrentWeight = [];
        fight.Characters.SortOrderingList();
    }

    public PVPCounterAttackInfoMessage? TakeCounterAttack()
    {
        var decided = counterAttack;
        counterAttack = null;
        return decided;
    }

    public DamageTemp? TakeDamage(Character underer)
    {
        var now = GetNowPVPDamageTempBattleState();
        if (damages.Find(damage => damage.activeState == now && damage.undererBattleID == underer.BattleID) is not { } decided) return null;
        damages.Remove(decided);
        return new DamageTemp(fight, decided);
    }

    public float TakeRandom(RandomCalculation type)
        => Match.randomQueue.TryPeek(out var next) && next.Type == type ? Match.randomQueue.Dequeue().Random : 100;

    /// <summary>
    /// Returns the next knockback that the server has sent, or null if it belongs to another unit. In both cases, this knockback is removed from the queue.
    /// </summary>
    public PVPMoveBack? TakeMoveBack(int battleID) => Match.moveBackQueue.TryDequeue(out var next) && next.battleID == battleID ? next : null;

    Character? Find(int battleID) => fight.Characters.GetCharacterWithBattleID(battleID);

    /// <summary>
    /// Returns whether a result from the server belongs to the current unit. If it does not, the result is ignored, and a player who waits for permission to
    /// attack can choose again.
    /// </summary>
    bool IsTurnOf(int battleID)
    {
        if (fight.nowActionCharacter?.BattleID == battleID) return true;
        Log.Warning($"The server has sent an action of unit {battleID} in the turn of unit {fight.nowActionCharacter?.BattleID}. It is ignored.");
        if (Battle.currentState is PVPWaitServerState { WaitsFor: PVPSystemState.CheckAttackFall }) Battle.CancelRoundAction();
        return false;
    }

    /// <summary>
    /// Gives a unit the full morale that an ultimate needs. The server has allowed the ultimate, but this client may have calculated less morale than the other
    /// one.
    /// </summary>
    static void FillMorale(Character unit) => unit.InitUnyoungValue(ConstData.UNYONG_MAX);

    /// <summary>Replaces the targets of the planned attack with those that the server has sent.</summary>
    void SetTargets(int[] battleIDs)
    {
        var targets = battleIDs.Select(Find).OfType<Character>().Where(static unit => !unit.IsDead).ToList();
        if (fight.clickTargets.SequenceEqual(targets)) return;
        fight.clickTargets.Clear();
        targets.ForEach(Battle.AddToClickTargets);
    }

    /// <summary>
    /// Sets the seed of the random numbers for the next action, so that both clients calculate the same results. For example, a unit that misses its turn by
    /// chance must miss it on both clients.
    /// </summary>
    void SeedDice()
        => fight.Dice.Seed(Match.randomQueue.Aggregate(fight.Round, static (seed, next) => unchecked(seed * 31 + BitConverter.SingleToInt32Bits(next.Random))));

    /// <summary>Tells the player why the server has rejected an action. Then the player can choose again.</summary>
    static void ShowRejection(ErrorMessage error)
    {
        if (error.team != Match.myTeamIndex) return;
        var rejected = Battle.currentState;
        Dialogs.OpenDialog1Button("Error", error.text ?? "", () =>
        {
            if (Battle.currentState == rejected) Battle.CancelRoundAction();
        });
    }

    /// <summary>Returns the current part of the turn. The server marks each damage value with the part of the turn in which it is applied.</summary>
    static PVPDamageTempActiveState GetNowPVPDamageTempBattleState() => Battle.currentState switch
    {
        BattleStartState => PVPDamageTempActiveState.BattleStartState,
        RoundStartComputeState => PVPDamageTempActiveState.RoundStartComputeState,
        RoundStartComputeOverState => PVPDamageTempActiveState.RoundStartComputeOverState,
        CharacterActingState => PVPDamageTempActiveState.CharacterActingState,
        RoundOverState => PVPDamageTempActiveState.RoundOverState,
        _ => PVPDamageTempActiveState.Null,
    };

    IEnumerator CheerUp(Character unit)
    {
        unit.model?.PlayAnimation("Fighting");
        yield return Wait.Seconds(unit.Appearance.Movement?.GetAnimatorStateLength("Fighting") ?? 0);
        unit.Appearance.Movement?.SetStandType(unit, unit.Position, false);
        CheckIamReady();
    }
}

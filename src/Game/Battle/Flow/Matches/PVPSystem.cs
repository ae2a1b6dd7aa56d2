using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Lets the server decide a battle between players: it asks for every action, and leads on when the answer is there.</summary>
public sealed class PVPSystem(Fight fight) : IGameSystem, IMatchServer
{
    readonly List<PVPDamageTemp> damages = [];
    int[] saveCurrentWeight = [];
    PVPCounterAttackInfoMessage? answer;

    /// <summary>Both have seen what happened.</summary>
    public bool isReady;

    /// <summary>The server has named a winner.</summary>
    public bool IsGameOver { get; private set; }

    public bool IsVictory { get; private set; }

    /// <summary>Whether somebody may use her ultimate out of turn has been asked, and not been answered yet.</summary>
    public bool IsWaitingForUltReservationRes { get; private set; }

    static PVPBattleData Match => GameManager.GetInstance()!.pvpBattleData;

    static PVPBattleExecutor Server => User.PVPBattleExecutor;

    static BattleManager Battle => BattleManager.GetInstance()!;

    static ActionLineSystem Line => Core.GetSystem<ActionLineSystem>()!;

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

    /// <summary>The server allows an attack, or the other player has made one.</summary>
    public void AttackFall(PVPAttackFallDataMessage? message)
    {
        if (message is null) return;
        if (!message.canFall)
        {
            if (message.errorMsg.team == Match.myTeamIndex)
                Dialogs.OpenDialog1Button("Error", message.errorMsg.text ?? "", Battle.CancelRoundAction);
            return;
        }
        damages.Clear();
        damages.AddRange(message.damageTemps ?? []);
        saveCurrentWeight = message.currentWeight;
        if (message.randomInfoArray is { } randoms) Match.randomQueue = new(randoms);
        if (message.moveBackArray is { } throws) Match.moveBackQueue = new(throws);
        if (Battle.currentState is not PVPWaitServerState { WaitsFor: var awaited }) return;

        if (message.gameOverMessage is { } end)
            (IsGameOver, IsVictory) = (end.winner != (int)PVPTeamIndex.Null, end.winner == (int)Match.myTeamIndex);
        if (fight.nowActionCharacter is not { } actor || actor.BattleID != message.nowBattleID)
        {
            if (awaited == PVPSystemState.CheckAttackFall) Battle.CancelRoundAction();
            return;
        }
        if (awaited == PVPSystemState.EnemyTurn) TakeOver(message);
        fight.LandAt(message.fallPosition);
        answer = message.counterAttackInfoMessage;
        Battle.ChangeState(new CharacterComputeState());
    }

    /// <summary>Somebody steps forward with her ultimate.</summary>
    public void ReserveUltimateSkill(PVPUltimateSkillResponse? message)
    {
        if (message is null) return;
        IsWaitingForUltReservationRes = false;
        if (string.IsNullOrEmpty(message.errorMsg.text) && Find(message.battleID) is { } unit) Line.Unlock(unit, isAllowed: true);
    }

    /// <summary>Whose turn it is uses her ultimate.</summary>
    public void UseUltimateSkill(PVPUltimateSkillResponse? message)
    {
        if (message is { isUseUlt: true } && Find(message.battleID) is { } unit && unit == fight.nowActionCharacter)
            Line.OnActivatingUltimateSKill(isAllowed: true);
    }

    public void PassStandby(PVPPassStandbyResponse message)
    {
        if (!string.IsNullOrEmpty(message.errorMsg.text)) return;
        saveCurrentWeight = message.currentWeight;
        Match.randomQueue = new(message.randomInfoArray ?? []);
        fight.Standby();
        Battle.RoundOver();
    }

    public void ExecuteCheerUpSkill(PVPCheerUpSkillMessage message)
    {
        if (!message.isExcuted) Battle.CancelRoundAction();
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

    /// <summary>When everybody's turn comes, as the server says.</summary>
    public void ApplyWeights()
    {
        foreach (var (battleID, weight) in saveCurrentWeight.Index()) Find(battleID)?.Attr.CurrentWeight = weight;
        saveCurrentWeight = [];
        fight.Characters.SortOrderingList();
    }

    public PVPCounterAttackInfoMessage? TakeAnswer()
    {
        var decided = answer;
        answer = null;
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

    /// <summary>What is meant for somebody else is passed over.</summary>
    public PVPMoveBack? TakeMoveBack(int battleID) => Match.moveBackQueue.TryDequeue(out var next) && next.battleID == battleID ? next : null;

    Character? Find(int battleID) => fight.Characters.GetCharacterWithBattleID(battleID);

    void TakeOver(PVPAttackFallDataMessage message)
    {
        fight.clickTargets.Clear();
        foreach (var id in message.clickTargetBattleIDs)
            if (Find(id) is { } target) Battle.AddToClickTargets(target);
    }

    /// <summary>The part of the turn that is worked out now.</summary>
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

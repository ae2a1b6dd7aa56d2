namespace Kelto.BattleScene;

// Activates status effects at certain moments of a turn, and reacts to changes of health and morale.
public sealed partial class BattleSystem
{
    /// <summary>
    /// Maximum waiting time of a unit in the turn order. When a unit loses all morale, the waiting times of all units are added to its own. If this happened
    /// often, the number would become too large for an <c>int</c>.
    /// </summary>
    const int MaxWaitingTime = 1_000_000;

    public void UseBuff(Character? unit, bool isCounterAttack, params ReadOnlySpan<UtilityActiveTiming> timings)
        => UseBuff(unit, isCounterAttack, null, timings);

    /// <summary>
    /// Activates the unit's status effects that act at these moments, for example after a hit. Some of them also pass effects on to other units.
    /// </summary>
    /// <param name="conditionCharacter">The unit that caused the moment, for example an ally that has died.</param>
    public void UseBuff(Character? unit, bool isCounterAttack, Character? conditionCharacter, params ReadOnlySpan<UtilityActiveTiming> timings)
    {
        unit?.RunBuff(isCounterAttack, conditionCharacter, timings);
        unit?.TransferBuff(isCounterAttack, conditionCharacter, timings);
    }

    public void ActiveAllCharacterBuff(params ReadOnlySpan<UtilityActiveTiming> timings)
    {
        foreach (var unit in fight.Characters.GetAllCharacter()) UseBuff(unit, false, timings);
    }

    /// <summary>Starts the record of a new turn. The status effects and deaths that follow are recorded as part of the start of the turn.</summary>
    public void StartRound()
    {
        roundAction = new RoundAction();
        (currentUtilityActings, currentDeadCharacters) = (roundAction.roundStartUtilitys, roundAction.roundStartDeadCharacters);
    }

    /// <summary>From now on, records all status effects and deaths as part of the end of the turn.</summary>
    public void RecordForTurnEnd() => (currentUtilityActings, currentDeadCharacters) = (roundAction.roundOverUtilitys, roundAction.roundOverDeadCharacters);

    /// <summary>
    /// Ends the turn: applies the effects of the terrain, activates the status effects that act at the end of a turn, and reduces the remaining duration of
    /// status effects.
    /// </summary>
    public void UseBuff()
    {
        RecordForTurnEnd();
        fight.Terrain.CheckEvent();
        fight.Terrain.CheckSummonedHDODuration();
        ActiveAllCharacterBuff(UtilityActiveTiming.UnitTurnOver);
        UseBuff(currentUtilitySelf, false, UtilityActiveTiming.RoundTurnOver);
        DecreaseAllCharacterBuffDuration(BuffUpdateTiming.UnitTurn);
        DecreaseAllCharacterBuffDuration(BuffUpdateTiming.RoundTurn);
        Damages.Clear();
        ClearTarget();
        ReleaseZeroBuff();
    }

    /// <summary>
    /// Shortens the status effects whose duration is counted in events of this kind, for example in turns. With <c>UnitTurn</c>, this affects all units;
    /// otherwise, only the unit whose turn it is.
    /// </summary>
    public void DecreaseAllCharacterBuffDuration(BuffUpdateTiming updateTiming)
    {
        if (updateTiming != BuffUpdateTiming.UnitTurn) currentUtilitySelf?.DecreaseBuffDuration(updateTiming);
        else fight.Characters.GetAllCharacter().ForEach(unit => unit.DecreaseBuffDuration(updateTiming));
    }

    public void ReleaseZeroBuff() => fight.Characters.GetAllCharacter().ForEach(static unit => unit.ReleaseZeroBuff());

    public void ClearAllBUffs() => fight.Characters.GetAllCharacter().ForEach(static unit => unit.RemoveAllBuffs());

    public void UsePassiveSkill(Character unit) => unit.PassiveSkill?.RunUtility();

    public void UseCheerUpSkill(Character unit, CheerUpSkill? skill) => skill?.RunUtility(unit);

    public void ActiveFormationBuff(Character unit, Utility? effect) => effect?.Cast(unit, false);

    /// <summary>Called after each change of a unit's health. A unit without health dies; this happens only once.</summary>
    public void OnAnyCharacterHpChanged(Character unit)
    {
        HpChanged?.Invoke(unit);
        if (unit.GetHp() > 0 || unit.IsDead) return;

        // A dead companion stays in this list, so that its own status effects react to its death. In a match between players it is removed, because it is an
        // enemy on the other player's client, and both clients must get the same result.
        var allies = unit.Faction == Faction.Sabrel ? fight.Characters.SabrelAliveList : fight.Characters.EnemyAliveList;
        if (unit.Faction != Faction.Sabrel || fight.IsPVP) allies.Remove(unit);
        unit.Died();
        foreach (var ally in allies)
        {
            UseBuff(ally, false, UtilityActiveTiming.AnyoneRetreat);
            UseBuff(ally, false, unit, UtilityActiveTiming.AnyFriendSurrondingRetreat);
        }
        UseBuff(unit, false, UtilityActiveTiming.Retreat, UtilityActiveTiming.BeKilled);
        UseBuff(currentAttacker, false, UtilityActiveTiming.Kill);
        OnCharacterDeath(unit);
    }

    /// <summary>Removes the status effects of a dead unit, and the fear and anger that it has caused in others.</summary>
    public void OnCharacterDeath(Character dying)
    {
        foreach (var unit in fight.Characters.AliveList)
            unit.RemoveBuff(buff => buff.Command is UtilityCommand.FEAR or UtilityCommand.ANGER && buff.SourceBattleID == dying.BattleID, isRemoveAll: true);
        dying.RemoveAllBuffs();
        fight.Characters.RemoveFromUltList(dying);
        UnitDied?.Invoke(dying);
    }

    /// <summary>Called after each change of a unit's morale. A unit that loses all morale moves to the end of the turn order.</summary>
    public void OnUnyoungSet(Character unit)
    {
        if (unit.IsDead) return;
        if (unit.UnyongState == UnyongState.Frustration)
        {
            var order = fight.Characters.OrderingList;
            // A unit that was moved to the front of the turn order can have a negative waiting time. Subtract the lowest waiting time from all of them, so that
            // their sum is never negative.
            var min = Math.Min(0, order.Min(static other => other.Attr.CurrentWeight));
            unit.Attr.CurrentWeight = Math.Min(MaxWaitingTime, unit.Attr.CurrentWeight + order.Sum(other => other.Attr.CurrentWeight - min));
            unit.IsWeightChange = true;
            AddStateActing(UtilityActing.UtilityActingType.UnyongFrustration, unit);
        }
        UnyongChanged?.Invoke(unit);
    }
}

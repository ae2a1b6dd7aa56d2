namespace Kelto.BattleScene;

// The moments at which effects act, and what follows when somebody's health or heart changes.
public sealed partial class BattleSystem
{
    /// <summary>As good as for ever. Each who loses heart waits for all who have lost it before her.</summary>
    const int LongestWait = 1_000_000;

    public void UseBuff(Character? unit, bool isCounterAttack, params ReadOnlySpan<UtilityActiveTiming> timings)
        => UseBuff(unit, isCounterAttack, null, timings);

    /// <summary>Lets somebody's effects act and pass on whose moment has come.</summary>
    /// <param name="conditionCharacter">Whom the moment is about.</param>
    public void UseBuff(Character? unit, bool isCounterAttack, Character? conditionCharacter, params ReadOnlySpan<UtilityActiveTiming> timings)
    {
        unit?.RunBuff(isCounterAttack, conditionCharacter, timings);
        unit?.TransferBuff(isCounterAttack, conditionCharacter, timings);
    }

    public void ActiveAllCharacterBuff(params ReadOnlySpan<UtilityActiveTiming> timings)
    {
        foreach (var unit in fight.Characters.GetAllCharacter()) UseBuff(unit, false, timings);
    }

    /// <summary>Begins to note what happens at the start of a turn.</summary>
    public void StartRound()
    {
        roundAction = new RoundAction();
        (currentUtilityActings, currentDeadCharacters) = (roundAction.roundStartUtilitys, roundAction.roundStartDeadCharacters);
    }

    /// <summary>What happens from now on is shown when the turn ends.</summary>
    public void NoteForEnd() => (currentUtilityActings, currentDeadCharacters) = (roundAction.roundOverUtilitys, roundAction.roundOverDeadCharacters);

    /// <summary>The turn ends: the ground acts on who stands there, then what acts at this moment, and what lasts for turns grows older.</summary>
    public void UseBuff()
    {
        NoteForEnd();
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

    /// <summary>A turn of anybody ages what counts those, a turn of one's own the rest.</summary>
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

    /// <summary>Follows every change of somebody's health. Whoever has none left falls, once.</summary>
    public void OnAnyCharacterHpChanged(Character unit)
    {
        HpChanged?.Invoke(unit);
        if (unit.GetHp() > 0 || unit.IsDead) return;

        // One of the player's own still hears of her own fall. In a match nobody does, as she is a foe for the other player.
        var friends = unit.Faction == Faction.Sabrel ? fight.Characters.SabrelAliveList : fight.Characters.EnemyAliveList;
        if (unit.Faction != Faction.Sabrel || fight.IsPVP) friends.Remove(unit);
        unit.Died();
        foreach (var friend in friends)
        {
            UseBuff(friend, false, UtilityActiveTiming.AnyoneRetreat);
            UseBuff(friend, false, unit, UtilityActiveTiming.AnyFriendSurrondingRetreat);
        }
        UseBuff(unit, false, UtilityActiveTiming.Retreat, UtilityActiveTiming.BeKilled);
        UseBuff(currentAttacker, false, UtilityActiveTiming.Kill);
        OnCharacterDeath(unit);
    }

    /// <summary>With the fallen go her effects, and the fear and anger that she has caused.</summary>
    public void OnCharacterDeath(Character dying)
    {
        foreach (var unit in fight.Characters.AliveList)
            unit.RemoveBuff(buff => buff.Command is UtilityCommand.FEAR or UtilityCommand.ANGER && buff.SourceBattleID == dying.BattleID, isRemoveAll: true);
        dying.RemoveAllBuffs();
        fight.Characters.RemoveFromUltList(dying);
        Fallen?.Invoke(dying);
    }

    /// <summary>Follows every change of somebody's heart. Whoever loses all of it goes to the end of the order.</summary>
    public void OnUnyoungSet(Character unit)
    {
        if (unit.IsDead) return;
        if (unit.UnyongState == UnyongState.Frustration)
        {
            var order = fight.Characters.OrderingList;
            // Before whoever has stepped forward others have waited for less than nothing.
            var least = Math.Min(0, order.Min(static other => other.Attr.CurrentWeight));
            unit.Attr.CurrentWeight = Math.Min(LongestWait, unit.Attr.CurrentWeight + order.Sum(other => other.Attr.CurrentWeight - least));
            unit.IsWeightChange = true;
            AddStateActing(UtilityActing.UtilityActingType.UnyongFrustration, unit);
        }
        UnyongChanged?.Invoke(unit);
    }
}

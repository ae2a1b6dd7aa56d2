using Kelto.AssetMenu;

namespace Kelto.BattleScene;

// The course of a battle. A scene calls these steps one by one and shows each before the next; Play runs them all at once.
public sealed partial class Fight
{
    /// <summary>An attack has not yet left everybody where she belongs.</summary>
    bool isUnderWay;

    /// <summary>How many turns there have been, over all waves.</summary>
    public int Round { get; private set; }

    /// <summary>Nobody is left to fight against, or nobody to fight.</summary>
    public bool IsGameOver => IsVictory || IsDefeat;

    public bool IsVictory => End.CheckVictory();

    public bool IsDefeat => End.CheckDefeat();

    /// <summary>Lets everybody enter, at the start of each wave: with her passive skill, what she wears, and what acts from the first.</summary>
    public void Open()
    {
        Rules.StartRound();
        foreach (var unit in Characters.GetAllCharacter())
        {
            Rules.UsePassiveSkill(unit);
            unit.RunAccessoryUtility();
        }
        Rules.ActiveAllCharacterBuff(UtilityActiveTiming.BattleStart);
        Characters.SortOrderingList();
    }

    /// <summary>
    /// Lets the player's units go on against the foes of the next wave: at their places, without what worked on them or was called up,
    /// and with the heart back that they gave for ultimates which they did not use.
    /// </summary>
    public void Regroup(IReadOnlyList<CustomTransform> places)
    {
        // The last foe may have fallen before she could take her turn.
        nowActionCharacter = null;
        Rules.ClearTarget();
        Arrivals.Clear();
        foreach (var summoned in Terrain.summonedHDOList.ToArray()) Terrain.RemoveSummonedHDO(summoned);
        Characters.PlaceAllSabrels(places);
        Rules.ClearAllBUffs();
        foreach (var unit in Characters.SabrelAliveList)
        {
            unit.SetNormalWeight();
            if (unit.IsUseUlt || unit.IsUseUlt_Reserve) unit.InitUnyoungValue(100);
            (unit.IsUseUlt, unit.IsUseUlt_Reserve) = (false, false);
        }
        Characters.UltList.Clear();
        Characters.SortOrderingList();
    }

    /// <summary>Gives the turn to the first in the order. False where she cannot take it; it then only needs to be ended.</summary>
    public bool StartTurn()
    {
        Round++;
        var actor = nowActionCharacter = Characters.GetOrder(0);
        if (actor is null) return false;
        Characters.RemoveFromUltList(actor);
        var passed = actor.Attr.CurrentWeight;
        foreach (var unit in Characters.OrderingList) unit.Attr.CurrentWeight -= passed;

        actor.IsActivable = true;
        clickTargets.Clear();
        Rules.StartRound();
        Rules.SetUtilityTarget(actor, null);
        CounterAttacks.ClearCounterAttackInfo();
        Strategy.ClearAttributeUtilities();
        Rules.ActiveAllCharacterBuff(UtilityActiveTiming.UnitTurnStart);
        Rules.UseBuff(actor, false, UtilityActiveTiming.RoundTurnStart);
        Rules.NoteForEnd();
        return !actor.IsDead && actor.IsActivable && !IsGameOver;
    }

    /// <summary>She lets the turn pass and takes heart.</summary>
    public void Standby()
    {
        if (nowActionCharacter is not { } actor) return;
        actor.AddUnyoungValue(actor.Attr.CalculateUnyongDelta() * ConstData.REST_UNYONG_ADDITION, Rules.OnUnyoungSet);
        Rules.UseBuff(actor, false, UtilityActiveTiming.Standby);
    }

    /// <summary>Whether the actor may make a formation once she has attacked. After an ultimate nobody does.</summary>
    public bool CanFormUp => !IsPVP && nowActionCharacter is { IsDead: false, Faction: Faction.Sabrel, IsUseUlt: false };

    /// <summary>Lets what lasts grow older and puts the actor back into the order.</summary>
    public void EndTurn()
    {
        var actor = nowActionCharacter;
        Land();
        actor?.SetNormalWeight();
        if (actor is not null) (actor.IsUseUlt_Reserve, actor.IsWeaponSkill, actor.IsUseUlt) = (false, false, false);
        Rules.UseBuff();
        Strategy.ClearAttributeUtilities();
        Acupoints.ResetRecordedResult();
        actor?.IsWeightChange = true;
        nowActionCharacter = null;
        Characters.SortOrderingList();
    }

    /// <summary>Fights to the end, or for so many turns, without showing anything.</summary>
    /// <param name="command">Aims for whose turn it is: fills <see cref="clickTargets"/> and sets where she lands. Without a target she stands by.</param>
    public async Task Play(Action<Fight> command, int mostTurns = 1000)
    {
        for (var turn = 0; turn < mostTurns && !IsGameOver; turn++)
        {
            if (StartTurn())
            {
                command(this);
                if (clickTargets.Count > 0) Attack();
                else Standby();
            }
            await Arrive();
            if (clickTargets.Count > 0 && CanFormUp && Formations.Find(nowActionCharacter!, static unit => unit.FallPosition) is { } formation)
                Formations.Launch(nowActionCharacter!, formation, []);
            EndTurn();
        }
    }

    /// <summary>Puts everybody where the action has left her, and lets those who were hit face their attacker.</summary>
    void Land()
    {
        if (Rules.IsWaiting) Acupoint(0, 1);
        List<AttackAction> actions = isUnderWay ? Rules.roundAction.attackActions : [];
        isUnderWay = false;
        foreach (var action in actions)
        {
            if (action.moveBackAction is { } thrown) action.underer.Position = thrown.undererPos;
            if (!action.attacker.IsUseUlt) action.attacker.Position = action.attacker.FallPosition;
        }
        foreach (var unit in Characters.AliveList) unit.FallPosition = unit.Position;
        foreach (var action in actions)
        {
            action.attacker.Face(action.underer);
            if (action.underer.EnemyLevelType != EnemyLevelType.Boss) action.underer.Face(action.attacker);
        }
    }
}

using Kelto.AssetMenu;

namespace Kelto.BattleScene;

// The sequence of a battle. A scene calls these methods step by step and shows each result; <see cref="Play"/> runs a whole battle without a scene.
public sealed partial class Fight
{
    /// <summary>True from the start of an attack until <see cref="ApplyNewPositions"/> has moved all units to their new positions.</summary>
    bool hasPendingMoves;

    /// <summary>Number of turns since the start of the battle, over all waves.</summary>
    public int Round { get; private set; }

    /// <summary>True if one side has won.</summary>
    public bool IsGameOver => IsVictory || IsDefeat;

    public bool IsVictory => End.CheckVictory();

    public bool IsDefeat => End.CheckDefeat();

    /// <summary>
    /// Starts a wave, which is one group of enemies. Activates passive skills, accessories and the status effects that act at the start of a battle.
    /// </summary>
    public void Open()
    {
        Rules.StartRound();
        foreach (var unit in Characters.GetAllCharacter())
        {
            SystemCore.RunSafely(() => Rules.UsePassiveSkill(unit));
            SystemCore.RunSafely(unit.RunAccessoryUtility);
        }
        Rules.ActiveAllCharacterBuff(UtilityActiveTiming.BattleStart);
        Characters.SortOrderingList();
    }

    /// <summary>
    /// Prepares the companions for the next wave: moves them to their start positions, and removes status effects and summoned objects. Companions that have
    /// paid for an ultimate without using it get their morale back.
    /// </summary>
    /// <param name="positions">Start position of each companion. The index is the unit's <see cref="Character.BattleID"/>.</param>
    public void PrepareNextWave(IReadOnlyList<CustomTransform> positions)
    {
        // Clear the current unit, because the last enemy can die before this unit has finished its turn.
        nowActionCharacter = null;
        Rules.ClearTarget();
        PendingSummons.Clear();
        foreach (var summoned in Terrain.summonedHDOList.ToArray()) Terrain.RemoveSummonedHDO(summoned);
        Characters.PlaceAllSabrels(positions);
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

    /// <summary>Starts the turn of the first unit in the turn order. Returns false if the unit cannot act; then call only <see cref="EndTurn"/>.</summary>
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
        Rules.RecordForTurnEnd();
        return !actor.IsDead && actor.IsActivable && !IsGameOver;
    }

    /// <summary>Skips the attack of the current unit. The unit gains morale instead.</summary>
    public void Standby()
    {
        if (nowActionCharacter is not { } actor) return;
        actor.AddUnyoungValue(actor.Attr.CalculateUnyongDelta() * ConstData.REST_UNYONG_ADDITION, Rules.OnUnyoungSet);
        Rules.UseBuff(actor, false, UtilityActiveTiming.Standby);
    }

    /// <summary>
    /// True if the player's units may make a formation (a polygon that strengthens them) after the current attack. This is not possible after an ultimate.
    /// </summary>
    public bool CanStartFormation => !IsPVP && nowActionCharacter is { IsDead: false, Faction: Faction.Sabrel, IsUseUlt: false };

    /// <summary>Ends the turn: reduces the duration of status effects and puts the current unit back into the turn order.</summary>
    public void EndTurn()
    {
        var actor = nowActionCharacter;
        ApplyNewPositions();
        actor?.SetNormalWeight();
        if (actor is not null) (actor.IsUseUlt_Reserve, actor.IsWeaponSkill, actor.IsUseUlt) = (false, false, false);
        Rules.UseBuff();
        Strategy.ClearAttributeUtilities();
        Acupoints.ResetRecordedResult();
        actor?.IsWeightChange = true;
        nowActionCharacter = null;
        Characters.SortOrderingList();
    }

    /// <summary>Plays the battle without a scene, until one side has won or the maximum number of turns is reached.</summary>
    /// <param name="command">
    /// Selects the action of the current unit: fills <see cref="clickTargets"/> and sets the landing position. Without a target, the unit skips its attack.
    /// </param>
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
            await AddSummons();
            if (clickTargets.Count > 0 && CanStartFormation && Formations.Find(nowActionCharacter!, static unit => unit.FallPosition) is { } formation)
                Formations.Launch(nowActionCharacter!, formation, []);
            EndTurn();
        }
    }

    /// <summary>Moves all units to their positions after the attack, and turns attackers and targets towards each other.</summary>
    void ApplyNewPositions()
    {
        if (Rules.IsWaitingForAcupoints) Acupoint(0, 1);
        List<AttackAction> actions = hasPendingMoves ? Rules.roundAction.attackActions : [];
        hasPendingMoves = false;
        foreach (var action in actions)
        {
            if (action.moveBackAction is { } knockback) action.underer.Position = knockback.undererPos;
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

namespace Kelto.BattleScene;

/// <summary>Decides whether a unit on the attacker's path intercepts the attack. If none does, decides whether the first target counter-attacks.</summary>
public sealed class CounterAttackSystem(Fight fight) : IGameSystem
{
    /// <summary>Describes whether the attack of this turn is stopped, and how; null before this is decided.</summary>
    public CounterAttackInfo? counterAttackInfo { get; private set; }

    public void ClearCounterAttackInfo() => counterAttackInfo = null;

    /// <summary>
    /// Returns whether a unit with this weapon takes part in counter-attacks and interceptions. If it does not, it never starts one, and no unit starts one
    /// against it.
    /// </summary>
    public bool IsCharacterCounterAttack(Character unit) => fight.isCounterAttackDetect && unit.WeaponType
        is WeaponType.Pole or WeaponType.Short or WeaponType.Heavy or WeaponType.Small or WeaponType.Hiderigami or WeaponType.HorsePython;

    /// <summary>Decides whether the current attack is intercepted or causes a counter-attack. At least one target must be selected.</summary>
    public void FindCounterAttack()
    {
        var (attacker, target) = (fight.nowActionCharacter!, fight.clickTargets[0]);
        var info = counterAttackInfo = new CounterAttackInfo { character = attacker };
        if (fight.m_tutorialCounterAttack)
        {
            (info.enemy, info.chance, info.isTrigger) = (target, 100, true);
            (info.counterAttackType, info.attackInfo) = (CounterAttackType.CounterAttack, CounterAttackHitFirst.Enemy);
        }
        else if (IsCharacterCounterAttack(attacker) && !TryIntercept(info, target)) TryCounter(info, target);
        info.SetPVPInfo(fight.MatchServer?.TakeCounterAttack());
    }

    /// <summary>Cancels the target's counter-attack. Has no effect after the counter-attack has started.</summary>
    public void CancelCounterAttack()
    {
        if (counterAttackInfo is not { IsCounter: true } info || fight.Rules.currentAttacker != info.character) return;
        info.isTrigger = false;
        fight.Rules.currentAttackAction!.counterAttackType = CounterAttackType.NotSet;
    }

    /// <summary>
    /// Returns the units that could stop the attack that the player is planning, each with its chance in percent. Only for display: whether a unit does so is
    /// decided later.
    /// </summary>
    public IEnumerable<(Character Unit, CounterAttackType Type, float Chance)> Preview()
    {
        if (fight is not { nowActionCharacter: { } attacker, clickTargets: [var target, ..] } || attacker.IsUseUlt) yield break;
        if (fight.m_tutorialCounterAttack)
        {
            yield return (target, CounterAttackType.CounterAttack, 100);
            yield break;
        }
        if (!IsCharacterCounterAttack(attacker)) yield break;

        if (FindOnRoute(new CounterAttackInfo { character = attacker }, target) is { } found && IsCharacterCounterAttack(found))
            yield return (found, CounterAttackType.Intercept, fight.Strategy.CalculateInterceptChance(attacker, found));
        if (IsCharacterCounterAttack(target))
            yield return (target, CounterAttackType.CounterAttack, fight.Strategy.CalculateCounterAttackChance(attacker, target));
    }

    bool TryIntercept(CounterAttackInfo info, Character target)
    {
        if (FindOnRoute(info, target) is not { } found) return false;
        SetRanges(info, found);
        if (!IsCharacterCounterAttack(found)) return false;

        info.interceptEnemy = found;
        info.chance = fight.Strategy.CalculateInterceptChance(info.character, found);
        info.isTrigger = fight.Dice.Succeeds(info.chance);
        if (fight.Overrides.CheckGMIntercept(out var isForced)) info.isTrigger = isForced;
        if (info.isTrigger) (info.counterAttackType, info.attackInfo) = (CounterAttackType.Intercept, CounterAttackHitFirst.Enemy);
        return info.isTrigger;
    }

    void TryCounter(CounterAttackInfo info, Character target)
    {
        (info.routeKey, info.routeValue) = (0, 0);
        SetRanges(info, target);
        if (!IsCharacterCounterAttack(target)) return;

        info.chance = fight.Strategy.CalculateCounterAttackChance(info.character, target);
        info.isTrigger = fight.Dice.Succeeds(info.chance);
        if (fight.Overrides.CheckGMCounter(out var isForced)) info.isTrigger = isForced;
        if (!info.isTrigger) return;
        info.counterAttackType = CounterAttackType.CounterAttack;
        info.attackInfo = info.enemyRng.CompareTo(info.characterRng) switch
        {
            > 0 => CounterAttackHitFirst.Enemy,
            0 => CounterAttackHitFirst.Simultaneous,
            _ => CounterAttackHitFirst.Character,
        };
    }

    /// <summary>
    /// Returns the first unit that the attacker meets on its path, and writes the position to <paramref name="info"/>. Returns null if the path is free.
    /// </summary>
    Character? FindOnRoute(CounterAttackInfo info, Character target)
    {
        var attacker = info.character;
        if (attacker.characterRoute is not { forwardRealPoint_Enemies: [var direction, ..] } route) return null;
        var lines = route.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump => direction.Count,
            RouteState_Forward.RouteDetect_ForwardPedalWall => direction.Count - 1,
            _ => 0,
        };
        var others = attacker.Faction == Faction.Sabrel ? fight.Characters.EnemyAliveList : fight.Characters.SabrelAliveList;
        others.RemoveAll(other => other == target || !IsBetween(other.Position, attacker.Position, target.Position));
        if (others.Count == 0) return null;

        for (var line = 0; line < lines; line++)
            for (var point = 0; point < direction[line].Count; point++)
                foreach (var other in others)
                    if (IsInReach(direction[line][point], attacker, other))
                    {
                        (info.routeKey, info.routeValue) = (line, point);
                        return other;
                    }
        return null;
    }

    static void SetRanges(CounterAttackInfo info, Character enemy)
        => (info.enemy, info.characterRng, info.enemyRng) = (enemy, info.character.Attr.Rng, enemy.Attr.Rng);

    /// <summary>
    /// Returns whether a point is beside the line between two positions, and not before its start or beyond its end. The distance from the line doesn't matter.
    /// </summary>
    static bool IsBetween(Vector3 point, Vector3 from, Vector3 to)
    {
        var (direction, a, b) = (Tools.OnFloor(to - from), Tools.OnFloor(point - from), Tools.OnFloor(point - to));
        return point != to && Vector2.Dot(direction, a) >= 0 && Vector2.Dot(direction, b) <= 0;
    }

    /// <summary>Returns whether a unit's weapon can reach the attacker at this point of the attacker's path.</summary>
    static bool IsInReach(Vector3 position, Character attacker, Character other)
        => position.Y + attacker.ColliderHeight >= other.Position.Y && other.Position.Y + other.ColliderHeight >= position.Y
            && Tools.GetDistanceHorizon(position, other.Position) <= attacker.ColliderRadius + other.ColliderRadius + (other.characterRoute?.weaponLength ?? 0);
}

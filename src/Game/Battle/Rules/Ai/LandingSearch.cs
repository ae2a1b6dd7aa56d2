namespace Kelto.BattleScene;

/// <summary>Finds free landing positions. Each search tries many positions in a fixed order or at random, until one is free.</summary>
public static class LandingSearch
{
    /// <summary>
    /// Limits for the search of a free landing position. <c>MaxPositions</c>: maximum number of positions that one search tries. <c>PositionsPerDirection</c>:
    /// number of positions that it tries in one direction before it continues in the next direction.
    /// </summary>
    const int MaxPositions = 10_000, PositionsPerDirection = 25;

    /// <summary>
    /// Distance that a unit should have to its neighbours after it has landed, in world units. If the search finds no such position among the first
    /// <see cref="MaxNarrowPositions"/> possible ones, it accepts the first position with less space.
    /// </summary>
    const float ExtraDistance = 0.25f;
    const int MaxNarrowPositions = 4000;

    extension(Tools)
    {
        /// <summary>
        /// Searches for a free landing position in a part of the ground that widens from the enemy outward (a cone). Positions near the enemy are tried first.
        /// Returns false if no position is free.
        /// </summary>
        /// <param name="enemy">The unit at the tip of the cone.</param>
        /// <param name="minRange">Minimum distance between the centers of the two units, in world units.</param>
        public static bool TraversalFall(Character mover, Character enemy, Cone cone, out Vector3 fallPosition, float minRange = 0)
            => Find(mover, ListBands(mover, cone, GetMinDistance(mover, enemy, minRange), GetStep(mover)), staysLow: false, out fallPosition);

        /// <summary>
        /// Searches two cones on the ground for a free landing position. Which cone comes first is random. Returns false if no position is free in either of
        /// them.
        /// </summary>
        public static bool TraversalFall(Character mover, Character enemy, Cone front, Cone back, out Vector3 fallPosition)
        {
            var (first, second) = mover.Fight.Dice.Between(0, 2) == 0 ? (front, back) : (back, front);
            return TraversalFall(mover, enemy, first, out fallPosition) || TraversalFall(mover, enemy, second, out fallPosition);
        }

        /// <summary>
        /// Searches around the unit's own position for a free landing position that is not higher than the unit. Returns false if there is none.
        /// </summary>
        public static bool TraversalFall(Character mover, Vector3 forward, float angle, out Vector3 fallPosition)
            => Find(mover, ListBands(mover, new Cone(mover.Position, forward, angle), 0, 0.05f), staysLow: true, out fallPosition);

        /// <summary>
        /// Searches for a free landing position when there is none in a cone (a part of the ground that widens from the enemy outward). Tries positions outside
        /// the cone and on its middle line, but none that is higher than the unit. Returns false if no position is free.
        /// </summary>
        public static bool TraversalCounterFall(Character mover, Character enemy, Cone cone, out Vector3 fallPosition, float minRange = 0)
        {
            var (nearest, step) = (GetMinDistance(mover, enemy, minRange), GetStep(mover));
            var positions = Enumerable.Range(0, MaxPositions / PositionsPerDirection).SelectMany(band => ListDirection(cone, band % 2 == 0 ? cone.Angle + 1 + band / 2 : 0, nearest, step, band));
            return Find(mover, positions, staysLow: true, out fallPosition);
        }

        /// <summary>Tries random landing positions in a cone on the ground. Returns false if none of them is free.</summary>
        public static bool RandomFall(Character mover, Cone cone, out Vector3 fallPosition)
            => Find(mover, ListRandom(mover, cone.Center, cone.Angle > 180 ? GetQuarters(cone) : GetHalves(cone)), staysLow: false, out fallPosition);

        /// <summary>Tries random landing positions in two cones that begin at the same point. Returns false if none of them is free.</summary>
        public static bool RandomFall(Character mover, Cone front, Cone back, out Vector3 fallPosition)
            => Find(mover, ListRandom(mover, front.Center, [.. GetHalves(front), .. GetHalves(back)]), staysLow: false, out fallPosition);
    }

    /// <summary>
    /// Sets the landing position of an attacker after a counter-attack or interception. It is in front of the unit that has stopped or struck the attacker.
    /// </summary>
    public static void SetPositionAfterCounterAttack(Character actor, CounterAttackInfo counterAttack)
    {
        if ((actor.Fight.Overrides.CheckGMEnemyCounterFall(out var forced) ? forced : counterAttack.endFall) is { } decided)
        {
            actor.FallPosition = decided;
            return;
        }
        var (enemy, config) = (counterAttack.enemy!, actor.Fight.MovementConfig);
        var nearest = actor.characterRoute?.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump or RouteState_Forward.RouteDetect_ForwardPedalWall => config.counterMinRangePedalAndJump,
            RouteState_Forward.RouteDetect_ForwardHit => config.counterMinRangeHit,
            _ => 0,
        };
        var cone = new Cone(enemy.Position, enemy.Forward, config.counterAngle);
        if (Tools.TraversalFall(actor, enemy, cone, out var position, nearest) || Tools.TraversalCounterFall(actor, enemy, cone, out position, nearest))
            actor.FallPosition = position;
    }

    /// <summary>
    /// Returns true if one of the positions is free, and writes it to <paramref name="found"/>, at the height of the ground or object there. Prefers the first
    /// position with some space around the unit. If there is none, takes the first position where the unit just fits.
    /// </summary>
    internal static bool Find(Character mover, IEnumerable<Vector3> positions, bool staysLow, out Vector3 found)
    {
        var fight = mover.Fight;
        var (others, pieces, narrow) = (PositionChecks.FindOtherUnits(mover, fight.nowActionCharacter), fight.Terrain.PredictivePathBattleHDO, 0);
        found = Vector3.Zero;
        foreach (var position in positions)
        {
            var point = position;
            if (!PositionChecks.IsFree(point, mover.ColliderRadius, others) || Tools.PointIntersectAllBattleCollider(ref point, mover.ColliderRadius, pieces)
                || staysLow && point.Y > mover.Position.Y || point.Length() > fight.Radius) continue;
            var isWide = PositionChecks.IsFree(point, mover.ColliderRadius + ExtraDistance, others);
            if (isWide || narrow == 0)
            {
                var ground = Tools.PointIntersectAllBattleColliderWithGround(point, pieces) ?? fight.Terrain.groundBattleCollider;
                found = point with { Y = ground.OrNull()?.GetHeight() ?? 0 };
            }
            if (isWide || ++narrow == MaxNarrowPositions) return true;
        }
        return narrow > 0;
    }

    static float GetStep(Character mover) => mover.Fight.MovementConfig.counterRangeAccuracy;

    static float GetMinDistance(Character mover, Character enemy, float minRange = 0) => MathF.Max(minRange, mover.ColliderRadius + enemy.ColliderRadius);

    /// <summary>
    /// Lists the positions in a cone, those near its tip first. The cone is divided into arcs around its tip. In each arc, the list begins at a direction that
    /// is selected at random once for all arcs.
    /// </summary>
    static IEnumerable<Vector3> ListBands(Character mover, Cone cone, float nearest, float step)
    {
        var maxPositions = float.IsFinite(cone.Length) ? cone.Length / step * cone.Angle : MaxPositions;
        var (start, positions) = (mover.Fight.Dice.Between(-cone.Angle / 2, cone.Angle / 2), 0);
        for (var band = 0; ; band++)
            foreach (var turn in ListAngles(start, cone.Angle / 2))
            {
                if (positions >= maxPositions) yield break;
                positions += PositionsPerDirection;
                foreach (var position in ListDirection(cone, turn, nearest, step, band))
                {
                    if (Tools.GetDistanceHorizon(cone.Center, position) - nearest > cone.Length - mover.ColliderRadius) yield break;
                    yield return position;
                }
            }
    }

    static IEnumerable<float> ListAngles(float start, float half)
    {
        yield return start;
        for (var turn = start - 1; turn > -half; turn--) yield return turn;
        for (var turn = start + 1; turn < half; turn++) yield return turn;
    }

    /// <summary>Lists some positions on a straight line that begins at the tip of the cone.</summary>
    /// <param name="turn">Angle between this line and the middle of the cone, in degrees.</param>
    /// <param name="band">Section of the line that is listed, counted from 0 at the tip.</param>
    static IEnumerable<Vector3> ListDirection(Cone cone, float turn, float nearest, float step, int band)
    {
        var direction = Vector3.Transform(cone.Forward, Angles.AroundAxis(Vector3.UnitY, turn)).Normalized();
        for (var i = band * PositionsPerDirection; i < (band + 1) * PositionsPerDirection; i++) yield return (cone.Center + direction * (nearest + step * i)) with { Y = 0 };
    }

    /// <summary>
    /// Lists random positions in rectangles, one rectangle after the other. Each rectangle has a corner at <paramref name="center"/>. The vectors <c>Across</c>
    /// and <c>Ahead</c> are its sides.
    /// </summary>
    static IEnumerable<Vector3> ListRandom(Character mover, Vector3 center, (Vector3 Across, Vector3 Ahead)[] areas)
    {
        var dice = mover.Fight.Dice;
        foreach (var (across, ahead) in areas.OrderBy(_ => dice.Percent()).ToArray())
            for (var i = 0; i < MaxPositions / areas.Length; i++)
                yield return center + across * dice.Between(0f, 1f) + ahead * dice.Between(0f, 1f);
    }

    /// <summary>Returns two rectangles that cover the left and the right half of a cone.</summary>
    static (Vector3 Across, Vector3 Ahead)[] GetHalves(Cone cone)
    {
        var (ahead, side) = (cone.Forward * cone.Length, GetRight(cone) * Cos(90 - cone.Angle / 2));
        return [(-side, ahead), (side, ahead)];
    }

    /// <summary>Returns four rectangles that cover a cone of more than 180 degrees: two in front of the center and two behind it.</summary>
    static (Vector3 Across, Vector3 Ahead)[] GetQuarters(Cone cone)
    {
        var (ahead, side) = (cone.Forward * cone.Length, GetRight(cone));
        var behind = -ahead * Cos((360 - cone.Angle) / 2);
        return [(-side, ahead), (side, ahead), (-side, behind), (side, behind)];
    }

    static Vector3 GetRight(Cone cone) => new Vector3(cone.Forward.Z, 0, -cone.Forward.X) * cone.Length;

    static float Cos(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));
}

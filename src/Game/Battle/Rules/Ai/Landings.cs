namespace Kelto.BattleScene;

/// <summary>Finds free places to land. Each search goes through the places of a pattern and ends at the first that is free.</summary>
public static class Landings
{
    /// <summary>So many places are tried at most, in so many a row on each line that leads outward.</summary>
    const int MostPlaces = 10_000, Row = 25;

    /// <summary>Beyond the room that somebody takes. So many places without that are passed by.</summary>
    const float Elbowroom = 0.25f;
    const int MostNarrow = 4000;

    extension(Tools)
    {
        /// <summary>Looks in a cone, from as near as two can stand to ever farther away.</summary>
        /// <param name="enemy">The one who stands at the center.</param>
        public static bool TraversalFall(Character nowCharacter, Character enemy, Vector3 center, Vector3 forward, float angle, out Vector3 fallPosition, float minRange)
            => Find(nowCharacter, Sweep(nowCharacter, center, forward, angle, GetNearest(nowCharacter, enemy, minRange), GetStep(nowCharacter)), false, out fallPosition);

        /// <summary>Looks in a cone that ends somewhere.</summary>
        public static bool TraversalFall(Character nowCharacter, Character enemy, Vector3 center, Vector3 forward, float angle, float length, out Vector3 fallPosition)
        {
            var step = GetStep(nowCharacter);
            var places = Sweep(nowCharacter, center, forward, angle, GetNearest(nowCharacter, enemy), step, length / step * angle, length - nowCharacter.ColliderRadius);
            return Find(nowCharacter, places, false, out fallPosition);
        }

        /// <summary>Looks in a cone before and in one behind, in any order.</summary>
        public static bool TraversalFall(Character nowCharacter, Character enemy, Vector3 center, Vector3 forward,
            float forwardAngle, float forwardLength, float backwardAngle, float backwardLength, out Vector3 fallPosition)
        {
            var isFrontFirst = nowCharacter.Fight.Dice.Between(0, 2) == 0;
            return Look(isFrontFirst, out fallPosition) || Look(!isFrontFirst, out fallPosition);

            bool Look(bool isFront, out Vector3 place) => isFront
                ? TraversalFall(nowCharacter, enemy, center, forward, forwardAngle, forwardLength, out place)
                : TraversalFall(nowCharacter, enemy, center, -forward, backwardAngle, backwardLength, out place);
        }

        /// <summary>Looks round somebody herself, and nowhere higher than she stands.</summary>
        public static bool TraversalFall(Character nowCharacter, Vector3 forward, float angle, out Vector3 fallPosition)
            => Find(nowCharacter, Sweep(nowCharacter, nowCharacter.Position, forward, angle, 0, 0.05f), true, out fallPosition);

        /// <summary>Looks straight ahead and, in turn with that, beside the cone, ever farther away. Nowhere higher than she stands.</summary>
        public static bool TraversalCounterFall(Character nowCharacter, Character enemy, Vector3 center, Vector3 forward, float angle, out Vector3 fallPosition, float minRange)
        {
            var (nearest, step) = (GetNearest(nowCharacter, enemy, minRange), GetStep(nowCharacter));
            var places = Enumerable.Range(0, MostPlaces / Row).SelectMany(band => Line(center, forward, band % 2 == 0 ? angle + 1 + band / 2 : 0, nearest, step, band));
            return Find(nowCharacter, places, true, out fallPosition);
        }

        /// <summary>Looks anywhere round a center, as wide as an angle is open.</summary>
        public static bool RandomFall(Character nowCharacter, Vector3 center, Vector3 forward, float angle, float length, out Vector3 fallPosition)
        {
            var (ahead, side) = (forward * length, GetSide(forward) * length);
            if (angle > 180)
            {
                var behind = -ahead * Cos((360 - angle) / 2);
                return Find(nowCharacter, Scatter(nowCharacter, center, (-side, ahead), (side, ahead), (-side, behind), (side, behind)), false, out fallPosition);
            }
            side *= Cos(90 - angle / 2);
            return Find(nowCharacter, Scatter(nowCharacter, center, (-side, ahead), (side, ahead)), false, out fallPosition);
        }

        /// <summary>Looks anywhere before and behind.</summary>
        public static bool RandomFall(Character nowCharacter, Vector3 center, Vector3 forward,
            float forwardAngle, float forwardLength, float backwardAngle, float backwardLength, out Vector3 fallPosition)
        {
            var (ahead, behind) = (forward * forwardLength, -forward * backwardLength);
            var (front, back) = (GetSide(ahead) * Cos(90 - forwardAngle / 2), GetSide(behind) * Cos(90 - backwardAngle / 2));
            return Find(nowCharacter, Scatter(nowCharacter, center, (-front, ahead), (front, ahead), (-back, behind), (back, behind)), false, out fallPosition);
        }
    }

    /// <summary>Somebody whose attack was answered falls back from the one who answered it.</summary>
    public static void FallBack(Character actor, CounterAttackInfo answer)
    {
        if ((actor.Fight.Overrides.CheckGMEnemyCounterFall(out var forced) ? forced : answer.endFall) is { } decided)
        {
            actor.FallPosition = decided;
            return;
        }
        var (enemy, config) = (answer.enemy!, actor.Fight.Ways);
        var nearest = actor.characterRoute?.ForwardState switch
        {
            RouteState_Forward.RouteDetect_ForwardJump or RouteState_Forward.RouteDetect_ForwardPedalWall => config.counterMinRangePedalAndJump,
            RouteState_Forward.RouteDetect_ForwardHit => config.counterMinRangeHit,
            _ => 0,
        };
        if (Tools.TraversalFall(actor, enemy, enemy.Position, enemy.Forward, config.counterAngle, out var place, nearest)
            || Tools.TraversalCounterFall(actor, enemy, enemy.Position, enemy.Forward, config.counterAngle, out place, nearest)) actor.FallPosition = place;
    }

    /// <summary>Takes the first place where somebody has elbow room, or where she has any, at the height that the ground has there.</summary>
    internal static bool Find(Character mover, IEnumerable<Vector3> places, bool staysLow, out Vector3 found)
    {
        var fight = mover.Fight;
        var (others, pieces, narrow) = (Places.FindOthers(mover, fight.nowActionCharacter), fight.Terrain.PredictivePathBattleHDO, 0);
        found = Vector3.Zero;
        foreach (var place in places)
        {
            var point = place;
            if (!Places.IsFree(point, mover.ColliderRadius, others) || Tools.PointIntersectAllBattleCollider(ref point, mover.ColliderRadius, pieces)
                || staysLow && point.Y > mover.Position.Y || point.Length() > fight.Radius) continue;
            var isWide = Places.IsFree(point, mover.ColliderRadius + Elbowroom, others);
            if (isWide || narrow == 0)
            {
                var ground = Tools.PointIntersectAllBattleColliderWithGround(point, pieces) ?? fight.Terrain.groundBattleCollider;
                found = point with { Y = ground.OrNull()?.GetHeight() ?? 0 };
            }
            if (isWide || ++narrow == MostNarrow) return true;
        }
        return narrow > 0;
    }

    static float GetStep(Character mover) => mover.Fight.Ways.counterRangeAccuracy;

    static float GetNearest(Character mover, Character enemy, float minRange = 0) => MathF.Max(minRange, mover.ColliderRadius + enemy.ColliderRadius);

    /// <summary>The right-hand side, on the ground.</summary>
    static Vector3 GetSide(Vector3 forward) => new(forward.Z, 0, -forward.X);

    static float Cos(float degrees) => MathF.Cos(float.DegreesToRadians(degrees));

    /// <summary>Goes outward in bands. Each is swept from one random direction to the left edge of the cone, and then to the right one.</summary>
    static IEnumerable<Vector3> Sweep(Character mover, Vector3 center, Vector3 forward, float angle, float nearest, float step,
        float mostPlaces = MostPlaces, float farthest = float.PositiveInfinity)
    {
        var (start, places) = (mover.Fight.Dice.Between(-angle / 2, angle / 2), 0);
        for (var band = 0; ; band++)
            foreach (var turn in Turns(start, angle / 2))
            {
                if (places >= mostPlaces) yield break;
                places += Row;
                foreach (var place in Line(center, forward, turn, nearest, step, band))
                {
                    if (Tools.GetDistanceHorizon(center, place) - nearest > farthest) yield break;
                    yield return place;
                }
            }
    }

    static IEnumerable<float> Turns(float start, float half)
    {
        yield return start;
        for (var turn = start - 1; turn > -half; turn--) yield return turn;
        for (var turn = start + 1; turn < half; turn++) yield return turn;
    }

    static IEnumerable<Vector3> Line(Vector3 center, Vector3 forward, float turn, float nearest, float step, int band)
    {
        var direction = Vector3.Transform(forward, Angles.About(Vector3.UnitY, turn)).Normalized();
        for (var i = band * Row; i < (band + 1) * Row; i++) yield return (center + direction * (nearest + step * i)) with { Y = 0 };
    }

    /// <summary>Goes through areas in any order, each spanned by two sides from the center, and takes places of each at random.</summary>
    static IEnumerable<Vector3> Scatter(Character mover, Vector3 center, params (Vector3 Across, Vector3 Ahead)[] areas)
    {
        var dice = mover.Fight.Dice;
        foreach (var (across, ahead) in areas.OrderBy(_ => dice.Percent()).ToArray())
            for (var i = 0; i < MostPlaces / areas.Length; i++)
                yield return center + across * dice.Between(0f, 1f) + ahead * dice.Between(0f, 1f);
    }
}

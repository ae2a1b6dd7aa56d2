using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>Calculates where a unit lands after a knockback, and what it collides with.</summary>
public static class KnockBack
{
    const float Step = 0.01f;

    /// <summary>An effect of a skill can knock a unit against an obstacle. The unit then stops at this distance from the obstacle, in world units.</summary>
    const float Rebound = 1;

    /// <summary>
    /// Minimum distance between the unit and the edge of the arena after a knockback, in world units. It leaves space for an attacker to land behind the unit.
    /// </summary>
    const float MinDistanceToEdge = 1.2f;

    /// <summary>
    /// Calculates the knockback by a heavy weapon. Returns the target's new position, and writes this position and what the target collides with to
    /// <paramref name="moveBackAction"/>.
    /// </summary>
    public static Vector3 PreviewMoveBack(Character attacker, Character underer, MoveBackAction moveBackAction)
    {
        moveBackAction.attackerPos = attacker.FallPosition;
        (moveBackAction.undererPos, moveBackAction.moveBackHitType) = new KnockBackPath(attacker, underer, FindDistance(attacker, underer)).Run(meetsUnits: true);
        return moveBackAction.undererPos;
    }

    /// <summary>Knocks a unit back, caused by an effect of a skill. Only obstacles stop the unit. It passes other units, but never lands on one.</summary>
    /// <param name="distance">Distance of the knockback, in world units.</param>
    public static void MoveBack(Character attacker, Character underer, float distance)
    {
        var position = attacker.Fight.MatchServer?.TakeMoveBack(underer.BattleID) is { } decided
            ? decided.needCorrect ? decided.correctPosition : decided.moveBackPosition
            : new KnockBackPath(attacker, underer, distance).Run(meetsUnits: false, Rebound).Place;
        underer.SetPositionWithoutModel(underer.FallPosition = position);
    }

    static float FindDistance(Character attacker, Character underer)
    {
        var tuning = attacker.KnockUpToRepel;
        if (tuning is { repelMinMagnificate: 0, repelMaxMagnificate: 0 }) return tuning.repelFixedDistance;
        var bodies = attacker.ColliderRadius + underer.ColliderRadius;
        var gap = MathF.Max(Tools.GetDistanceHorizon(attacker.FallPosition, underer.Position) - bodies, 0);
        var distance = bodies + (attacker.FallArea?.length.FirstOrDefault() ?? 0) * tuning.repelMinMagnificate + gap * tuning.repelMaxMagnificate;
        return MathF.Max(MathF.Min(distance, tuning.repelMaxDistance), tuning.repelMinDistance);
    }

    /// <summary>
    /// The path of a unit during a knockback. It leads away from the attacker's landing position and ends at the edge of the arena at the latest.
    /// </summary>
    sealed class KnockBackPath
    {
        readonly Character attacker, target;
        readonly Vector3 direction;
        readonly float length;
        readonly List<BattleCollider> obstacles;
        readonly Circle body;

        public KnockBackPath(Character attacker, Character target, float distance)
        {
            (this.attacker, this.target) = (attacker, target);
            direction = Tools.GetDirectionHorizon(attacker.FallPosition, target.Position);
            length = direction == Vector3.Zero ? 0 : MathF.Min(distance, FindDistanceToEdge());
            obstacles = target.Fight.Terrain.PredictivePathBattleHDO.FindAll(piece => !piece.Contain2DPoint(target.Position));
            body = new Circle(target.Position, target.ColliderRadius);
        }

        /// <summary>Returns the position of the unit after it was pushed over this distance, at the height of the terrain there.</summary>
        Vector3 At(float distance)
        {
            var position = target.Position + direction * distance;
            return position with { Y = target.Fight.Terrain.GetHeight(position) };
        }

        /// <summary>Returns where the knockback ends, and what the unit has collided with.</summary>
        /// <param name="meetsUnits">True if other units stop the knockback, too.</param>
        /// <param name="rebound">Distance that the unit keeps from an obstacle, in world units.</param>
        public (Vector3 Place, MoveBackAction.MoveBackHitType Met) Run(bool meetsUnits, float rebound = 0)
        {
            var (reached, met) = FindEnd(meetsUnits);
            if (met == MoveBackAction.MoveBackHitType.hitBattleCollider) reached -= rebound;
            while (reached > 0 && !IsFree(reached)) reached -= Step;
            return (reached > 0 ? At(reached) : target.Position, met);
        }

        (float Reached, MoveBackAction.MoveBackHitType Met) FindEnd(bool meetsUnits)
        {
            var others = meetsUnits ? target.Fight.Characters.AliveList.FindAll(unit => unit != target && unit != attacker) : [];
            for (var passed = Step; passed < length; passed += Step)
            {
                body.center = target.Position + direction * passed;
                var met = Meets(others, isSameSide: true) ? MoveBackAction.MoveBackHitType.hitSameFaction
                    : obstacles.Exists(piece => piece.GetHeight() > target.Position.Y && piece.IntersectCollider(body)) ? MoveBackAction.MoveBackHitType.hitBattleCollider
                    : Meets(others, isSameSide: false) ? MoveBackAction.MoveBackHitType.hitNotSameFaction
                    : MoveBackAction.MoveBackHitType.none;
                if (met != MoveBackAction.MoveBackHitType.none) return (passed, met);
            }
            return (length, MoveBackAction.MoveBackHitType.none);
        }

        /// <summary>
        /// Returns whether the unit can stop after it was pushed over this distance: it overlaps no other unit, and it stands completely on one surface, not on
        /// the edge of a terrain object.
        /// </summary>
        bool IsFree(float distance)
        {
            var position = At(distance);
            body.center = position;
            return !target.Fight.Characters.AliveList.Exists(IsThere)
                && target.Fight.Terrain.PredictivePathBattleHDO.TrueForAll(piece => piece.Contain2DPoint(position) || !piece.IntersectCollider(body));

            bool IsThere(Character unit)
            {
                var stands = unit == attacker ? unit.FallPosition : unit.Position;
                return unit != target && Tools.GetDistanceHorizon(stands, position) < unit.ColliderRadius + target.ColliderRadius;
            }
        }

        bool Meets(List<Character> others, bool isSameSide) => others.Exists(unit
            => unit.Faction == target.Faction == isSameSide && MathF.Abs(unit.Position.Y - target.Position.Y) < target.ColliderHeight
                && body.Intersect(unit.Position, unit.ColliderRadius));

        float FindDistanceToEdge()
        {
            var (position, ahead) = (Tools.OnFloor(target.Position), Tools.OnFloor(direction));
            var (along, radius) = (Vector2.Dot(position, ahead), target.Fight.Radius - MinDistanceToEdge);
            return MathF.Max(MathF.Sqrt(MathF.Max(along * along - position.LengthSquared() + radius * radius, 0)) - along, 0);
        }
    }
}

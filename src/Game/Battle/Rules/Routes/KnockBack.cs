using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>Where a blow throws its target, and what she meets on the way.</summary>
public static class KnockBack
{
    const float Step = 0.01f;

    /// <summary>How far she stays away from an obstacle against which an effect throws her.</summary>
    const float Rebound = 1;

    /// <summary>How far from the edge of the arena somebody comes to rest, so that there is room to land behind her.</summary>
    const float RoomBeyond = 1.2f;

    /// <summary>For the blow of a heavy weapon. Fills in what was met and where both stand then.</summary>
    public static Vector3 PreviewMoveBack(Character attacker, Character underer, MoveBackAction moveBackAction)
    {
        moveBackAction.attackerPos = attacker.FallPosition;
        (moveBackAction.undererPos, moveBackAction.moveBackHitType) = new Slide(attacker, underer, FindDistance(attacker, underer)).Run(meetsUnits: true);
        return moveBackAction.undererPos;
    }

    /// <summary>For an effect that throws her so far. Only obstacles stop her; she never ends in somebody else's place.</summary>
    public static void MoveBack(Character attacker, Character underer, float distance)
    {
        var place = attacker.Fight.Match?.TakeMoveBack(underer.BattleID) is { } decided
            ? decided.needCorrect ? decided.correctPosition : decided.moveBackPosition
            : new Slide(attacker, underer, distance).Run(meetsUnits: false, Rebound).Place;
        underer.MoveUnseen(underer.FallPosition = place);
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

    /// <summary>The way on which somebody is thrown, away from where her attacker lands and no farther than to the edge of the arena.</summary>
    sealed class Slide
    {
        readonly Character attacker, thrown;
        readonly Vector3 direction;
        readonly float length;
        readonly List<BattleCollider> obstacles;
        readonly Circle body;

        public Slide(Character attacker, Character thrown, float distance)
        {
            (this.attacker, this.thrown) = (attacker, thrown);
            direction = Tools.GetDirectionHorizon(attacker.FallPosition, thrown.Position);
            length = direction == Vector3.Zero ? 0 : MathF.Min(distance, FindRoom());
            obstacles = thrown.Fight.Terrain.PredictivePathBattleHDO.FindAll(piece => !piece.Contain2DPoint(thrown.Position));
            body = new Circle(thrown.Position, thrown.ColliderRadius);
        }

        /// <summary>The place so far along the way, with the height of the ground there.</summary>
        Vector3 At(float distance)
        {
            var place = thrown.Position + direction * distance;
            return place with { Y = thrown.Fight.Terrain.GetHeight(place) };
        }

        /// <summary>Finds what stops her, and the last place before it where she can stand.</summary>
        /// <param name="rebound">So much nearer, if it is an obstacle.</param>
        public (Vector3 Place, MoveBackAction.MoveBackHitType Met) Run(bool meetsUnits, float rebound = 0)
        {
            var (reached, met) = FindEnd(meetsUnits);
            if (met == MoveBackAction.MoveBackHitType.hitBattleCollider) reached -= rebound;
            while (reached > 0 && !IsFree(reached)) reached -= Step;
            return (reached > 0 ? At(reached) : thrown.Position, met);
        }

        (float Reached, MoveBackAction.MoveBackHitType Met) FindEnd(bool meetsUnits)
        {
            var others = meetsUnits ? thrown.Fight.Characters.AliveList.FindAll(unit => unit != thrown && unit != attacker) : [];
            for (var way = Step; way < length; way += Step)
            {
                body.center = thrown.Position + direction * way;
                var met = Meets(others, isSameSide: true) ? MoveBackAction.MoveBackHitType.hitSameFaction
                    : obstacles.Exists(piece => piece.GetHeight() > thrown.Position.Y && piece.IntersectCollider(body)) ? MoveBackAction.MoveBackHitType.hitBattleCollider
                    : Meets(others, isSameSide: false) ? MoveBackAction.MoveBackHitType.hitNotSameFaction
                    : MoveBackAction.MoveBackHitType.none;
                if (met != MoveBackAction.MoveBackHitType.none) return (way, met);
            }
            return (length, MoveBackAction.MoveBackHitType.none);
        }

        /// <summary>Whether she can stand there, neither in anybody's place nor half over an edge.</summary>
        bool IsFree(float distance)
        {
            var place = At(distance);
            body.center = place;
            return !thrown.Fight.Characters.AliveList.Exists(IsThere)
                && thrown.Fight.Terrain.PredictivePathBattleHDO.TrueForAll(piece => piece.Contain2DPoint(place) || !piece.IntersectCollider(body));

            bool IsThere(Character unit)
            {
                var stands = unit == attacker ? unit.FallPosition : unit.Position;
                return unit != thrown && Tools.GetDistanceHorizon(stands, place) < unit.ColliderRadius + thrown.ColliderRadius;
            }
        }

        bool Meets(List<Character> others, bool isSameSide) => others.Exists(unit
            => unit.Faction == thrown.Faction == isSameSide && MathF.Abs(unit.Position.Y - thrown.Position.Y) < thrown.ColliderHeight
                && body.Intersect(unit.Position, unit.ColliderRadius));

        float FindRoom()
        {
            var (place, ahead) = (Tools.OnFloor(thrown.Position), Tools.OnFloor(direction));
            var (along, radius) = (Vector2.Dot(place, ahead), thrown.Fight.Radius - RoomBeyond);
            return MathF.Max(MathF.Sqrt(MathF.Max(along * along - place.LengthSquared() + radius * radius, 0)) - along, 0);
        }
    }
}

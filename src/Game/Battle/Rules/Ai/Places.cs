namespace Kelto.BattleScene;

/// <summary>Tells what is at a point of the battlefield.</summary>
public static class Places
{
    extension(Tools)
    {
        /// <summary>Whether nobody stands there, apart from two who do not count.</summary>
        public static bool PointIntersectAllCharacter(Vector3 point, float radius, Character nowCharacter, Character? exceptionCharacter)
            => IsFree(point, radius, FindOthers(nowCharacter, exceptionCharacter));

        /// <summary>Whether the edge of something runs through the circle. Where the middle is on top of something, the point is raised there.</summary>
        /// <param name="pieces">What stands on the ground: <see cref="HeightDifferenceSystem.PredictivePathBattleHDO"/>, as for all of these.</param>
        public static bool PointIntersectAllBattleCollider(ref Vector3 point, float radius, List<BattleCollider> pieces)
        {
            if (pieces.Count == 0) return false;
            var circle = new Circle(point, radius);
            foreach (var piece in pieces)
            {
                if (!piece.IntersectCollider(circle)) continue;
                if (!piece.Contain2DPoint(point)) return true;
                point.Y = piece.GetHeight();
            }
            return false;
        }

        /// <summary>What one stands on there; null on the ground.</summary>
        public static BattleCollider? PointIntersectAllBattleColliderWithGround(Vector3 point, List<BattleCollider> pieces)
            => pieces.Find(piece => piece.Contain2DPoint(point));

        /// <summary>What one stands on there, be it the ground.</summary>
        public static BattleCollider? PointIntersectAllBattleColliderWithGround(Vector3 point, HeightDifferenceSystem terrain)
            => PointIntersectAllBattleColliderWithGround(point, terrain.PredictivePathBattleHDO) ?? terrain.groundBattleCollider;

        /// <summary>Whether something that is higher than the point reaches into the circle.</summary>
        public static bool PointIntersectBattleCollider(Vector3 point, float radius, List<BattleCollider> pieces)
        {
            var circle = new Circle(point, radius);
            return pieces.Exists(piece => piece.IntersectCollider(circle) && piece.GetHeight() > point.Y);
        }

        /// <summary>How high the highest piece is that reaches into the circle; 0 without one.</summary>
        public static float CircleIntersectBattleColliderGetHeight(Vector3 point, float radius, List<BattleCollider> pieces)
        {
            var circle = new Circle(point, radius);
            return pieces.Where(piece => piece.IntersectCollider(circle)).Select(static piece => piece.GetHeight()).Append(0).Max();
        }

        /// <summary>The first of one side who would be in the way of somebody at that point. Neither of the two who move counts.</summary>
        public static Character? CharacterMoveBackIntersectCharacter(Vector3 point, float radius, Character nowCharacter, bool sameFaction)
        {
            var fight = nowCharacter.Fight;
            var room = new Cylinder(point + Vector3.UnitY * nowCharacter.ColliderHeight / 2, radius, nowCharacter.ColliderHeight);
            var side = nowCharacter.Faction == Faction.Monster == sameFaction ? fight.Characters.EnemyAliveList : fight.Characters.SabrelAliveList;
            return side.Find(other => other != nowCharacter && other != fight.nowActionCharacter && other.GetHp() >= 1 && other.Cylinder.Intersect(room));
        }

        /// <summary>Where a way first reaches its top.</summary>
        public static int FindListHighest(List<Vector3> movePoint)
        {
            var (highest, height) = (0, -1f);
            for (var i = 0; i < movePoint.Count && movePoint[i].Y >= height; i++) (highest, height) = (i, movePoint[i].Y);
            return highest;
        }

        /// <summary>Where somebody who goes straight on from inside reaches the edge of the arena.</summary>
        public static Vector3 PointOnCircle(Vector3 startPos, Vector3 forward, float radius)
        {
            var (start, way) = (Tools.OnFloor(startPos), Tools.OnFloor(forward));
            var (a, b, c) = (way.LengthSquared(), 2 * Vector2.Dot(start, way), start.LengthSquared() - radius * radius);
            return startPos + forward * MathF.Max(0, (MathF.Sqrt(b * b - 4 * a * c) - b) / (2 * a));
        }
    }

    /// <summary>All who could be in the way of somebody.</summary>
    internal static List<Character> FindOthers(Character mover, Character? exception)
        => mover.Fight.Characters.AliveList.FindAll(other => other != exception && other.BattleID != mover.BattleID);

    internal static bool IsFree(Vector3 point, float radius, List<Character> others)
    {
        foreach (var other in others)
            if (Tools.GetDistanceHorizon(point, other.FallPosition) < other.ColliderRadius + radius) return false;
        return true;
    }
}

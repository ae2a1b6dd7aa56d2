namespace Kelto.BattleScene;

/// <summary>Checks which units and terrain objects are at a point of the battlefield.</summary>
public static class PositionChecks
{
    extension(Tools)
    {
        /// <summary>Returns true if no unit is in the circle, except for the two given units.</summary>
        public static bool PointIntersectAllCharacter(Vector3 point, float radius, Character nowCharacter, Character? exceptionCharacter)
            => IsFree(point, radius, FindOtherUnits(nowCharacter, exceptionCharacter));

        /// <summary>
        /// Returns true if a unit cannot stand at this point, because its feet would be partly on a terrain object and partly beside it. If the whole unit can
        /// stand on an object, <paramref name="point"/> is raised to the object's height.
        /// </summary>
        /// <param name="pieces">The terrain objects to check, see <see cref="HeightDifferenceSystem.PredictivePathBattleHDO"/>.</param>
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

        /// <summary>Returns the terrain object on which a unit at this point stands, or null if it stands on the ground.</summary>
        public static BattleCollider? PointIntersectAllBattleColliderWithGround(Vector3 point, List<BattleCollider> pieces)
            => pieces.Find(piece => piece.Contain2DPoint(point));

        /// <summary>Returns the terrain object on which a unit at this point stands. This can be the ground itself; null if the battle has no ground.</summary>
        public static BattleCollider? PointIntersectAllBattleColliderWithGround(Vector3 point, HeightDifferenceSystem terrain)
            => PointIntersectAllBattleColliderWithGround(point, terrain.PredictivePathBattleHDO) ?? terrain.groundBattleCollider;

        /// <summary>Returns whether a terrain object that is higher than the point touches the circle.</summary>
        public static bool PointIntersectBattleCollider(Vector3 point, float radius, List<BattleCollider> pieces)
        {
            var circle = new Circle(point, radius);
            return pieces.Exists(piece => piece.IntersectCollider(circle) && piece.GetHeight() > point.Y);
        }

        /// <summary>Returns the height of the highest terrain object that touches the circle, in world units; 0 if none does.</summary>
        public static float CircleIntersectBattleColliderGetHeight(Vector3 point, float radius, List<BattleCollider> pieces)
        {
            var circle = new Circle(point, radius);
            return pieces.Where(piece => piece.IntersectCollider(circle)).Select(static piece => piece.GetHeight()).Append(0).Max();
        }

        /// <summary>
        /// Returns the first unit of one side that would collide with <paramref name="nowCharacter"/> at this point; null if there is none. The unit whose turn
        /// it is doesn't count.
        /// </summary>
        /// <param name="sameFaction">True to check the allies of <paramref name="nowCharacter"/>, false to check its enemies.</param>
        public static Character? CharacterMoveBackIntersectCharacter(Vector3 point, float radius, Character nowCharacter, bool sameFaction)
        {
            var fight = nowCharacter.Fight;
            var room = new Cylinder(point + Vector3.UnitY * nowCharacter.ColliderHeight / 2, radius, nowCharacter.ColliderHeight);
            var side = nowCharacter.Faction == Faction.Monster == sameFaction ? fight.Characters.EnemyAliveList : fight.Characters.SabrelAliveList;
            return side.Find(other => other != nowCharacter && other != fight.nowActionCharacter && other.GetHp() >= 1 && other.Cylinder.Intersect(room));
        }

        /// <summary>Returns the index of the first peak of a path, which is the last point before the path goes down for the first time.</summary>
        public static int FindListHighest(List<Vector3> movePoint)
        {
            var (highest, height) = (0, -1f);
            for (var i = 0; i < movePoint.Count && movePoint[i].Y >= height; i++) (highest, height) = (i, movePoint[i].Y);
            return highest;
        }

        /// <summary>Returns the point at which a straight line from inside the arena reaches its edge.</summary>
        public static Vector3 PointOnCircle(Vector3 startPos, Vector3 forward, float radius)
        {
            var (start, direction) = (Tools.OnFloor(startPos), Tools.OnFloor(forward));
            var (a, b, c) = (direction.LengthSquared(), 2 * Vector2.Dot(start, direction), start.LengthSquared() - radius * radius);
            return startPos + forward * MathF.Max(0, (MathF.Sqrt(b * b - 4 * a * c) - b) / (2 * a));
        }
    }

    /// <summary>Returns all living units except the moving unit and <paramref name="exception"/>.</summary>
    internal static List<Character> FindOtherUnits(Character mover, Character? exception)
        => mover.Fight.Characters.AliveList.FindAll(other => other != exception && other.BattleID != mover.BattleID);

    internal static bool IsFree(Vector3 point, float radius, List<Character> others)
    {
        foreach (var other in others)
            if (Tools.GetDistanceHorizon(point, other.FallPosition) < other.ColliderRadius + radius) return false;
        return true;
    }
}

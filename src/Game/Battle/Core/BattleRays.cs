using Kelto.BattleScene;

namespace Kelto;

/// <summary>Ray casts in a battle: against the ground, the terrain and the units.</summary>
public static class BattleRays
{
    const float MaxRayLength = 1000;

    extension(Tools)
    {
        public static bool RaycastNearestBattleCollider(Ray ray, out BattleColliderHit hit, float maxDistance, List<BattleCollider> battleColliders)
        {
            hit = RaycastBattleCollider(ray, maxDistance, battleColliders.FindAll(static collider => collider.Object.ActiveInHierarchy)).FirstOrDefault();
            return hit != default;
        }

        /// <summary>Returns all colliders that a ray hits, sorted by distance. The nearest is the first.</summary>
        public static List<BattleColliderHit> RaycastBattleCollider(Ray ray, List<BattleCollider> battleColliders)
            => RaycastBattleCollider(ray, MaxRayLength, battleColliders);

        /// <summary>Returns the height at which a unit stands, in world units: the top of the highest terrain object below it, or 0 for the ground.</summary>
        /// <param name="castRadius">Radius of the unit, in world units.</param>
        public static float GetPositionHeightInMap(HeightDifferenceSystem terrain, Vector3 pos, float castRadius)
        {
            var circle = new Circle(pos, castRadius);
            var topmost = terrain.AllBattleHDO.Where(piece => piece.IntersectCollider(circle)).MaxBy(static piece => piece.GetHeight());
            return topmost is null ? 0 : Tools.GetHDOHeight(topmost.Layer);
        }

        public static float CalculateHeightDifferenceAbs(float height1, float height2) => MathF.Abs(height1 - height2);
    }

    extension(Fight fight)
    {
        /// <summary>Finds the nearest surface on which a unit can stand: the ground or a terrain object. Returns false if the ray hits none.</summary>
        /// <param name="maxDistance">Length of the ray, in world units.</param>
        public bool RaycastHDO(Ray ray, out BattleColliderHit hit, float maxDistance)
            => Tools.RaycastNearestBattleCollider(ray, out hit, maxDistance, [.. fight.Terrain.AllBattleHDO, .. fight.Ground()]);

        public bool RaycastGround(Ray ray, out BattleColliderHit hit, float maxDistance)
            => Tools.RaycastNearestBattleCollider(ray, out hit, maxDistance, fight.Ground());

        public bool RaycastNearestCharacter(Ray ray, out BattleColliderHit hit, float maxDistance)
            => Tools.RaycastNearestBattleCollider(ray, out hit, maxDistance, fight.Bodies());

        public bool RaycastNearestSB(Ray ray, out BattleColliderHit hit, float maxDistance)
            => Tools.RaycastNearestBattleCollider(ray, out hit, maxDistance, fight.Bodies(Faction.Sabrel));

        public bool RaycastNearestEnemy(Ray ray, out BattleColliderHit hit, float maxDistance)
            => Tools.RaycastNearestBattleCollider(ray, out hit, maxDistance, fight.Bodies(Faction.Monster));

        public List<BattleColliderHit> RaycastAllBattleCollider(Ray ray)
            => Tools.RaycastBattleCollider(ray, [.. fight.Terrain.AllBattleHDO, .. fight.Bodies()]);

        /// <summary>Returns the units under a point of the screen, the nearest first. The list is empty if a panel covers the point.</summary>
        public List<BattleColliderHit> RaycastAllCharacter(Camera rayCamera, Vector2 screenPoint)
            => RaycastScreen(rayCamera, screenPoint, fight.Bodies());

        /// <summary>Returns the enemies under a point of the screen, the nearest first. The list is empty if a panel covers the point.</summary>
        public List<BattleColliderHit> RaycastAllEnemy(Camera rayCamera, Vector2 screenPoint)
            => RaycastScreen(rayCamera, screenPoint, fight.Bodies(Faction.Monster));

        List<BattleCollider> Ground() => fight.Terrain.groundBattleCollider is { } ground ? [ground] : [];

        List<BattleCollider> Bodies(Faction? side = null)
        {
            var units = fight.Characters.GetAllCharacter().Where(unit => side is null || unit.Faction == side);
            return [.. units.Select(static unit => unit.model?.Collider).OfType<BattleCollider>()];
        }
    }

    static List<BattleColliderHit> RaycastScreen(Camera camera, Vector2 screenPoint, List<BattleCollider> bodies)
        => Hits.First(screenPoint) is null ? Tools.RaycastBattleCollider(camera.ScreenToRay(screenPoint), bodies) : [];

    static List<BattleColliderHit> RaycastBattleCollider(Ray ray, float distance, List<BattleCollider> battleColliders)
    {
        List<BattleColliderHit> hits = [];
        foreach (var collider in battleColliders)
            if (collider.IntersectSegment(ray.Origin, ray.At(distance), out var point)) hits.Add(new BattleColliderHit(point, collider.Transform));
        return [.. hits.OrderBy(hit => Vector3.DistanceSquared(hit.point, ray.Origin))];
    }
}

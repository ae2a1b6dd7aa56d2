namespace Engine;

/// <summary>Base class of colliders that are one convex shape.</summary>
public abstract class SolidCollider : Collider
{
    Solid solid;

    internal Solid Solid
    {
        get
        {
            _ = Bounds;
            return solid;
        }
    }

    /// <summary>Returns the shape in the world, for the position of its center and the scale of the object.</summary>
    private protected abstract Solid Shape(Vector3 center, Vector3 scale);

    private protected override Bounds UpdateShape()
    {
        solid = Shape(Transform.ToWorld(Center), Vector3.Abs(Transform.WorldScale));
        return solid.Bounds;
    }

    internal override float Cast(Ray ray, out Vector3 normal) => solid.Cast(ray, out normal);

    internal override bool Overlaps(in Solid body) => Bodies.Overlap(solid, body);

    internal override bool SweepFrom(in Solid body, Vector3 direction, float length, out RayHit hit)
    {
        var isHit = Bodies.Sweep(body, solid, direction, length, out var point, out var normal, out var distance);
        hit = new RayHit(this, point, normal, distance);
        return isHit;
    }
}

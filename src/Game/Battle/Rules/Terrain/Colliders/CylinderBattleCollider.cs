namespace Kelto;

/// <summary>As it is made, it fits a person who stands on the object's place.</summary>
public class CylinderBattleCollider : BattleCollider
{
    [Authored] public Vector3 center = new(0, 0.75f, 0);
    [Authored] public float radius = 0.5f;
    [Authored] public float height = 1.5f;
    protected Cylinder cylinder = null!;
    (int, Vector3, float, float) madeFor;

    /// <summary>Made anew only when the object has moved.</summary>
    public Cylinder cylinderCollider
    {
        get
        {
            if (madeFor != (Transform.Version, center, radius, height)) RefreshCollider();
            return cylinder;
        }
        set => cylinder = value;
    }

    public override float GetHeight() => Transform.Position.Y + center.Y + height / 2;

    public override void RefreshCollider()
    {
        madeFor = (Transform.Version, center, radius, height);
        cylinderCollider = new Cylinder(MiddleAt(center), radius, height);
    }

    public override bool IntersectCollider(BattleCollider? other) => Meets(cylinderCollider, other);

    public override bool IntersectCollider(Vector3 position, float rotationY, BattleCollider? other) => Meets(new Cylinder(position, radius, height), other);

    public override bool IntersectCollider(Vector3 position, float rotationY, Cylinder unit) => new Cylinder(position, radius, height).Intersect(unit);

    public override bool IntersectCollider(IShape? other) => other switch
    {
        Cylinder solid => cylinderCollider.Intersect(solid),
        Box box => cylinderCollider.Intersect(box),
        Circle circle => cylinderCollider.circle.Intersect(circle.center, circle.radius),
        Rectangle rectangle => cylinderCollider.circle.Intersect(rectangle),
        _ => false,
    };

    public override bool ContainPoint(Vector3 point) => cylinderCollider.Contains(point);

    public override bool Contain2DPoint(Vector3 point) => cylinderCollider.circle.Contains(point);

    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
        => cylinderCollider.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);

    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => cylinderCollider.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);

    public override bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
        => cylinderCollider.IntersectSegment(lineStart, lineEnd, out intersectPoint);

    static bool Meets(Cylinder solid, BattleCollider? other) => other.OrNull() switch
    {
        BoxBattleCollider collider => solid.Intersect(collider.boxCollider),
        CylinderBattleCollider collider => solid.Intersect(collider.cylinderCollider),
        _ => false,
    };
}

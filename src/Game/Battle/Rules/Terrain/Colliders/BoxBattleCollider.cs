namespace Kelto;

public class BoxBattleCollider : BattleCollider
{
    [Authored] public Vector3 center;
    [Authored] public Vector3 size = Vector3.One;
    protected Box box = null!;
    (int, Vector3, Vector3) madeFor;

    /// <summary>Made anew only when the object has moved.</summary>
    public Box boxCollider
    {
        get
        {
            if (madeFor != (Transform.Version, center, size)) RefreshCollider();
            return box;
        }
        set => box = value;
    }

    public override float GetHeight() => Transform.Position.Y + center.Y + size.Y / 2;

    public override void RefreshCollider()
    {
        madeFor = (Transform.Version, center, size);
        boxCollider = new Box(MiddleAt(center), size, Transform.WorldAngles.Y);
    }

    public override bool IntersectCollider(BattleCollider? other) => Meets(boxCollider, other);

    public override bool IntersectCollider(Vector3 position, float rotationY, BattleCollider? other) => Meets(new Box(position, size, rotationY), other);

    public override bool IntersectCollider(Vector3 position, float rotationY, Cylinder unit) => new Box(position, size, rotationY).Intersect(unit);

    public override bool IntersectCollider(IShape? other) => other switch
    {
        Cylinder cylinder => boxCollider.Intersect(cylinder),
        Box solid => boxCollider.Intersect(solid),
        Circle circle => boxCollider.rectangle.Intersect(circle),
        Rectangle rectangle => boxCollider.rectangle.Intersect(rectangle),
        _ => false,
    };

    public override bool ContainPoint(Vector3 point) => boxCollider.Contains(point);

    public override bool Contain2DPoint(Vector3 point) => boxCollider.rectangle.Contains(point);

    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
        => boxCollider.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);

    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => boxCollider.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);

    public override bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
        => boxCollider.IntersectSegment(lineStart, lineEnd, out intersectPoint);

    static bool Meets(Box solid, BattleCollider? other) => other.OrNull() switch
    {
        BoxBattleCollider collider => solid.Intersect(collider.boxCollider),
        CylinderBattleCollider collider => solid.Intersect(collider.cylinderCollider),
        _ => false,
    };
}

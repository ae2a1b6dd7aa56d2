namespace Kelto;

/// <summary>A rectangle with a height. When it is used as a <see cref="Rectangle"/>, the height is ignored.</summary>
public class Box(Vector3 center, Vector3 size, float degreeY) : Rectangle(center, degreeY, size.Z, size.X), ISolid
{
    public float height = size.Y;

    public Rectangle rectangle => field ??= new(point, forward, length, width);

    internal HeightSpan Heights => new(center.Y, height);

    public new bool Contains(Vector3 point) => base.Contains(point) && Heights.Contains(point.Y);

    public bool Intersect(Box other) => Intersect(other.rectangle) && Heights.Overlaps(other.Heights);

    public bool Intersect(Cylinder cylinder) => Intersect(cylinder.circle) && Heights.Overlaps(cylinder.Heights);

    /// <summary>
    /// Returns whether a line crosses the edge of the box, seen from above, and the first point where it does. This point is at the height of the box's top.
    /// </summary>
    public new bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
    {
        var intersects = base.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);
        nearestPoint.Y = Heights.Top;
        return intersects;
    }

    public new bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
    {
        var intersects = base.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);
        nearestPoint.Y = farestPoint.Y = Heights.Top;
        return intersects;
    }

    public bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
    {
        var isCrossed = base.IntersectSegment2D(lineStart, lineEnd, out var near, out var far);
        return Heights.Enter(rectangle, isCrossed, near, far, lineStart, lineEnd, out intersectPoint);
    }
}

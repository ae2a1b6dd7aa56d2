namespace Kelto;

/// <summary>A circle with a height. When it is used as a <see cref="Circle"/>, the height is ignored.</summary>
public class Cylinder(Vector3 center, float radius, float height) : Circle(center, radius), ISolid
{
    public float height = height;

    public Circle circle => field ??= new(center, radius);

    internal HeightSpan Heights => new(center.Y, height);

    public new bool Contains(Vector3 point) => base.Contains(point) && Heights.Contains(point.Y);

    public bool Intersect(Cylinder other) => Intersect(other.circle) && Heights.Overlaps(other.Heights);

    public bool Intersect(Box otherBox) => Intersect(otherBox.rectangle) && Heights.Overlaps(otherBox.Heights);

    /// <summary>
    /// Returns whether a line crosses the edge of the cylinder, seen from above, and the first point where it does. This point is at the height of the
    /// cylinder's top.
    /// </summary>
    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
    {
        var intersects = base.IntersectSegment2D(lineStart, lineEnd, out nearestPoint);
        nearestPoint.Y = Heights.Top;
        return intersects;
    }

    public override bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
    {
        var intersects = base.IntersectSegment2D(lineStart, lineEnd, out nearestPoint, out farestPoint);
        nearestPoint.Y = farestPoint.Y = Heights.Top;
        return intersects;
    }

    public bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint)
    {
        var isCrossed = base.IntersectSegment2D(lineStart, lineEnd, out var near, out var far);
        return Heights.Enter(circle, isCrossed, near, far, lineStart, lineEnd, out intersectPoint);
    }
}

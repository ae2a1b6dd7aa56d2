namespace Kelto;

/// <summary>A shape with a height. Two solids only intersect if their heights overlap. For flat shapes, the height is ignored.</summary>
public interface ISolid
{
    bool Contains(Vector3 point);

    bool Intersect(Box other);

    bool Intersect(Cylinder other);

    bool Intersect(Circle other);

    bool Intersect(Rectangle other);

    /// <summary>Returns whether a line crosses the edge of the solid, seen from above, and the first point where it does.</summary>
    bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint);

    /// <summary>Returns whether a line crosses the edge of the solid, seen from above, and the first and last point where it does.</summary>
    bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint);

    /// <summary>Returns whether a line in space enters the solid, and the point where it does.</summary>
    bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint);
}

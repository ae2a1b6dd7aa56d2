namespace Kelto;

/// <summary>A shape with a height. It meets solids where their heights touch, and flat shapes on the ground.</summary>
public interface ISolid
{
    bool Contains(Vector3 point);

    bool Intersect(Box other);

    bool Intersect(Cylinder other);

    bool Intersect(Circle other);

    bool Intersect(Rectangle other);

    /// <inheritdoc cref="Rectangle.IntersectSegment2D(Vector3, Vector3, out Vector3, out Vector3)"/>
    bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint);

    /// <inheritdoc cref="Rectangle.IntersectSegment2D(Vector3, Vector3, out Vector3, out Vector3)"/>
    bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint);

    /// <summary>Where a line through space enters it.</summary>
    bool IntersectSegment(Vector3 lineStart, Vector3 lineEnd, out Vector3 intersectPoint);
}

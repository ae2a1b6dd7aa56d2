namespace Kelto;

public class Circle(Vector3 center, float radius) : IShape
{
    public Vector3 center = center;
    public float radius = radius;

    public override bool Contains(Vector3 point)
    {
        var distance = Tools.GetDistanceHorizon(center, point);
        return distance < radius || distance.IsNear(radius);
    }

    /// <summary>Returns whether two circles intersect. Circles that only touch each other don't.</summary>
    public virtual bool Intersect(Vector3 circleCenter, float circleRadius) => Tools.GetDistanceHorizon(center, circleCenter) < radius + circleRadius;

    public virtual bool Intersect(Circle other) => Intersect(other.center, other.radius);

    /// <summary>
    /// Returns whether the circle and a rectangle intersect. Known limit: the result is false if the whole circle is inside the rectangle and does not contain
    /// the rectangle's center.
    /// </summary>
    public bool Intersect(Rectangle rectangle) => Contains(rectangle.center) || rectangle.TouchesEdge(center, radius);

    /// <summary>
    /// Returns whether a line crosses the edge of the circle, and the first point where it does. A line that is completely inside doesn't cross the edge.
    /// </summary>
    public virtual bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
    {
        if (Cross(lineStart, lineEnd, out nearestPoint, out _)) return true;
        nearestPoint = Vector3.Zero;
        return false;
    }

    /// <summary>
    /// Returns whether a line crosses the edge of the circle, with the points where it enters and leaves the circle. The second point can be beyond the end of
    /// the line.
    /// </summary>
    public virtual bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => Cross(lineStart, lineEnd, out nearestPoint, out farestPoint);

    bool Cross(Vector3 lineStart, Vector3 lineEnd, out Vector3 near, out Vector3 far)
    {
        var (start, end) = (lineStart with { Y = 0 }, lineEnd with { Y = 0 });
        (near, far) = (end, start);
        if (start.IsNear(end)) return false;

        var length = Vector3.Distance(start, end);
        var direction = (end - start) / length;
        var middle = Vector3.Dot(center - start, direction);
        var distance = Tools.GetDistanceHorizon(start + direction * middle, center);
        if (distance > radius) return false;

        var half = MathF.Sqrt(radius * radius - distance * distance);
        var (entry, exit) = (middle - half, middle + half);
        if (half > 0 && (exit < 0 || entry > length || entry < 0 && exit > length)) return false;
        far = start + direction * exit;
        near = entry >= 0 ? start + direction * entry : far;
        return true;
    }
}

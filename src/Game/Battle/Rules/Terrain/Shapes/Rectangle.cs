namespace Kelto;

/// <summary>A rectangle on the ground. <c>point</c> is the middle of its near edge, and <c>forward</c> leads from there to the far edge.</summary>
public class Rectangle : IShape
{
    public Vector3 point;
    public Vector3 forward;
    public float length;
    public float width;
    public Quaternion lookRotation = Quaternion.Identity;
    public Vector3 leftStart;
    public Vector3 rightStart;
    public Vector3 leftEnd;
    public Vector3 rightEnd;

    public Rectangle(Vector3 pPoint, Vector3 pForward, float pLength, float pWidth)
    {
        (point, forward, length, width) = (pPoint, pForward.Normalized(), pLength, pWidth);
        Init();
    }

    public Rectangle(Vector3 center, float degreeY, float length, float width)
        : this(center - Ahead(degreeY) * length / 2, Ahead(degreeY), length, width) { }

    public Vector3 center => point + forward * length / 2;

    /// <summary>The four corners, in order around the edge.</summary>
    public Vector3[] corner => [leftEnd, rightEnd, rightStart, leftStart];

    /// <summary>Calculates the corners from the other fields. If <c>forward</c> is zero, the rectangle extends along the z axis.</summary>
    public void Init()
    {
        lookRotation = Angles.LookRotation(forward);
        var (ahead, side) = forward == Vector3.Zero ? (Vector3.UnitZ, Vector3.UnitX) : (forward, new Vector3(forward.Z, 0, -forward.X).Normalized());
        (leftStart, rightStart) = (point - side * width / 2, point + side * width / 2);
        (leftEnd, rightEnd) = (leftStart + ahead * length, rightStart + ahead * length);
    }

    /// <summary>
    /// Tells on which side of the line from p0 to p1 the point p2 is: the result is positive on one side, negative on the other side, and 0 on the line.
    /// </summary>
    public float Multiply(float p1x, float p1y, float p2x, float p2y, float p0x, float p0y) => (p1x - p0x) * (p2y - p0y) - (p2x - p0x) * (p1y - p0y);

    public override bool Contains(Vector3 point)
        => IsBetween(point, rightEnd, leftEnd, rightStart, leftStart) && IsBetween(point, rightEnd, rightStart, leftEnd, leftStart);

    public virtual bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint)
        => Cross(lineStart, lineEnd, out nearestPoint, out _);

    /// <summary>
    /// Returns whether a line crosses the edge, and the first and last point where it does. A line that is completely inside doesn't cross the edge.
    /// </summary>
    public virtual bool IntersectSegment2D(Vector3 lineStart, Vector3 lineEnd, out Vector3 nearestPoint, out Vector3 farestPoint)
        => Cross(lineStart, lineEnd, out nearestPoint, out farestPoint);

    public bool Intersect(Vector3 circleCenter, float circleRadius) => Contains(circleCenter) || TouchesEdge(circleCenter, circleRadius);

    public bool Intersect(Circle circle) => Intersect(circle.center, circle.radius);

    public bool Intersect(Rectangle other)
    {
        if (Contains(other.center) || other.Contains(center)) return true;
        foreach (var (start, end) in Edges())
            foreach (var (otherStart, otherEnd) in other.Edges())
                if (Tools.IsSegmentsIntersect2D(start, end, otherStart, otherEnd)) return true;
        return false;
    }

    internal bool TouchesEdge(Vector3 circleCenter, float circleRadius)
    {
        // Exclude distant circles quickly: the search for a landing position calls this method thousands of times.
        if (Tools.GetDistanceHorizon(center, circleCenter) > (length + width) / 2 + 2 * circleRadius) return false;
        foreach (var (start, end) in Edges())
            if (Tools.IsCircleIntersectLine(Tools.OnFloor(circleCenter), circleRadius, Tools.OnFloor(start), Tools.OnFloor(end))) return true;
        return false;
    }

    static Vector3 Ahead(float degreeY)
    {
        var (sin, cos) = MathF.SinCos(degreeY * MathF.PI / 180);
        return new Vector3(sin, 0, cos);
    }

    /// <summary>Returns whether a point is between two opposite edges: the one from a to b, and the one from c to d.</summary>
    bool IsBetween(Vector3 point, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        => Multiply(point.X, point.Z, b.X, b.Z, a.X, a.Z) * Multiply(point.X, point.Z, d.X, d.Z, c.X, c.Z) <= 0;

    IEnumerable<(Vector3 Start, Vector3 End)> Edges()
    {
        yield return (leftEnd, rightEnd);
        yield return (rightEnd, rightStart);
        yield return (rightStart, leftStart);
        yield return (leftStart, leftEnd);
    }

    bool Cross(Vector3 lineStart, Vector3 lineEnd, out Vector3 near, out Vector3 far)
    {
        (near, far) = (lineEnd with { Y = 0 }, lineStart with { Y = 0 });
        var isCrossed = false;
        foreach (var (start, end) in Edges())
        {
            if (!Tools.IsSegmentsIntersect2D(start, end, lineStart, lineEnd, out var crossing)) continue;
            isCrossed = true;
            if (Vector3.Distance(crossing, lineStart) < Vector3.Distance(near, lineStart)) near = crossing;
            if (Vector3.Distance(crossing, lineStart) > Vector3.Distance(far, lineStart)) far = crossing;
        }
        return isCrossed;
    }
}

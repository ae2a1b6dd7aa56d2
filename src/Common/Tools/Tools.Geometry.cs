namespace Kelto;

/// <summary>Geometry of lines, circles and boxes. "On the floor" means that only x and z count, and heights are ignored.</summary>
public static partial class Tools
{
    // Squared lengths below this count as zero.
    const float NoLength = 9.9999994e-11f;

    public static float PerpendicularProduct(Vector2 u, Vector2 v) => u.X * v.Y - u.Y * v.X;

    public static bool IsPointInLine2D(Vector2 point, Vector2 lineStart, Vector2 lineEnd)
    {
        var (way, line) = (point - lineStart, lineEnd - lineStart);
        if (way.LengthSquared() < NoLength) return true;
        if (line.LengthSquared() < NoLength || PerpendicularProduct(way, line) != 0) return false;
        var along = Vector2.Dot(way, line);
        return along >= 0 && along <= line.LengthSquared();
    }

    public static bool IsSegmentsIntersect2D(Vector2 s1Start, Vector2 s1End, Vector2 s2Start, Vector2 s2End)
        => IsSegmentsIntersect2D(s1Start, s1End, s2Start, s2End, out _);

    /// <summary>
    /// Returns whether two line segments intersect; touching counts. If they overlap, the intersection is the first common point on the second segment.
    /// </summary>
    public static bool IsSegmentsIntersect2D(Vector2 s1Start, Vector2 s1End, Vector2 s2Start, Vector2 s2End, out Vector2 nearestPoint)
    {
        nearestPoint = Vector2.Zero;
        var (u, v, w) = (s1End - s1Start, s2End - s2Start, s1Start - s2Start);
        var cross = PerpendicularProduct(u, v);
        if (MathF.Abs(cross) >= float.Epsilon)
        {
            var (onFirst, onSecond) = (PerpendicularProduct(v, w) / cross, PerpendicularProduct(u, w) / cross);
            if (onFirst is < 0 or > 1 || onSecond is < 0 or > 1) return false;
            nearestPoint = s2Start + onSecond * v;
            return true;
        }
        if (PerpendicularProduct(u, w) != 0 || PerpendicularProduct(v, w) != 0) return false;

        if (v.LengthSquared() < NoLength)
        {
            if (!IsPointInLine2D(s2Start, s1Start, s1End)) return false;
            nearestPoint = s2Start;
            return true;
        }
        var (from, to) = (Vector2.Dot(w, v) / v.LengthSquared(), Vector2.Dot(s1End - s2Start, v) / v.LengthSquared());
        if (MathF.Min(from, to) > 1 || MathF.Max(from, to) < 0) return false;
        nearestPoint = s2Start + MathF.Max(MathF.Min(from, to), 0) * v;
        return true;
    }

    public static bool IsSegmentsIntersect2D(Vector3 s1Start, Vector3 s1End, Vector3 s2Start, Vector3 s2End)
        => IsSegmentsIntersect2D(s1Start, s1End, s2Start, s2End, out _);

    public static bool IsSegmentsIntersect2D(Vector3 s1Start, Vector3 s1End, Vector3 s2Start, Vector3 s2End, out Vector3 nearestPoint)
    {
        var isMet = IsSegmentsIntersect2D(OnFloor(s1Start), OnFloor(s1End), OnFloor(s2Start), OnFloor(s2End), out var point);
        nearestPoint = new Vector3(point.X, 0, point.Y);
        return isMet;
    }

    /// <summary>Returns whether a circle touches a line segment that is extended by the circle's radius at both ends.</summary>
    public static bool IsCircleIntersectLine(Vector2 circleCenter, float circleRadius, Vector2 lineStart, Vector2 lineEnd)
    {
        var direction = (lineEnd - lineStart).Normalized();
        var along = Vector2.Dot(circleCenter - lineStart, direction);
        return along >= -circleRadius && along <= Vector2.Distance(lineStart, lineEnd) + circleRadius
            && Vector2.Distance(circleCenter, lineStart + along * direction) < circleRadius;
    }

    /// <summary>Returns the point on an infinite line that is nearest to a point.</summary>
    public static Vector3 GetPointProjectToLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd)
    {
        var direction = (lineEnd - lineStart).Normalized();
        return lineStart + direction * Vector3.Dot(point - lineStart, direction);
    }

    /// <summary>
    /// Tells on which side of a line a point is, seen from above. The line leads from <paramref name="o"/> to <paramref name="a"/>; the point is
    /// <paramref name="b"/>. The result is positive on one side, negative on the other, and 0 on the line.
    /// </summary>
    public static float CrossAndGetYValue(Vector3 o, Vector3 a, Vector3 b) => PerpendicularProduct(OnFloor(a - o), OnFloor(b - o));

    /// <summary>Returns whether two boxes touch. The radius of a box is half its size.</summary>
    public static bool AABBCollision(Vector3 CenterA, Vector3 RadiusA, Vector3 CenterB, Vector3 RadiusB)
    {
        var (distance, reach) = (Vector3.Abs(CenterA - CenterB), RadiusA + RadiusB);
        return distance.X <= reach.X && distance.Y <= reach.Y && distance.Z <= reach.Z;
    }

    /// <summary>Rotates a point around a line.</summary>
    /// <param name="theta">Angle in radians.</param>
    public static Vector3 RotateArbitraryLine(Vector3 Input, Vector3 StartPoint, Vector3 EndPoint, float theta)
        => StartPoint + Vector3.Transform(Input - StartPoint, Quaternion.CreateFromAxisAngle((EndPoint - StartPoint).Normalized(), theta));

    /// <summary>Returns the horizontal direction from one point to another, with length 1. Zero if the points differ only in height.</summary>
    public static Vector3 GetDirectionHorizon(Vector3 from, Vector3 to) => ((to - from) with { Y = 0 }).Normalized();

    public static float GetDistanceHorizon(Vector3 a, Vector3 b) => Vector2.Distance(OnFloor(a), OnFloor(b));

    public static Vector2 OnFloor(Vector3 point) => new(point.X, point.Z);
}

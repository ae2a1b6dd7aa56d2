namespace Kelto;

/// <summary>Lines, circles and boxes. On the floor x and z are the two sides, and heights do not count.</summary>
public static partial class Tools
{
    // Squares of lengths below this are no length.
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

    /// <summary>Touching counts. Of segments that lie on each other, the meeting point is the first of the second one's.</summary>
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

    /// <summary>Whether a circle reaches the line within its own radius beyond both ends.</summary>
    public static bool IsCircleIntersectLine(Vector2 circleCenter, float circleRadius, Vector2 lineStart, Vector2 lineEnd)
    {
        var direction = (lineEnd - lineStart).Normalized();
        var along = Vector2.Dot(circleCenter - lineStart, direction);
        return along >= -circleRadius && along <= Vector2.Distance(lineStart, lineEnd) + circleRadius
            && Vector2.Distance(circleCenter, lineStart + along * direction) < circleRadius;
    }

    /// <summary>The nearest point of the endless line.</summary>
    public static Vector3 GetPointProjectToLine(Vector3 point, Vector3 lineStart, Vector3 lineEnd)
    {
        var direction = (lineEnd - lineStart).Normalized();
        return lineStart + direction * Vector3.Dot(point - lineStart, direction);
    }

    /// <summary>Its sign tells on which side of the way from o to a, on the floor, b lies.</summary>
    public static float CrossAndGetYValue(Vector3 o, Vector3 a, Vector3 b) => PerpendicularProduct(OnFloor(a - o), OnFloor(b - o));

    /// <summary>Whether two boxes touch, given by their middles and half their sizes.</summary>
    public static bool AABBCollision(Vector3 CenterA, Vector3 RadiusA, Vector3 CenterB, Vector3 RadiusB)
    {
        var (distance, reach) = (Vector3.Abs(CenterA - CenterB), RadiusA + RadiusB);
        return distance.X <= reach.X && distance.Y <= reach.Y && distance.Z <= reach.Z;
    }

    /// <summary>Turns a point about a line, by an angle in radians.</summary>
    public static Vector3 RotateArbitraryLine(Vector3 Input, Vector3 StartPoint, Vector3 EndPoint, float theta)
        => StartPoint + Vector3.Transform(Input - StartPoint, Quaternion.CreateFromAxisAngle((EndPoint - StartPoint).Normalized(), theta));

    /// <summary>The way on the floor, of length 1; zero where there is none.</summary>
    public static Vector3 GetDirectionHorizon(Vector3 from, Vector3 to) => ((to - from) with { Y = 0 }).Normalized();

    public static float GetDistanceHorizon(Vector3 a, Vector3 b) => Vector2.Distance(OnFloor(a), OnFloor(b));

    public static Vector2 OnFloor(Vector3 point) => new(point.X, point.Z);
}

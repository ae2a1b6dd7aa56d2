namespace Engine;

public static class Vectors
{
    /// <summary>Returns a vector of length 1 in the same direction; zero if the vector has almost no length.</summary>
    public static Vector3 Normalized(this Vector3 v)
    {
        var length = v.Length();
        return length > 0.00001f ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalized(this Vector2 v)
    {
        var length = v.Length();
        return length > 0.00001f ? v / length : Vector2.Zero;
    }

    /// <summary>Divides x, y and z by those of the second vector. Where the divisor is 0, the result is 1.</summary>
    public static Vector3 DividedBy(this Vector3 a, Vector3 b)
        => new(b.X == 0 ? 1 : a.X / b.X, b.Y == 0 ? 1 : a.Y / b.Y, b.Z == 0 ? 1 : a.Z / b.Z);

    /// <summary>Rounds x and y to whole numbers. Halves are always rounded up, even if a computation left them slightly too small.</summary>
    public static Vector3 RoundXY(this Vector3 v) => new(MathF.Floor(v.X + 0.501f), MathF.Floor(v.Y + 0.501f), v.Z);

    /// <summary>Returns whether two vectors are equal except for rounding errors.</summary>
    public static bool IsNear(this Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 9.9999994e-11f;

    public static bool IsNear(this float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 1.1e-44f);
}

namespace Baker.Figures;

/// <summary>The few curves that all shapes are drawn with.</summary>
static class Curve
{
    /// <summary>0 up to <paramref name="from"/>, 1 after <paramref name="to"/>, soft at both ends. Either may be the larger.</summary>
    public static float Step(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Folds in cloth: broad ridges at 1, narrow valleys at -1.</summary>
    public static float Fold(float angle) => 1 - 2 * MathF.Pow(MathF.Abs(MathF.Sin(angle / 2)), 1.6f);

    public static float Radians(float degrees) => degrees * MathF.PI / 180;

    /// <summary>Between b and c on the smooth line through all four.</summary>
    public static float Through(float a, float b, float c, float d, float t)
        => b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>The same where the four do not lie equally far apart.</summary>
    public static float Along(float atA, float atB, float atC, float atD, float a, float b, float c, float d, float t)
    {
        var step = atC - atB;
        var (leaving, coming) = (atA == atB ? c - b : (c - a) / (atC - atA) * step, atC == atD ? c - b : (d - b) / (atD - atB) * step);
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * b + (t3 - 2 * t2 + t) * leaving + (3 * t2 - 2 * t3) * c + (t3 - t2) * coming;
    }

    public static Vector3 Through(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
        => new(Through(a.X, b.X, c.X, d.X, t), Through(a.Y, b.Y, c.Y, d.Y, t), Through(a.Z, b.Z, c.Z, d.Z, t));

    public static Vector3 Unit(Vector3 value, Vector3 otherwise) => value.Length() < 1e-9f ? otherwise : Vector3.Normalize(value);
}

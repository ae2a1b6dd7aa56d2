namespace Baker.Models;

/// <summary>Curves and interpolation for building shapes.</summary>
static class Curve
{
    /// <summary>
    /// Returns 0 if <paramref name="value"/> is at <paramref name="from"/> or before it, 1 if it is at <paramref name="to"/> or beyond it, and a smooth
    /// transition between them. <paramref name="from"/> can be the larger one.
    /// </summary>
    public static float Step(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Returns the height of the folds in hanging cloth: 1 on their broad ridges, -1 in the narrow valleys.</summary>
    /// <param name="angle">Position around the cloth in radians, multiplied by the number of folds.</param>
    public static float FoldHeight(float angle) => 1 - 2 * MathF.Pow(MathF.Abs(MathF.Sin(angle / 2)), 1.6f);

    public static float Radians(float degrees) => degrees * MathF.PI / 180;

    /// <summary>Returns a value between <paramref name="b"/> and <paramref name="c"/>, on a smooth curve through all four values.</summary>
    /// <param name="t">Position between b (0) and c (1).</param>
    public static float Through(float a, float b, float c, float d, float t)
        => b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    /// <summary>
    /// Returns a value between <paramref name="b"/> and <paramref name="c"/>, on a smooth curve through four values. The parameters whose names begin with "at"
    /// are the positions of these values; their distances can differ.
    /// </summary>
    /// <param name="t">Position between b (0) and c (1).</param>
    public static float InterpolateUneven(float atA, float atB, float atC, float atD, float a, float b, float c, float d, float t)
    {
        var step = atC - atB;
        var (leaving, arriving) = (atA == atB ? c - b : (c - a) / (atC - atA) * step, atC == atD ? c - b : (d - b) / (atD - atB) * step);
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * b + (t3 - 2 * t2 + t) * leaving + (3 * t2 - 2 * t3) * c + (t3 - t2) * arriving;
    }

    public static Vector3 Through(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
        => new(Through(a.X, b.X, c.X, d.X, t), Through(a.Y, b.Y, c.Y, d.Y, t), Through(a.Z, b.Z, c.Z, d.Z, t));

    /// <summary>Returns a vector with the same direction and a length of 1. Returns <paramref name="otherwise"/> if the vector is zero.</summary>
    public static Vector3 NormalizeOr(Vector3 value, Vector3 otherwise) => value.Length() < 1e-9f ? otherwise : Vector3.Normalize(value);
}

namespace Baker.Models;

/// <summary>A cross-section of a tube: an ellipse around a center. Above a squareness of 2, it becomes more and more rectangular.</summary>
/// <param name="Width">Distance from the center to the edge, at the side.</param>
/// <param name="Depth">Distance from the center to the edge, at the front.</param>
readonly record struct Ring(Vector3 Center, float Width, float Depth, float Squareness = 2)
{
    public Ring(float x, float y, float z, float width, float depth, float squareness = 2)
        : this(new Vector3(x, y, z), width, depth, squareness) { }

    public Ring Wider(float by) => this with { Width = Width + by, Depth = Depth + by };

    /// <summary>Returns the point on the edge at an angle (radians). It is relative to the center, as fractions of width and depth.</summary>
    public Vector2 At(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        if (Squareness == 2) return new Vector2(sin, cos);
        var reach = MathF.Pow(MathF.Pow(MathF.Abs(sin), Squareness) + MathF.Pow(MathF.Abs(cos), Squareness), -1 / Squareness);
        return new Vector2(sin, cos) * reach;
    }

    /// <summary>
    /// Returns a cross-section at a fraction (0 to 1) of the way from the first ring to the last one. It is interpolated between the two nearest rings.
    /// </summary>
    public static Ring Interpolate(Ring[] rings, float fraction)
    {
        var position = fraction * (rings.Length - 1);
        var (a, b) = (rings[(int)position], rings[Math.Min((int)position + 1, rings.Length - 1)]);
        return new Ring(Vector3.Lerp(a.Center, b.Center, position % 1), float.Lerp(a.Width, b.Width, position % 1), float.Lerp(a.Depth, b.Depth, position % 1));
    }

    /// <summary>Adds interpolated rings between the given ones, so that the tube through them has smooth curves.</summary>
    /// <param name="steps">Number of returned rings from each given ring to the next.</param>
    public static Ring[] Smooth(ReadOnlySpan<Ring> rings, int steps)
    {
        if (steps < 2) return rings.ToArray();
        var smooth = new List<Ring>();
        for (var i = 0; i < rings.Length - 1; i++)
        {
            Ring a = rings[Math.Max(i - 1, 0)], b = rings[i], c = rings[i + 1], d = rings[Math.Min(i + 2, rings.Length - 1)];
            for (var step = 0; step < steps; step++)
            {
                var t = step / (float)steps;
                smooth.Add(new Ring(
                    Curve.Through(a.Center, b.Center, c.Center, d.Center, t),
                    MathF.Max(0, Curve.Through(a.Width, b.Width, c.Width, d.Width, t)),
                    MathF.Max(0, Curve.Through(a.Depth, b.Depth, c.Depth, d.Depth, t)),
                    float.Lerp(b.Squareness, c.Squareness, t)));
            }
        }
        smooth.Add(rings[^1]);
        return [.. smooth];
    }
}

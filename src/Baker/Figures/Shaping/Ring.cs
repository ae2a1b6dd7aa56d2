namespace Baker.Figures;

/// <summary>A station of a loft or a shell: an ellipse that grows squarer from 2 upward.</summary>
readonly record struct Ring(Vector3 Center, float Width, float Depth, float Squareness = 2)
{
    public Ring(float x, float y, float z, float width, float depth, float squareness = 2)
        : this(new Vector3(x, y, z), width, depth, squareness) { }

    public Ring Wider(float by) => this with { Width = Width + by, Depth = Depth + by };

    /// <summary>The point in a direction, as shares of width and depth.</summary>
    public Vector2 At(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        if (Squareness == 2) return new Vector2(sin, cos);
        var reach = MathF.Pow(MathF.Pow(MathF.Abs(sin), Squareness) + MathF.Pow(MathF.Abs(cos), Squareness), -1 / Squareness);
        return new Vector2(sin, cos) * reach;
    }

    /// <summary>Between the rings of a row, by the share of the way from the first to the last.</summary>
    public static Ring Along(Ring[] rings, float share)
    {
        var place = share * (rings.Length - 1);
        var (a, b) = (rings[(int)place], rings[Math.Min((int)place + 1, rings.Length - 1)]);
        return new Ring(Vector3.Lerp(a.Center, b.Center, place % 1), float.Lerp(a.Width, b.Width, place % 1), float.Lerp(a.Depth, b.Depth, place % 1));
    }

    /// <summary>A smooth row of rings through the given ones, with so many steps from each to the next.</summary>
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

namespace Baker.Figures;

/// <summary>How the next surface is painted.</summary>
readonly record struct Brush(Vector3 Color, Matter Matter = Matter.Cloth)
{
    /// <summary>The colour at the far end of the surface; the same where none is given.</summary>
    public Vector3? End { get; init; }

    /// <summary>Width of the ink line around it: 1 is that of large shapes, 0 has none.</summary>
    public float Line { get; init; } = 1;

    /// <summary>How soft it is, 0 to 1: what stands round an arena sways in the wind, what a figure wears shines like silk.</summary>
    public float Soft { get; init; }

    /// <summary>What is drawn on it, and how many strips of that lie round it.</summary>
    public Strokes Strokes { get; init; }
    public float Spread { get; init; } = 1;

    /// <summary>How far down those strips it begins.</summary>
    public float Begin { get; init; } = 0.02f;

    /// <summary>Where those strips lie along something long instead of round it: how many of them.</summary>
    public float Along { get; init; }

    public Vector3 At(float share) => End is { } end ? Vector3.Lerp(Color, end, share) : Color;

    /// <summary>The colour in a fold, which little light reaches. White cloth has pale blue shades, not brown ones, and skin has warm ones.</summary>
    public Vector3 At(float share, float light)
    {
        var color = At(share);
        if (Matter == Matter.Skin) return color * new Vector3(MathF.Sqrt(light), light, light);
        light = float.Lerp(light, 1, 0.5f * MathF.Min(color.X, MathF.Min(color.Y, color.Z)));
        return color * new Vector3(light, light, MathF.Sqrt(light));
    }
}

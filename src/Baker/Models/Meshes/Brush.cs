namespace Baker.Models;

/// <summary>Color, material and pattern of the next surfaces in a <see cref="MeshBuilder"/>.</summary>
readonly record struct Brush(Vector3 Color, Matter Matter = Matter.Cloth)
{
    /// <summary>Color at the far end of the surface, such as the tip of a lock of hair; null to use <see cref="Color"/>.</summary>
    public Vector3? EndColor { get; init; }

    /// <summary>Width of the outline, as a factor: 1 for large shapes, 0 for no outline.</summary>
    public float OutlineWidth { get; init; } = 1;

    /// <summary>How much a piece of scenery sways in the wind, or how much clothes shine like silk, from 0 to 1.</summary>
    public float Softness { get; init; }

    /// <summary>Pattern on the surface.</summary>
    public Strokes Strokes { get; init; }

    /// <summary>How many times the pattern repeats around the surface.</summary>
    public float Spread { get; init; } = 1;

    /// <summary>
    /// Point at which the pattern begins, as a fraction (0 to 1) of the height of its picture. A higher value cuts off the upper end of the picture.
    /// </summary>
    public float PatternStart { get; init; } = 0.02f;

    /// <summary>If above 0, the pattern runs along the surface instead of around it, and repeats this many times.</summary>
    public float RepeatsAlong { get; init; }

    public Vector3 ColorAt(float fraction) => EndColor is { } end ? Vector3.Lerp(Color, end, fraction) : Color;

    /// <summary>
    /// Returns the color at a point that little light reaches, such as the bottom of a fold. In the shadow, white cloth turns pale blue instead of brown, and
    /// skin stays warm.
    /// </summary>
    /// <param name="fraction">Distance from the start of the surface, as a fraction of its length.</param>
    /// <param name="light">Light at the point, from 0 to 1.</param>
    public Vector3 ColorAt(float fraction, float light)
    {
        var color = ColorAt(fraction);
        if (Matter == Matter.Skin) return color * new Vector3(MathF.Sqrt(light), light, light);
        light = float.Lerp(light, 1, 0.5f * MathF.Min(color.X, MathF.Min(color.Y, color.Z)));
        return color * new Vector3(light, light, MathF.Sqrt(light));
    }
}

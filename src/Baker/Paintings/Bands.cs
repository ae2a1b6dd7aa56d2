using Baker.Models;

namespace Baker.Paintings;

/// <summary>
/// Several ovals, each inside of the previous one, with uneven edges and a line around each. They look like the edge of drying water or melting snow.
/// </summary>
sealed class Bands : PaintingLayer
{
    /// <summary>Half the size of the outermost oval along x and z, in meters.</summary>
    public float[] From { get; set; } = [6, 5];

    /// <summary>Half the size of the innermost oval along x and z, in meters.</summary>
    public float[] Until { get; set; } = [3, 2];

    /// <summary>Number of ovals.</summary>
    public int Count { get; set; } = 3;

    /// <summary>Color of the innermost oval; null to use <see cref="PaintingLayer.Color"/>.</summary>
    public Vector3? To { get; set; }

    /// <summary>Color of the line around each oval.</summary>
    public Vector3 Line { get; set; } = new(0.9f);

    /// <summary>Width of the line around each oval, in meters.</summary>
    public float Width { get; set; } = 0.06f;

    /// <summary>How far the edge of an oval moves in and out, in meters.</summary>
    public float Strays { get; set; } = 0.6f;

    public override void Paint(Painting painting) => painting.ForEachPixel((i, position) =>
    {
        var fraction = OpacityAt(position) * Opacity;
        for (var band = 0; band < Count; band++)
        {
            var inward = band / MathF.Max(1, Count - 1);
            var halfSize = Vector2.Lerp(new(From[0], From[^1]), new(Until[0], Until[^1]), inward);
            var within = (1 - (position / halfSize).Length()) * MathF.Min(halfSize.X, halfSize.Y) + (Noise.HillsAt(position * 0.42f + new Vector2(band * 0.3f), Seed, 2) - 0.5f) * 4 * Strays;
            if (within < -Width) continue;
            var color = Vector3.Lerp(Line, Vector3.Lerp(Color, To ?? Color, inward), Curve.Step(-0.01f, 0.01f, within));
            painting.Colors[i] = Vector3.Lerp(painting.Colors[i], color, fraction * Curve.Step(-Width, 0.02f - Width, within));
            if (band == Count - 1) painting.Wet[i] *= 1 - fraction * Curve.Step(-0.01f, 0.01f, within);
        }
    });
}

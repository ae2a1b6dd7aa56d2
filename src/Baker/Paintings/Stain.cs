using Baker.Models;

namespace Baker.Paintings;

/// <summary>Irregular patches, such as moss, dust, snow or worn ground.</summary>
sealed class Stain : PaintingLayer
{
    /// <summary>Size of the patches, in meters.</summary>
    public float Across { get; set; } = 1;

    /// <summary>Fraction of the ground that is covered, from 0 to 1.</summary>
    public float Share { get; set; } = 0.5f;

    /// <summary>Softness of the edges: 0 is sharp, 0.1 is usual.</summary>
    public float Soft { get; set; } = 0.1f;

    /// <summary>True for patches only in and beside the joints between stones.</summary>
    public bool Joints { get; set; }

    public override void Paint(Painting painting) => painting.ForEachPixel((i, position) =>
    {
        var hill = Noise.HillsAt(position / Across, Seed * 7 + 3) + (Joints ? painting.Joints[i] * 0.5f - 0.5f : 0);
        // Most random values are near 0.5. So only a threshold near 0.5 covers the wanted fraction of the ground.
        var threshold = 0.5f + (0.5f - Share) * 0.6f;
        var coverage = Curve.Step(threshold - Soft, threshold + Soft, hill) * Opacity * OpacityAt(position);
        painting.Colors[i] = Vector3.Lerp(painting.Colors[i], Color, coverage);
        painting.Wet[i] *= 1 - coverage;
    });
}

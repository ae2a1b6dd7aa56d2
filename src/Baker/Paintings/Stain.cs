using Baker.Models;

namespace Baker.Paintings;

/// <summary>Irregular patches, such as moss, dust, snow or worn ground.</summary>
sealed class Stain : Coat
{
    /// <summary>Size of the patches, in meters.</summary>
    public float Across { get; set; } = 1;

    /// <summary>Fraction of the ground that is covered, from 0 to 1.</summary>
    public float Share { get; set; } = 0.5f;

    /// <summary>Softness of the edges: 0 is sharp.</summary>
    public float Soft { get; set; } = 0.1f;

    /// <summary>True for patches only in and beside joints.</summary>
    public bool Joints { get; set; }

    public override void Paint(Sheet sheet) => sheet.Each((i, place) =>
    {
        var hill = Noise.Hills(place / Across, Seed * 7 + 3) + (Joints ? sheet.Joints[i] * 0.5f - 0.5f : 0);
        // Most values of the noise are near 0.5, so the threshold has to stay closer to 0.5 than the fraction.
        var least = 0.5f + (0.5f - Share) * 0.6f;
        var thick = Curve.Step(least - Soft, least + Soft, hill) * Opacity * Reach(place);
        sheet.Colors[i] = Vector3.Lerp(sheet.Colors[i], Color, thick);
        sheet.Wet[i] *= 1 - thick;
    });
}

using Baker.Figures;

namespace Baker.Paintings;

/// <summary>Patches with soft or crisp edges: moss, dust, snow, what was worn by many feet.</summary>
sealed class Stain : Coat
{
    /// <summary>How large the patches are.</summary>
    public float Across { get; set; } = 1;

    /// <summary>How much of the ground they take, and how soft their edges are.</summary>
    public float Share { get; set; } = 0.5f;
    public float Soft { get; set; } = 0.1f;

    /// <summary>Lies only in joints and beside them.</summary>
    public bool Joints { get; set; }

    public override void Paint(Sheet sheet) => sheet.Each((i, place) =>
    {
        var hill = Noise.Hills(place / Across, Seed * 7 + 3) + (Joints ? sheet.Joints[i] * 0.5f - 0.5f : 0);
        // Hills are mostly of middling height.
        var least = 0.5f + (0.5f - Share) * 0.6f;
        var thick = Curve.Step(least - Soft, least + Soft, hill) * Opacity * Reach(place);
        sheet.Colors[i] = Vector3.Lerp(sheet.Colors[i], Color, thick);
        sheet.Wet[i] *= 1 - thick;
    });
}

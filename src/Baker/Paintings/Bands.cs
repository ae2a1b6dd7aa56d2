using Baker.Figures;

namespace Baker.Paintings;

/// <summary>Ovals within each other whose edges stray, each with a line round it: what water leaves as it draws back, or snow as it melts.</summary>
sealed class Bands : Coat
{
    /// <summary>Half the width and the depth of the outermost and of the innermost one.</summary>
    public float[] From { get; set; } = [6, 5];
    public float[] Until { get; set; } = [3, 2];

    public int Count { get; set; } = 3;

    /// <summary>The colour of the innermost one.</summary>
    public Vector3? To { get; set; }

    public Vector3 Line { get; set; } = new(0.9f);
    public float Width { get; set; } = 0.06f;

    /// <summary>How far an edge strays to both sides.</summary>
    public float Strays { get; set; } = 0.6f;

    public override void Paint(Sheet sheet) => sheet.Each((i, place) =>
    {
        var share = Reach(place) * Opacity;
        for (var band = 0; band < Count; band++)
        {
            var inward = band / MathF.Max(1, Count - 1);
            var half = Vector2.Lerp(new(From[0], From[^1]), new(Until[0], Until[^1]), inward);
            var within = (1 - (place / half).Length()) * MathF.Min(half.X, half.Y) + (Noise.Hills(place * 0.42f + new Vector2(band * 0.3f), Seed, 2) - 0.5f) * 4 * Strays;
            if (within < -Width) continue;
            var color = Vector3.Lerp(Line, Vector3.Lerp(Color, To ?? Color, inward), Curve.Step(-0.01f, 0.01f, within));
            sheet.Colors[i] = Vector3.Lerp(sheet.Colors[i], color, share * Curve.Step(-Width, 0.02f - Width, within));
            if (band == Count - 1) sheet.Wet[i] *= 1 - share * Curve.Step(-0.01f, 0.01f, within);
        }
    });
}

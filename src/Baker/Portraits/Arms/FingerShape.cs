namespace Baker.Portraits;

/// <summary>A finger or thumb, drawn along a line from its root to its tip.</summary>
sealed class FingerShape(Curve line, double width)
{
    /// <summary>A finger is drawn bent if its length is less than this multiple of its width.</summary>
    const double BentLength = 3;

    public bool IsThumb { get; init; }

    bool IsBent => line.Length < BentLength * width;

    /// <summary>
    /// Outline of the finger. It becomes narrower toward the tip and is slightly wider at the joints. A bent finger has the same width everywhere; a thumb is
    /// wide at its root.
    /// </summary>
    public Curve Shape => new(Side(1).Concat(Side(-1).Reverse()));

    // Place most points of the outline near the ends of the finger, because they are round.
    IEnumerable<V> Side(int side) => Enumerable.Range(0, 41).Select(i => (1 - Math.Cos(i * Math.PI / 40)) / 2).Select(t => line.At(t) + line.Normal(t) * (side * HalfWidth(t)));

    double HalfWidth(double t)
    {
        var (narrower, root, tip) = IsBent ? (0.06, 0.34, 0.42) : (0.3, 0.6, 0.8);
        var broad = IsThumb ? 1 + 0.5 * Math.Pow(1 - t, 3) : 1 + 0.05 * Math.Cos((t - 0.5) * 4 * Math.PI);
        return 0.5 * width * broad * (1 - narrower * t) * Round(t, root) * Round(1 - t, tip);
    }

    double Round(double distance, double end)
    {
        var past = Math.Max(0, 1 - distance * line.Length / (end * width));
        return Math.Sqrt(1 - past * past);
    }

    public void Draw(SvgPainter svg, MaterialColors material, bool isGloved, bool isBack)
    {
        var shape = Shape;
        svg.Fill(shape, material.Base);
        var edge = line.Beside(_ => HalfWidth(0.5) * (SvgPainter.Darkness(line.Normal(0.5)) > 0 ? 1 : -1));
        svg.Clipped(shape, () =>
        {
            // On skin, draw a red line between light and shadow.
            svg.Brush(edge, width * 0.72, material.ShadowEdge, 0.7, end: 0.8, opacity: 0.5);
            svg.Brush(edge, width * 0.56, material.Shade, 0.7, end: 0.8, opacity: 0.8);
            // The fingers of a fist bend away from the viewer, so they get darker from the knuckles on.
            if (isBack && IsBent && !IsThumb) svg.Fill(shape, svg.LinearGradient(line.At(0.1), line.At(1), (0, material.ShadowEdge, 0),
                (0.14, material.ShadowEdge, 0.6), (0.3, material.Shade, 0.25), (0.55, material.Shade, 0.4), (1, material.Shade, 1)));
            if (isGloved) svg.EdgeLight(shape, new(-0.72, -0.7), 5, material.Light, 0.7);
            // Draw the fingernail if it is visible. On the back of the hand, the nails of straight fingers are visible. On the inside, those of bent fingers
            // and of the thumb are visible.
            else if (isBack != IsBent || !isBack && IsThumb) svg.Brush(line.Part(0.84, 0.94, 8), width * 0.36, "#fff4ee", 0.5, 0.6, 0.6, 0.5);
        });
        svg.Brush(shape.Part(IsThumb ? 0.24 : 0.16, 0.84), 2.6, material.Outline, 0.5);
    }
}

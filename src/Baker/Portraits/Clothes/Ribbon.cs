namespace Baker.Portraits;

/// <summary>A ribbon in the wind with a golden end. It twists, so that its front and its back are visible in turn.</summary>
sealed class Ribbon : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "paper";
    public double Width { get; set; } = 28;

    /// <summary>How many times the ribbon twists.</summary>
    public int Turns { get; set; } = 1;

    /// <summary>Length of the golden end, as a fraction (0 to 1) of the ribbon.</summary>
    public double Tip { get; set; } = 0.07;

    /// <summary>True if both ends are pointed, as on a long veil.</summary>
    public bool Tapered { get; set; }

    /// <summary>Width of the golden lines along both edges, in drawing units; 0 for none.</summary>
    public double Border { get; set; }

    /// <summary>Transparency of the ribbon, from 0 (opaque) to 1.</summary>
    public double Sheer { get; set; }

    public override void Draw(Sheet sheet)
    {
        if (Sheer > 0) sheet.Svg.Transparent(Sheer, () => DrawOpaque(sheet));
        else DrawOpaque(sheet);
    }

    void DrawOpaque(Sheet sheet)
    {
        var (svg, front) = (sheet.Svg, sheet.Color(Color));
        var back = new MaterialColors(front.Shade, front.Shade, "");
        // Draw the parts that show the darker back first, because the other parts are in front of them.
        foreach (var i in Enumerable.Range(0, Turns + 1).OrderBy(static i => i % 2 == 0))
        {
            var part = Along.Part((i - (i == 0 ? 0 : 0.05)) / (Turns + 1), (i + (i == Turns ? 1 : 1.05)) / (Turns + 1), 120);
            double Wide(double t) => Width * UntwistedWidth((i + t) / (Turns + 1)) * (0.3 + 0.7 * Math.Sin(Math.PI / 2 * Math.Min(1, 2.4 * Math.Min(i == 0 ? 1 : t, i == Turns ? 1 : 1 - t))));
            var cloth = i % 2 == 0 ? front : back;
            var hasTip = Tip > 0 && i == Turns;
            if (hasTip) DrawFringe(svg, part, Wide(1));
            svg.Shape(SvgPainter.StripShape(part, Wide), cloth, Width * 0.2, outlineWidth: 4, lightWidth: 2, above: () =>
            {
                svg.Fold(part.Beside(t => Wide(t) * 0.12).Part(0, 0.85), Width * 0.3, cloth, 0.7);
                svg.Fold(part.Beside(t => -Wide(t) * 0.26).Part(1, 0.4), Width * 0.18, cloth, 0.6);
                if (Border > 0)
                    foreach (var side in new[] { -0.5, 0.5 }) svg.Brush(part.Beside(t => side * (Wide(t) - 3 * Border)), Border, SvgPainter.Gold, 0.5, 0.3, 0.3);
                if (hasTip)
                    foreach (var (from, to) in new[] { (1.0, 0.45), (0.3, 0.16) }) svg.Fill(SvgPainter.StripShape(part.Part(1 - from * Tip * (Turns + 1), 1 - to * Tip * (Turns + 1)),
                        _ => Width * 3), SvgPainter.Gold);
            });
        }
    }

    /// <summary>Draws threads that hang from the end of the ribbon.</summary>
    static void DrawFringe(SvgPainter svg, Curve part, double wide)
    {
        var (end, across) = (part.At(1), part.Normal(1) * wide);
        var forward = across.TurnedLeft.Unit * -Math.Min(wide, 56);
        for (var i = 0; i < 9; i++)
        {
            var root = end + across * (i / 8.0 - 0.5) * 0.92;
            svg.Brush(Curve.Through(root - forward * 0.1, root + forward * 0.3 + new V(0, 2), root + forward * (0.5 + 0.05 * (i * 5 % 3)) + new V(0, 7)),
                wide * 0.13, i % 3 == 1 ? MaterialColors.Gold.Shade : SvgPainter.Gold, 0.6, 0.6, 0.3);
        }
    }

    /// <summary>Returns the width at a position on the ribbon before it is twisted, as a multiple of <see cref="Width"/>.</summary>
    /// <param name="t">0 is the start, 1 the end.</param>
    double UntwistedWidth(double t) => Tapered ? Math.Pow(Math.Sin(Math.PI * Math.Clamp(t, 0, 1)), 0.6) : 0.7 + 0.5 * t;
}

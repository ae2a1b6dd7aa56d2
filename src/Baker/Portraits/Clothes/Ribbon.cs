namespace Baker.Portraits;

/// <summary>A band that flutters and turns over on its way, with an end in gold.</summary>
sealed class Ribbon : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "paper";
    public double Width { get; set; } = 28;

    /// <summary>How often it turns over.</summary>
    public int Turns { get; set; } = 1;

    /// <summary>How much of its length is gold.</summary>
    public double Tip { get; set; } = 0.07;

    /// <summary>Whether both ends run out in a point, as of a long veil.</summary>
    public bool Tapered { get; set; }

    /// <summary>How wide the gold along its edges is.</summary>
    public double Border { get; set; }

    /// <summary>How much of the light thin silk lets through; 0 is dense cloth.</summary>
    public double Sheer { get; set; }

    public override void Draw(Sheet sheet)
    {
        if (Sheer > 0) sheet.Ink.Veil(Sheer, () => DrawDense(sheet));
        else DrawDense(sheet);
    }

    void DrawDense(Sheet sheet)
    {
        var (ink, front) = (sheet.Ink, sheet.Color(Color));
        var back = new Lacquer(front.Shade, front.Shade, "");
        // Its back is darker, and lies behind.
        foreach (var i in Enumerable.Range(0, Turns + 1).OrderBy(static i => i % 2 == 0))
        {
            var part = Along.Part((i - (i == 0 ? 0 : 0.05)) / (Turns + 1), (i + (i == Turns ? 1 : 1.05)) / (Turns + 1), 120);
            double Wide(double t) => Width * Whole((i + t) / (Turns + 1)) * (0.3 + 0.7 * Math.Sin(Math.PI / 2 * Math.Min(1, 2.4 * Math.Min(i == 0 ? 1 : t, i == Turns ? 1 : 1 - t))));
            var cloth = i % 2 == 0 ? front : back;
            var hasTip = Tip > 0 && i == Turns;
            if (hasTip) DrawFringe(ink, part, Wide(1));
            ink.Piece(Ink.Stroke(part, Wide), cloth, Width * 0.2, line: 4, edge: 2, over: () =>
            {
                ink.Pleat(part.Beside(t => Wide(t) * 0.12).Part(0, 0.85), Width * 0.3, cloth, 0.7);
                ink.Pleat(part.Beside(t => -Wide(t) * 0.26).Part(1, 0.4), Width * 0.18, cloth, 0.6);
                if (Border > 0)
                    foreach (var side in new[] { -0.5, 0.5 }) ink.Brush(part.Beside(t => side * (Wide(t) - 3 * Border)), Border, Ink.Gold, 0.5, 0.3, 0.3);
                if (hasTip)
                    foreach (var (from, to) in new[] { (1.0, 0.45), (0.3, 0.16) }) ink.Fill(Ink.Stroke(part.Part(1 - from * Tip * (Turns + 1), 1 - to * Tip * (Turns + 1)), _ => Width * 3), Ink.Gold);
            });
        }
    }

    /// <summary>Threads that hang from its end.</summary>
    static void DrawFringe(Ink ink, Curve part, double wide)
    {
        var (end, across) = (part.At(1), part.Normal(1) * wide);
        var ahead = across.Left.Unit * -Math.Min(wide, 56);
        for (var i = 0; i < 9; i++)
        {
            var root = end + across * (i / 8.0 - 0.5) * 0.92;
            ink.Brush(Curve.Through(root - ahead * 0.1, root + ahead * 0.3 + new V(0, 2), root + ahead * (0.5 + 0.05 * (i * 5 % 3)) + new V(0, 7)),
                wide * 0.13, i % 3 == 1 ? Lacquer.Gold.Shade : Ink.Gold, 0.6, 0.6, 0.3);
        }
    }

    /// <summary>How wide it is so far along, wherever it turns over.</summary>
    double Whole(double t) => Tapered ? Math.Pow(Math.Sin(Math.PI * Math.Clamp(t, 0, 1)), 0.6) : 0.7 + 0.5 * t;
}

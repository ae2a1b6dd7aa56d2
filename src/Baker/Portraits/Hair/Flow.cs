namespace Baker.Portraits;

/// <summary>Long hair: locks that flow between two edges and end apart, like a brush that runs dry.</summary>
sealed class Flow : Hair
{
    /// <summary>The two edges, from the root to the tip.</summary>
    public required Curve First { get; set; }
    public required Curve Last { get; set; }
    public int Locks { get; set; } = 8;
    public double Width { get; set; } = 110;

    /// <summary>How much of the whole length the shortest lock has.</summary>
    public double Shortest { get; set; } = 0.8;

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, dice) = (sheet.Ink, sheet.Color(Color), new Random(Seed));
        for (var i = 0; i < Locks; i++)
        {
            var (wide, wave) = (Width * (0.8 + 0.5 * dice.NextDouble()), dice.NextDouble());
            var line = Curve.Between(First, Last, (i + 0.5) / Locks).Part(0, Shortest + (1 - Shortest) * dice.NextDouble()).Beside(t => 0.3 * Width * t * Math.Sin(2 * Math.PI * (1.4 * t + wave)));
            // Where the brush runs dry, single hairs go on.
            foreach (var side in new[] { -0.4, 0.3 })
                ink.Brush(line.Beside(t => wide * side * (1.1 - 0.6 * t)).Part(0.7, 0.98 + 0.1 * dice.NextDouble()), 0.13 * Width, hair.Color, 0.3);
            DrawTress(ink, Ink.Swell(line, wide, 0.38, 0.35), line, wide, hair, dice, (0.2, 0.75), (0.62, 0.4));
        }
    }
}

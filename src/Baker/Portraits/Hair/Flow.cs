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
        var (ink, hair, dice, fine) = (sheet.Ink, sheet.Color(Color), new Random(Seed), Width / 38);
        var all = Enumerable.Range(0, Locks).Select(i => (Line: Curve.Between(First, Last, (i + 0.5) / Locks).Part(0, Shortest + (1 - Shortest) * dice.NextDouble()), Wide: Width * (0.8 + dice.NextDouble() * 0.5))).ToArray();
        foreach (var (line, wide) in all) ink.Brush(line, wide + 7 * fine, full: 0.38, start: 0.35);
        // Where the brush runs dry, single hairs go on.
        foreach (var (line, wide) in all)
            for (var i = -2; i <= 2; i++)
            {
                var beside = wide * 0.22 * i;
                ink.Brush(line.Beside(t => beside * (1.1 - 0.5 * t)).Part(0.72, 0.98 + 0.09 * dice.NextDouble()), 4.5 * fine, hair.Color, 0.3);
            }
        foreach (var (line, wide) in all) ink.Brush(line, wide, hair.Color, 0.38, 0.35);
        for (var i = 0; i < Locks; i++)
        {
            var (line, wide) = all[i];
            if (i % 2 == 0) ink.Brush(line.Beside(_ => wide * 0.12).Part(0.04, 0.96), wide * 0.5, hair.Shade, 0.45);
            ink.Brush(line.Beside(t => wide * 0.3 * Math.Sin(t * 3)).Part(0.1 + dice.NextDouble() * 0.1, 0.5 + dice.NextDouble() * 0.4), 3.2 * fine, hair.Light, 0.3, opacity: 0.9);
            ink.Brush(line.Beside(t => -wide * 0.34 * Math.Sin(t * 3)).Part(0.06, 0.7 + dice.NextDouble() * 0.25), 3.4 * fine, opacity: 0.75);
        }
    }
}

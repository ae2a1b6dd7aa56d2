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
        foreach (var (line, wide) in all) ink.Brush(line, wide + 3 * fine, Dark(hair), 0.38, 0.35);
        // Where the brush runs dry, single hairs go on.
        foreach (var (line, wide) in all)
            foreach (var side in new[] { -0.4, 0.3 })
                ink.Brush(line.Beside(t => wide * side * (1.1 - 0.6 * t)).Part(0.7, 0.98 + 0.1 * dice.NextDouble()), 5 * fine, hair.Color, 0.3);
        foreach (var (line, wide) in all) ink.Brush(line, wide, hair.Color, 0.38, 0.35);
        ink.Inside(ink.Clip(all.Select(static one => Ink.Swell(one.Line, one.Wide, 0.38, 0.35))), () =>
        {
            // The outer locks reach beyond the edges that lead them.
            var beyond = 0.42 * Width / (First.At(0.3) - Last.At(0.3)).Length;
            Comb(ink, Curve.Between(First, Last, -beyond), Curve.Between(First, Last, 1 + beyond), (0.22, 0.05), Locks, hair, dice);
            foreach (var (line, wide) in all) Part(ink, line.Beside(t => wide * 0.4 * (1 - 0.7 * t)).Part(0.4 + 0.3 * dice.NextDouble(), 0.97), 2.2 * fine, hair);
        });
    }
}

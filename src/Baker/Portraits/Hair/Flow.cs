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
            Comb(ink, Curve.Between(First, Last, -beyond), Curve.Between(First, Last, 1 + beyond), (0.22, 0.06), Locks / 2 + 1, hair, dice);
            // Down one side the light goes on in a calm stream.
            var across = (First.At(0.4) - Last.At(0.4)).Length;
            ink.Strokes([Stream(0.3, 0.1, 0.8, 0.2), Stream(0.42, 0.2, 0.66, 0.09), Stream(0.17, 0.16, 0.56, 0.05)], Lacquer.Mix(hair.Shade, hair.Light, 0.45), 0.7);
            foreach (var (line, wide) in all) Part(ink, line.Beside(t => wide * 0.4 * (1 - 0.7 * t)).Part(0.1 + 0.4 * dice.NextDouble(), 0.97), 2.6 * fine, hair);
            Wash(ink, Ink.Stroke(Curve.Between(First, Last, 0.5), _ => 3 * Width + (First.At(0.5) - Last.At(0.5)).Length), hair, First.At(0), Curve.Between(First, Last, 0.5).At(0.8));

            Curve Stream(double side, double from, double to, double wide) => Ink.Dab(Curve.Between(First, Last, side).Part(from, to), wide * across, dice);
        });
    }
}

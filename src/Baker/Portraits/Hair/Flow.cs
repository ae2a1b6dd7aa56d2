namespace Baker.Portraits;

/// <summary>Long hair that falls between two lines. It consists of locks, with single hairs at their ends.</summary>
sealed class Flow : Hair
{
    /// <summary>One edge of the hair, from the root to the tip.</summary>
    public required Curve First { get; set; }

    /// <summary>The other edge of the hair, from the root to the tip.</summary>
    public required Curve Last { get; set; }
    public int Locks { get; set; } = 8;
    public double Width { get; set; } = 110;

    /// <summary>Length of the shortest lock of hair, as a fraction (0 to 1) of the length of the edges.</summary>
    public double Shortest { get; set; } = 0.8;

    public override void Draw(Sheet sheet)
    {
        var (svg, hair, random) = (sheet.Svg, sheet.Color(Color), new Random(Seed));
        for (var i = 0; i < Locks; i++)
        {
            var (wide, wave) = (Width * (0.8 + 0.5 * random.NextDouble()), random.NextDouble());
            var line = Curve.Between(First, Last, (i + 0.5) / Locks).Part(0, Shortest + (1 - Shortest) * random.NextDouble()).Beside(t => 0.3 * Width * t * Math.Sin(2 * Math.PI * (1.4 * t + wave)));
            // Draw two single hairs beside the lock. They are longer than the lock.
            foreach (var side in new[] { -0.4, 0.3 })
                svg.Brush(line.Beside(t => wide * side * (1.1 - 0.6 * t)).Part(0.7, 0.98 + 0.1 * random.NextDouble()), 0.13 * Width, hair.Base, 0.3);
            DrawLock(svg, SvgPainter.BrushShape(line, wide, 0.38, 0.35), line, wide, hair, random, (0.2, 0.75), (0.62, 0.4));
        }
    }
}

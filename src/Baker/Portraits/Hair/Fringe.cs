namespace Baker.Portraits;

/// <summary>Locks with sharp tips that fall over each other and over her brow. Her eyes and brows shine through them.</summary>
sealed class Fringe : Hair
{
    /// <summary>How far from the roots the light lies on them.</summary>
    const double Shine = 140;

    /// <summary>From root to tip, with "; " between them; later ones lie over earlier ones.</summary>
    public required Curve[] Locks { get; set; }

    /// <summary>How wide the longest one is.</summary>
    public double Width { get; set; } = 76;

    public override Curve Outline => Locks.Select(Blade).Aggregate(static (all, next) => all.Then(next));

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, dice) = (sheet.Ink, sheet.Color(Color), new Random(Seed));
        var all = ink.Clip(Locks.Select(Blade));
        ink.Raw($"<g mask=\"url(#{Face.Sight})\">");
        foreach (var line in Locks)
        {
            var (area, wide) = (Blade(line), WidthOf(line));
            // Finer ones leave it on both sides.
            foreach (var side in new[] { -0.3, 0.34 })
                ink.Fill(Ink.Stroke(line.Beside(t => wide * side * (0.4 + 0.9 * t)).Part(0.35, 0.86 + 0.1 * dice.NextDouble()), t => wide * 0.3 * Math.Sin(Math.PI * (0.3 + 0.7 * t))), Middle(hair));
            ink.Inside(all, () => ink.Soft(1, () => ink.Fill(area.Map(static point => point + new V(8, 8)), Dark(hair), 0.6)));
            ink.Fill(area, ink.Along(line.At(0), line.At(1), (0, hair.Color, 1), (0.45, Middle(hair), 1), (1, hair.Shade, 1)));
            ink.Inside(area, () => DrawStrands(ink, line, wide, hair, dice));
            ink.Outline(area, 3, Dark(hair), 0.16);
        }
        ink.Raw($"</g>");
    }

    void DrawStrands(Ink ink, Curve line, double wide, Lacquer hair, Random dice)
    {
        ink.Soft(1, () => ink.Brush(line.Beside(_ => -wide * 0.42), wide * 0.5, Dark(hair), 0.5, 0.4, opacity: 0.75));
        // One light lies on all of them where her head turns to the moon, and is lost on the other side.
        var at = Math.Min(0.5, Shine / line.Length);
        var lit = Math.Clamp(1.3 - (line.At(at).X - 380) / 330, 0.3, 1);
        ink.Soft(1, () =>
        {
            var (middle, far) = (at + 14 * (dice.NextDouble() - 0.5) / line.Length, (34 + 14 * dice.NextDouble()) / line.Length);
            foreach (var (size, thick, opacity) in new[] { (2, 0.6, 0.5), (1.2, 0.3, 0.8) })
                ink.Streak(line.Beside(_ => wide * 0.06).Part(Math.Max(0, middle - far * size), middle + far * size), wide * thick * lit, Gleam(hair), opacity * lit);
        });
        ink.Brush(line.Beside(t => wide * (0.26 - 0.2 * t)).Part(0.08, 0.9), 3, hair.Light, 0.6, opacity: 0.35);
        ink.Brush(line.Beside(t => wide * (0.05 - 0.05 * t)).Part(0.3, 0.97), 3, Dark(hair), 0.7, opacity: 0.5);
    }

    /// <summary>No two that lie beside each other are as wide.</summary>
    double WidthOf(Curve line) => Width * Math.Clamp(0.45 + line.Length / 900, 0.5, 1) * (0.8 + 0.08 * (Array.IndexOf(Locks, line) * 3 % 5));

    Curve Blade(Curve line) => Ink.Stroke(line, t => WidthOf(line) * (t < 0.4 ? 0.2 + 0.8 * Math.Sin(t / 0.4 * Math.PI / 2) : Math.Pow(Math.Cos((t - 0.4) / 0.6 * Math.PI / 2), 0.85)));
}

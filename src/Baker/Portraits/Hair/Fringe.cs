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
            ink.Inside(all, () => ink.Fill(area.Map(static point => point + new V(7, 6)), Dark(hair), 0.55));
            ink.Fill(area, ink.Along(line.At(0), line.At(1), (0, hair.Color, 1), (0.45, Middle(hair), 1), (1, hair.Shade, 1)));
            ink.Inside(area, () =>
            {
                DrawStrands(ink, line, wide, hair, dice);
                Light(ink, area, hair);
            });
            ink.Outline(area, 3, Dark(hair), 0.16);
        }
        ink.Raw($"</g>");
    }

    /// <summary>A side in the light and one in shadow, and over both a few hairs of the band of light that goes round the head.</summary>
    void DrawStrands(Ink ink, Curve line, double wide, Lacquer hair, Random dice)
    {
        ink.Strokes([Blade(0.34, 0.5, 0, 1.02)], Dark(hair), 0.66);
        ink.Strokes([Blade(-0.24, 0.4, 0.04, 0.95)], Lacquer.Mix(hair.Shade, hair.Light, 0.2), 0.6);
        var at = Math.Min(0.5, Shine / line.Length);
        // It lies on the side of the moon.
        var much = 0.55 + 0.45 * Math.Clamp((560 - line.At(at).X) / 160, -1, 1);
        if (much < 0.2) return;
        var lights = new[] { -0.36, -0.16, 0.04, 0.2 }.Select(side => (Side: side, Far: (18 + 42 * much * dice.NextDouble()) / line.Length)).ToArray();
        ink.Strokes(lights.Select(light => Blade(light.Side, 0.14 + 0.18 * much, at - light.Far, at + light.Far)), Lacquer.Mix(hair.Shade, hair.Light, 0.65), 0.9);
        if (much > 0.9) ink.Strokes([Blade(-0.2, 0.1, at - lights[1].Far * 0.5, at + lights[1].Far * 0.4)], Lacquer.Warm(hair.Light, 0.8), 0.95);

        Curve Blade(double side, double share, double from, double to)
            => Ink.Swell(line.Beside(t => wide * side * (1 - 0.7 * t * t)).Part(Math.Max(0, from), to, 30), wide * share, 0.45);
    }

    /// <summary>No two that lie beside each other are as wide.</summary>
    double WidthOf(Curve line) => Width * Math.Clamp(0.45 + line.Length / 900, 0.5, 1) * (0.8 + 0.08 * (Array.IndexOf(Locks, line) * 3 % 5));

    Curve Blade(Curve line) => Ink.Stroke(line, t => WidthOf(line) * (t < 0.4 ? 0.2 + 0.8 * Math.Sin(t / 0.4 * Math.PI / 2) : Math.Pow(Math.Cos((t - 0.4) / 0.6 * Math.PI / 2), 0.85)));
}

namespace Baker.Portraits;

/// <summary>Full locks with sharp tips that fall over each other and over her brows, which shine through them.</summary>
sealed class Fringe : Hair
{
    /// <summary>How far from the roots the light lies on them.</summary>
    const double Shine = 150;

    /// <summary>From root to tip, with "; " between them; later ones lie over earlier ones.</summary>
    public required Curve[] Locks { get; set; }

    /// <summary>How wide a short one is.</summary>
    public double Width { get; set; } = 108;

    public override Curve Outline => Locks.Select(Blade).Concat(Webs()).Aggregate(static (all, next) => all.Then(next));

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, dice) = (sheet.Ink, sheet.Color(Color), new Random(Seed));
        var all = ink.Clip(Locks.Select(Blade).Concat(Webs()));
        ink.Raw($"<g mask=\"url(#{Face.Sight})\">");
        foreach (var web in Webs()) ink.Fill(web, Dark(hair));
        foreach (var line in Locks)
        {
            var (area, wide) = (Blade(line), WidthOf(line));
            DrawLoose(ink, line, wide, hair, dice);
            ink.Inside(all, () => ink.Soft(3, () => ink.Fill(area.Map(static point => point + new V(8, 10)), Dark(hair), 0.75)));
            ink.Fill(area, ink.Along(line.At(0), line.At(1), (0, hair.Color, 1), (0.4, Middle(hair), 1), (1, hair.Shade, 1)));
            ink.Inside(area, () =>
            {
                ink.Soft(3, () => ink.Brush(line.Beside(_ => -wide * 0.44), wide * 0.5, Dark(hair), 0.5, 0.4, opacity: 0.8));
                ink.Brush(line.Beside(t => wide * (0.05 - 0.05 * t)).Part(0.3, 0.97), 3, Dark(hair), 0.7, opacity: 0.5);
                ink.Brush(line.Beside(t => -wide * (0.2 - 0.16 * t)).Part(0.16, 0.9), 2.4, Dark(hair), 0.7, opacity: 0.4);
                DrawShine(ink, line, wide, hair, dice);
                ink.Brush(line.Beside(t => wide * (0.3 - 0.24 * t)).Part(0.08, 0.92), 3, hair.Light, 0.6, opacity: 0.45);
            });
            ink.Outline(area, 3, Dark(hair), 0.16);
        }
        ink.Raw($"</g>");
    }

    /// <summary>A finer lock leaves it on one side, and a few hairs on the other.</summary>
    static void DrawLoose(Ink ink, Curve line, double wide, Lacquer hair, Random dice)
    {
        var side = wide * (dice.Next(2) * 2 - 1);
        ink.Fill(Ink.Stroke(line.Beside(t => side * (0.1 + 0.42 * t)).Part(0.35, 0.9 + 0.08 * dice.NextDouble()), t => wide * 0.36 * Math.Sin(Math.PI * (0.3 + 0.7 * t))), Middle(hair));
        ink.Brush(line.Beside(t => -side * 0.55 * t * t).Part(0.5, 0.86 + 0.1 * dice.NextDouble()), 4, Middle(hair), 0.3);
    }

    /// <summary>One band of light lies on all of them where her head turns to the moon, and is lost on the other side. Its edges run out in the strands.</summary>
    static void DrawShine(Ink ink, Curve line, double wide, Lacquer hair, Random dice)
    {
        var at = Math.Min(0.46, Shine / line.Length);
        var lit = Math.Clamp(1.3 - (line.At(at).X - 380) / 330, 0.35, 1);
        ink.Soft(5, () => ink.Streak(Strand(0.06, 52, 62), wide * 0.95, Gleam(hair), lit));
        ink.Soft(1, () => ink.Strokes(Enumerable.Range(0, 4).Select(i => Ink.Swell(Strand(0.21 * i - 0.24 + 0.06 * dice.NextDouble(), 16 + 26 * dice.NextDouble(), 22 + 44 * dice.NextDouble()), wide * (0.16 + 0.1 * dice.NextDouble()), 0.4)), hair.Light, 0.5 * lit));

        Curve Strand(double across, double up, double down)
            => line.Beside(_ => wide * across).Part(Math.Max(0, at - up / line.Length), Math.Min(1, at + down / line.Length), 16);
    }

    /// <summary>What lies behind two that fall close beside each other: skin shows only between their tips.</summary>
    IEnumerable<Curve> Webs()
    {
        var sorted = Locks.OrderBy(static line => line.At(Math.Min(0.7, 230 / line.Length)).X).ToArray();
        return sorted.Zip(sorted.Skip(1), (one, other) =>
        {
            var shorter = Math.Min(one.Length, other.Length);
            var far = Enumerable.Range(1, 20).Select(i => 0.03 * i * shorter).TakeWhile(far => (On(one, far) - On(other, far)).Length < Width).LastOrDefault();
            V[] notch = [V.Mix(On(one, 0.8 * far), On(other, 0.8 * far), 0.5)];
            return one.Part(0, far / one.Length, 20).Then(new(notch)).Then(other.Part(0, far / other.Length, 20).Back());
        });

        static V On(Curve line, double far) => line.At(far / line.Length);
    }

    /// <summary>No two that lie beside each other are as wide.</summary>
    double WidthOf(Curve line) => Width * Math.Clamp(1.25 - line.Length / 1000, 0.7, 1) * (0.86 + 0.08 * (Array.IndexOf(Locks, line) * 3 % 5));

    /// <summary>It stays full for long, and one side of its tip is hollow.</summary>
    Curve Blade(Curve line)
    {
        var (wide, way) = (WidthOf(line) / 2, Math.Sign(line.At(1).X - line.At(0).X));
        return line.Beside(t => wide * Full(t, way > 0 ? 0.9 : 1.6)).Then(line.Beside(t => -wide * Full(t, way > 0 ? 1.6 : 0.9)).Back());

        static double Full(double t, double sharp) => t < 0.46 ? 0.15 + 0.85 * Math.Sin(t / 0.46 * Math.PI / 2) : Math.Pow(Math.Cos((t - 0.46) / 0.54 * Math.PI / 2), sharp);
    }
}

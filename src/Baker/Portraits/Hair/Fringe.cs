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
            ink.Inside(all, () => ink.Soft(1, () => ink.Fill(area.Map(static point => point + new V(7, 9)), Dark(hair), 0.6)));
            var shine = Math.Min(0.46, Shine / line.Length);
            // The light is lost where her head turns away from the moon.
            DrawTress(ink, area, line, wide, hair, dice, (shine, Math.Clamp(1.3 - (line.At(shine).X - 380) / 330, 0.35, 1)));
        }
        ink.Raw($"</g>");
    }

    /// <summary>A finer lock leaves a long one on the side to which it falls; none hangs before her eyes.</summary>
    static void DrawLoose(Ink ink, Curve line, double wide, Lacquer hair, Random dice)
    {
        if (line.Length < 400) return;
        var side = wide * Math.Sign(line.At(1).X - line.At(0).X);
        ink.Fill(Ink.Stroke(line.Beside(t => side * (0.1 + 0.42 * t)).Part(0.35, 0.9 + 0.08 * dice.NextDouble()), t => wide * 0.24 * Math.Sin(Math.PI * (0.3 + 0.7 * t))), Middle(hair));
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
        return line.Beside(t => wide * Full(t, way > 0 ? 0.75 : 1.8)).Then(line.Beside(t => -wide * Full(t, way > 0 ? 1.8 : 0.75)).Back());

        static double Full(double t, double sharp) => t < 0.46 ? 0.15 + 0.85 * Math.Sin(t / 0.46 * Math.PI / 2) : Math.Pow(Math.Cos((t - 0.46) / 0.54 * Math.PI / 2), sharp);
    }
}

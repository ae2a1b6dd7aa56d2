namespace Baker.Portraits;

/// <summary>Hair over the forehead, in locks with sharp tips. The eyebrows are visible through them.</summary>
sealed class Fringe : Hair
{
    /// <summary>Distance from the hair roots to the highlight on the locks, in drawing units.</summary>
    const double HighlightDistance = 150;

    /// <summary>
    /// Lines of the locks of hair from root to tip. Later locks are in front of earlier ones. In the definition file, "; " separates the lines.
    /// </summary>
    public required Curve[] Locks { get; set; }

    /// <summary>Width of a short lock of hair, in drawing units. Long ones are narrower.</summary>
    public double Width { get; set; } = 108;

    public override Curve Outline => Locks.Select(OutlineOf).Concat(AreasBetween()).Aggregate(static (all, next) => all.Then(next));

    public override void Draw(Sheet sheet)
    {
        var (svg, hair, random) = (sheet.Svg, sheet.Color(Color), new Random(Seed));
        var all = svg.DefineClip(Locks.Select(OutlineOf).Concat(AreasBetween()));
        svg.Append($"<g mask=\"url(#{Face.BrowMask})\">");
        foreach (var web in AreasBetween()) svg.Fill(web, ShadowTone(hair));
        foreach (var line in Locks)
        {
            var (area, wide) = (OutlineOf(line), WidthOf(line));
            DrawThinStrand(svg, line, wide, hair, random);
            svg.Clipped(all, () => svg.Blurred(1, () => svg.Fill(area.Map(static point => point + new V(7, 9)), ShadowTone(hair), 0.6)));
            var shine = Math.Min(0.46, HighlightDistance / line.Length);
            // The highlight gets weaker from left to right, because the light comes from the left.
            DrawLock(svg, area, line, wide, hair, random, (shine, Math.Clamp(1.3 - (line.At(shine).X - 380) / 330, 0.35, 1)));
        }
        svg.Append($"</g>");
    }

    /// <summary>
    /// Draws a thin strand beside a long lock of hair, on the side to which the lock falls. There, the strand does not hang in front of the eyes.
    /// </summary>
    static void DrawThinStrand(SvgPainter svg, Curve line, double wide, MaterialColors hair, Random random)
    {
        if (line.Length < 400) return;
        var side = wide * Math.Sign(line.At(1).X - line.At(0).X);
        svg.Fill(SvgPainter.StripShape(line.Beside(t => side * (0.1 + 0.42 * t)).Part(0.35, 0.9 + 0.08 * random.NextDouble()), t => wide * 0.24 * Math.Sin(Math.PI * (0.3 + 0.7 * t))),
            MiddleTone(hair));
    }

    /// <summary>
    /// Returns the areas between neighboring locks. They are filled with dark hair, so that the skin of the forehead is visible only between the tips.
    /// </summary>
    IEnumerable<Curve> AreasBetween()
    {
        var sorted = Locks.OrderBy(static line => line.At(Math.Min(0.7, 230 / line.Length)).X).ToArray();
        return sorted.Zip(sorted.Skip(1), (one, other) =>
        {
            var shorter = Math.Min(one.Length, other.Length);
            var distance = Enumerable.Range(1, 20).Select(i => 0.03 * i * shorter).TakeWhile(far => (On(one, far) - On(other, far)).Length < Width).LastOrDefault();
            V[] notch = [V.Mix(On(one, 0.8 * distance), On(other, 0.8 * distance), 0.5)];
            return one.Part(0, distance / one.Length, 20).Then(new(notch)).Then(other.Part(0, distance / other.Length, 20).Reversed());
        });

        static V On(Curve line, double distance) => line.At(distance / line.Length);
    }

    /// <summary>Returns the width of a lock of hair, in drawing units. Neighboring locks have different widths.</summary>
    double WidthOf(Curve line) => Width * Math.Clamp(1.25 - line.Length / 1000, 0.7, 1) * (0.86 + 0.08 * (Array.IndexOf(Locks, line) * 3 % 5));

    /// <summary>Returns the outline of a lock of hair. The lock stays wide until shortly before its tip. At the tip, one side is curved inward.</summary>
    Curve OutlineOf(Curve line)
    {
        var (wide, way) = (WidthOf(line) / 2, Math.Sign(line.At(1).X - line.At(0).X));
        return line.Beside(t => wide * Full(t, way > 0 ? 0.75 : 1.8)).Then(line.Beside(t => -wide * Full(t, way > 0 ? 1.8 : 0.75)).Reversed());

        static double Full(double t, double sharp) => t < 0.46 ? 0.15 + 0.85 * Math.Sin(t / 0.46 * Math.PI / 2) : Math.Pow(Math.Cos((t - 0.46) / 0.54 * Math.PI / 2), sharp);
    }
}

namespace Baker.Portraits;

/// <summary>
/// Base class of all hair in portraits. It is drawn as a few large locks. Each lock has a light and a dark side, and a highlight goes across all of them.
/// </summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Seed for the random details. Another number gives other strands.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>Draws hair between two strands: soft areas, a highlight across them, and single hairs.</summary>
    /// <param name="highlight">Position of the highlight on the strands, from 0 (root) to 1 (tip).</param>
    /// <param name="locks">Number of soft areas.</param>
    protected static void DrawCombed(SvgPainter svg, Curve first, Curve last, double highlight, int locks, MaterialColors hair, Random random)
    {
        var widths = Enumerable.Range(0, locks).Select(_ => 0.4 + 1.2 * random.NextDouble()).ToArray();
        var edges = widths.Select((_, i) => widths[..i].Sum() / widths.Sum()).Append(1).ToArray();
        var wide = (first.At(highlight) - last.At(highlight)).Length;
        svg.Blurred(1, () =>
        {
            for (var i = 0; i < locks; i++)
            {
                var (one, other) = (Between(edges[i]), Between(edges[i + 1]));
                svg.Fill(PartBetween(one, other, 0.05, 0.6), hair.Shade, 0.5);
                svg.Fill(PartBetween(one, other, 0.84, 1), ShadowTone(hair), 0.7);
            }
        });
        // Draw the highlight at the same position on all strands.
        for (var i = 0; i < locks; i++) DrawHighlight(svg, Between((edges[i] + edges[i + 1]) / 2), wide * (edges[i + 1] - edges[i]) * 1.2, highlight, 0.8, hair, random);
        for (var i = 0; i < locks * 2; i++)
        {
            var (line, from) = (Between((i + random.NextDouble()) / (locks * 2)), 0.5 * random.NextDouble());
            svg.Brush(line.Part(from, from + 0.3 + 0.3 * random.NextDouble(), 24), 3, ShadowTone(hair), 0.5, opacity: 0.6);
        }

        Curve Between(double fraction) => Curve.Between(first, last, fraction);
    }

    /// <summary>Draws one large lock of hair with a shadow on one side.</summary>
    /// <param name="highlights">Position of each highlight on the lock, from 0 (root) to 1 (tip), and its brightness from 0 to 1.</param>
    protected static void DrawLock(SvgPainter svg, Curve area, Curve line, double wide, MaterialColors hair, Random random, params (double At, double Lit)[] highlights)
    {
        svg.Fill(area, svg.LinearGradient(line.At(0), line.At(1), (0, hair.Base, 1), (0.4, MiddleTone(hair), 1), (1, hair.Shade, 1)));
        svg.Clipped(area, () =>
        {
            svg.Blurred(1, () => svg.Brush(line.Beside(t => -wide * (0.5 - 0.2 * t)).Part(0.1, 1), wide * 0.36, ShadowTone(hair), 0.5, 0.3, opacity: 0.55));
            // Toward its tip, the lock of hair splits up into thin strands.
            foreach (var across in new[] { -0.22, 0, 0.2 })
                svg.Brush(line.Beside(t => wide * across * (1 - 0.6 * t)).Part(0.4 + 0.4 * random.NextDouble(), 1),
                    Math.Min(9, wide * 0.1) * (0.4 + 0.6 * random.NextDouble()), ShadowTone(hair), 0.8, 0, 0.3, 0.65);
            foreach (var (at, lit) in highlights) DrawHighlight(svg, line, wide, at, lit, hair, random);
            svg.Brush(line.Beside(t => wide * (0.3 - 0.24 * t)).Part(0.08, 0.92), 3, hair.Light, 0.6, opacity: 0.45);
        });
        svg.Outline(area, 3, ShadowTone(hair), 0.16);
    }

    /// <summary>Draws a highlight across a lock of hair. It ends in points along the strands, and is narrower at the edges of the lock.</summary>
    /// <param name="at">Position on the lock, from 0 (root) to 1 (tip).</param>
    /// <param name="lit">Brightness, from 0 to 1.</param>
    static void DrawHighlight(SvgPainter svg, Curve line, double wide, double at, double lit, MaterialColors hair, Random random)
    {
        svg.Blurred(1, () => svg.Fill(new Curve(Edge(-36).Concat(Edge(60).Reverse())), HighlightTone(hair), 0.85 * lit));

        // Returns one edge of the highlight. It has a point on each strand, and is round between two strands.
        IEnumerable<V> Edge(double far)
        {
            var strands = Enumerable.Range(0, 6).Select(_ => (Wide: 0.4 + random.NextDouble(), Long: 0.3 + random.NextDouble())).ToArray();
            var (all, from) = (strands.Sum(static strand => strand.Wide), -0.5);
            foreach (var strand in strands)
            {
                for (var i = 0; i < 10; i++)
                {
                    var across = from + i / 10.0 * strand.Wide / all;
                    var t = at + far * Math.Cos(2 * across) * (0.3 + strand.Long * Math.Pow(1 - Math.Abs(i / 5.0 - 1), 2)) / Math.Min(900, line.Length);
                    yield return line.At(t) + line.Normal(t) * (wide * across);
                }
                from += strand.Wide / all;
            }
        }
    }

    /// <summary>Returns a part of the area between two strands. It has a pointed end at the roots and at the tips.</summary>
    /// <param name="from">One side of the part: 0 is the first strand, 1 the other one.</param>
    /// <param name="to">The other side of the part, with the same meaning.</param>
    static Curve PartBetween(Curve one, Curve other, double from, double to)
    {
        return new(Side(from).Concat(Side(to).Reverse()));

        IEnumerable<V> Side(double at) => Enumerable.Range(0, 41).Select(i => i / 40.0).Select(t => V.Mix(one.At(t), other.At(t), 0.7 + (at - 0.7) * Math.Sin(Math.PI * (0.06 + 0.9 * t))));
    }

    /// <summary>Adds light on the upper left, a bluish tone on the lower right, and light that shines through the tips.</summary>
    protected static void DrawLight(SvgPainter svg, Curve area, MaterialColors hair)
    {
        var (low, high) = area.Bounds;
        svg.Fill(area, svg.LinearGradient(low, high, (0, hair.Light, 0.2), (0.4, hair.Light, 0), (0.6, "#7088ff", 0), (1, "#7088ff", 0.05)));
        DrawTranslucentEdge(svg, area, svg.LinearGradient(low, new(low.X, high.Y), (0.3, hair.Light, 0), (0.8, hair.Light, 0.6)));
    }

    /// <summary>Draws a light line along the edge of the hair, where light shines through.</summary>
    protected static void DrawTranslucentEdge(SvgPainter svg, Curve area, string color)
        => svg.Blurred(1, () => svg.Append($"<path d=\"{area.Map(static point => point + new V(3, 3))}\" fill=\"none\" stroke=\"{color}\" stroke-width=\"7\"/>"));

    /// <summary>Fills an area with the base color of the hair, which gets lighter toward the tips.</summary>
    protected static void FillBase(SvgPainter svg, Curve area, MaterialColors hair)
    {
        var (low, high) = area.Bounds;
        svg.Fill(area, hair.Base);
        svg.Fill(area, svg.LinearGradient(low, new(low.X + 60, high.Y), (0.3, hair.Shade, 0), (1, hair.Shade, 0.75)));
    }

    /// <summary>Returns the hair color between highlight and shadow.</summary>
    protected static string MiddleTone(MaterialColors hair) => Engine.Color.Mix(Engine.Color.Parse(hair.Base), Engine.Color.Parse(hair.Shade), 0.5f).ToText();

    /// <summary>Returns the color of highlights. It keeps the hue of the hair.</summary>
    protected static string HighlightTone(MaterialColors hair) => Engine.Color.Mix(Engine.Color.Parse(hair.Shade), Engine.Color.Parse(hair.Light), 0.45f).ToText();

    /// <summary>Returns the hair color in shadow.</summary>
    protected static string ShadowTone(MaterialColors hair) => MaterialColors.Multiply(hair.Base, "#806c88");

    /// <summary>Draws single hairs beside a strand.</summary>
    protected static void DrawStrayHairs(SvgPainter svg, Curve strand, MaterialColors hair, Random random)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var away = side * (6 + 16 * random.NextDouble());
            svg.Brush(strand.Beside(t => away * t * t).Part(0.4, 1.03 + 0.12 * random.NextDouble()), 2.6, hair.Shade, 0.3, opacity: 0.8);
        }
    }
}

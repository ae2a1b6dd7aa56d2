namespace Baker.Portraits;

/// <summary>Hair is a few large locks, each with a side in the light and one in shadow, and a band of gloss that goes round them all.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>What lies between two strands, from the root to the tips: soft masses, the light that lies across them, and single hairs.</summary>
    /// <param name="shine">Where on its way the light lies on it.</param>
    protected static void Comb(Ink ink, Curve first, Curve last, double shine, int locks, Lacquer hair, Random dice)
    {
        var widths = Enumerable.Range(0, locks).Select(_ => 0.4 + 1.2 * dice.NextDouble()).ToArray();
        var edges = widths.Select((_, i) => widths[..i].Sum() / widths.Sum()).Append(1).ToArray();
        var wide = (first.At(shine) - last.At(shine)).Length;
        ink.Soft(1, () =>
        {
            for (var i = 0; i < locks; i++)
            {
                var (one, other) = (Between(edges[i]), Between(edges[i + 1]));
                ink.Fill(Wisp(one, other, 0.05, 0.6), hair.Shade, 0.5);
                ink.Fill(Wisp(one, other, 0.84, 1), Dark(hair), 0.7);
            }
        });
        // One light lies across them all.
        for (var i = 0; i < locks; i++) DrawShine(ink, Between((edges[i] + edges[i + 1]) / 2), wide * (edges[i + 1] - edges[i]) * 1.2, shine, 0.8, hair, dice);
        for (var i = 0; i < locks * 2; i++)
        {
            var (line, from) = (Between((i + dice.NextDouble()) / (locks * 2)), 0.5 * dice.NextDouble());
            ink.Brush(line.Part(from, from + 0.3 + 0.3 * dice.NextDouble(), 24), 3, Dark(hair), 0.5, opacity: 0.6);
        }

        Curve Between(double share) => Curve.Between(first, last, share);
    }

    /// <summary>One large lock, with one side in shadow.</summary>
    /// <param name="shines">Where on its way bands of light lie on it, and how bright they are.</param>
    protected static void DrawTress(Ink ink, Curve area, Curve line, double wide, Lacquer hair, Random dice, params (double At, double Lit)[] shines)
    {
        ink.Fill(area, ink.Along(line.At(0), line.At(1), (0, hair.Color, 1), (0.4, Middle(hair), 1), (1, hair.Shade, 1)));
        ink.Inside(area, () =>
        {
            ink.Soft(1, () => ink.Brush(line.Beside(t => -wide * (0.5 - 0.2 * t)).Part(0.1, 1), wide * 0.36, Dark(hair), 0.5, 0.3, opacity: 0.55));
            // Toward its tip it parts.
            foreach (var across in new[] { -0.22, 0, 0.2 })
                ink.Brush(line.Beside(t => wide * across * (1 - 0.6 * t)).Part(0.4 + 0.4 * dice.NextDouble(), 1),
                    Math.Min(9, wide * 0.1) * (0.4 + 0.6 * dice.NextDouble()), Dark(hair), 0.8, 0, 0.3, 0.65);
            foreach (var (at, lit) in shines) DrawShine(ink, line, wide, at, lit, hair, dice);
            ink.Brush(line.Beside(t => wide * (0.3 - 0.24 * t)).Part(0.08, 0.92), 3, hair.Light, 0.6, opacity: 0.45);
        });
        ink.Outline(area, 3, Dark(hair), 0.16);
    }

    /// <summary>A band of light that goes round a lock, where it is narrower toward the edges, and on to the next one. It runs out in the strands, farther toward the tips.</summary>
    static void DrawShine(Ink ink, Curve line, double wide, double at, double lit, Lacquer hair, Random dice)
    {
        ink.Soft(1, () => ink.Fill(new Curve(Edge(-36).Concat(Edge(60).Reverse())), Gleam(hair), 0.85 * lit));

        // Each strand ends in a point, with a round notch before the next one.
        IEnumerable<V> Edge(double far)
        {
            var strands = Enumerable.Range(0, 6).Select(_ => (Wide: 0.4 + dice.NextDouble(), Long: 0.3 + dice.NextDouble())).ToArray();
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

    /// <summary>What lies between two shares of the way across a lock. It begins and ends in a point.</summary>
    static Curve Wisp(Curve one, Curve other, double from, double to)
    {
        return new(Side(from).Concat(Side(to).Reverse()));

        IEnumerable<V> Side(double at) => Enumerable.Range(0, 41).Select(i => i / 40.0).Select(t => V.Mix(one.At(t), other.At(t), 0.7 + (at - 0.7) * Math.Sin(Math.PI * (0.06 + 0.9 * t))));
    }

    /// <summary>It is lighter toward the moon and cool toward the sky on the other side, and near the tips light shines through its edges.</summary>
    protected static void Light(Ink ink, Curve area, Lacquer hair)
    {
        var (low, high) = area.Bounds;
        ink.Fill(area, ink.Along(low, high, (0, hair.Light, 0.2), (0.4, hair.Light, 0), (0.6, "#7088ff", 0), (1, "#7088ff", 0.05)));
        Edge(ink, area, ink.Along(low, new(low.X, high.Y), (0.3, hair.Light, 0), (0.8, hair.Light, 0.6)));
    }

    /// <summary>Light that shines through an edge.</summary>
    protected static void Edge(Ink ink, Curve area, string color)
        => ink.Soft(1, () => ink.Raw($"<path d=\"{area.Map(static point => point + new V(3, 3))}\" fill=\"none\" stroke=\"{color}\" stroke-width=\"7\"/>"));

    /// <summary>The ground of all that is combed in one piece: lighter toward the tips.</summary>
    protected static void Ground(Ink ink, Curve area, Lacquer hair)
    {
        var (low, high) = area.Bounds;
        ink.Fill(area, hair.Color);
        ink.Fill(area, ink.Along(low, new(low.X + 60, high.Y), (0.3, hair.Shade, 0), (1, hair.Shade, 0.75)));
    }

    /// <summary>Its colour where neither light nor shadow lies on it.</summary>
    protected static string Middle(Lacquer hair) => Engine.Color.Mix(Engine.Color.Parse(hair.Color), Engine.Color.Parse(hair.Shade), 0.5f).ToText();

    /// <summary>Its colour where the moon lies on it: still its own.</summary>
    protected static string Gleam(Lacquer hair) => Engine.Color.Mix(Engine.Color.Parse(hair.Shade), Engine.Color.Parse(hair.Light), 0.45f).ToText();

    protected static string Dark(Lacquer hair) => Lacquer.Times(hair.Color, "#806c88");

    /// <summary>Hairs that have left the others.</summary>
    protected static void Stray(Ink ink, Curve strand, Lacquer hair, Random dice)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var away = side * (6 + 16 * dice.NextDouble());
            ink.Brush(strand.Beside(t => away * t * t).Part(0.4, 1.03 + 0.12 * dice.NextDouble()), 2.6, hair.Shade, 0.3, opacity: 0.8);
        }
    }
}

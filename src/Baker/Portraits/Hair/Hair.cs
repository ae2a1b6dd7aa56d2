namespace Baker.Portraits;

/// <summary>Hair is a few large locks, each with a side in the light and one in shadow, and a band of gloss that goes round them all.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>What lies between two strands, from the root to the tips: calm ribbons of three values, and a broken band of light that goes round them.</summary>
    /// <param name="shine">Where on its way the light lies on it, and how far that reaches.</param>
    protected static void Comb(Ink ink, Curve first, Curve last, (double At, double Deep) shine, int locks, Lacquer hair, Random dice)
    {
        var (dark, middle, bright, gloss, spark) = (new List<Curve>(), new List<Curve>(), new List<Curve>(), new List<Curve>(), new List<Curve>());
        var widths = Enumerable.Range(0, locks).Select(_ => 0.3 + 1.4 * dice.NextDouble()).ToArray();
        var from = 0.0;
        foreach (var width in widths.Select(width => width / widths.Sum()))
        {
            middle.Add(Ribbon(from + 0.55 * width, 0.8 * width, Roll(0, 0.2), Roll(0.8, 1)));
            // They part and cross on their way.
            bright.Add(Ribbon(from + 0.42 * width, 0.34 * width, Roll(0.05, 0.2), Roll(0.55, 0.95), Roll(-0.5, 0.9) * width));
            dark.Add(Ribbon(from + 0.98 * width, 0.4 * width, Roll(0, 0.3), Roll(0.8, 1.04), Roll(-1, 0.6) * width));
            from += width;
        }
        var wisps = locks * 3;
        for (var i = 0; i < wisps; i++)
        {
            // Most of the light lies on the side of the moon.
            var at = (i + 0.5) / wisps;
            var much = Math.Max(Math.Exp(-Math.Pow((at - 0.3) / 0.17, 2)), 0.5 * Math.Exp(-Math.Pow((at - 0.76) / 0.08, 2)));
            if (much < 0.2) continue;
            var (place, reach) = (shine.At + shine.Deep * Roll(-0.15, 0.15), shine.Deep * (0.3 + 0.9 * much) * Roll(0.7, 1.2));
            gloss.Add(Ribbon(at, 1.5 * much / wisps, place - reach, place + reach));
            if (much > 0.8 && i % 3 == 0) spark.Add(Ribbon(at, 0.5 / wisps, place - reach * 0.4, place + reach * 0.4));
        }
        ink.Strokes(middle, hair.Shade, 0.5);
        ink.Strokes(bright, Lacquer.Mix(hair.Shade, hair.Light, 0.22), 0.5);
        ink.Strokes(dark, Dark(hair), 0.75);
        ink.Strokes(gloss, Lacquer.Mix(hair.Shade, hair.Light, 0.6), 0.85);
        ink.Strokes(spark, Lacquer.Warm(hair.Light, 0.75), 0.95);

        double Roll(double low, double high) => low + (high - low) * dice.NextDouble();

        Curve Ribbon(double middle, double wide, double from, double to, double aslant = 0)
        {
            from = Math.Max(0, from);
            return new(Side(-0.5).Concat(Side(0.5).Reverse()));

            IEnumerable<V> Side(double side) => Enumerable.Range(0, 25).Select(i => i / 24.0).Select(t => (On: from + (to - from) * t, Open: Math.Pow(Math.Sin(Math.PI * t), 0.7)))
                .Select(point => V.Mix(first.At(point.On), last.At(point.On), middle + aslant * (point.On - 0.5) + side * wide * point.Open));
        }
    }

    /// <summary>One wash goes over all that grows on her head: warm toward the moon, and cool away from it.</summary>
    protected static void Light(Ink ink, Curve area, Lacquer hair)
    {
        Wash(ink, area, hair, new(330, 170), new(720, 800));
        var (low, high) = area.Bounds;
        Edge(ink, area, ink.Along(low, new(low.X, high.Y), (0.3, hair.Light, 0), (0.8, hair.Light, 0.6)));
    }

    protected static void Wash(Ink ink, Curve area, Lacquer hair, V from, V to)
    {
        var (warm, cool) = (Lacquer.Warm(hair.Light, 0.3), Lacquer.Toward(Lacquer.Times(hair.Color, "#e0d0e8"), 34));
        ink.Fill(area, ink.Along(from, to, (0, warm, 0.12), (0.35, warm, 0), (0.45, cool, 0), (0.85, cool, 0.5), (1, cool, 0.6)));
    }

    /// <summary>Light that shines through an edge.</summary>
    protected static void Edge(Ink ink, Curve area, string color)
        => ink.Soft(1, () => ink.Raw($"<path d=\"{area.Map(static point => point + new V(3, 3))}\" fill=\"none\" stroke=\"{color}\" stroke-width=\"8\"/>"));

    /// <summary>The ground of all that is combed in one piece: lighter toward the tips.</summary>
    protected static void Ground(Ink ink, Curve area, Lacquer hair)
    {
        var (low, high) = area.Bounds;
        ink.Fill(area, hair.Color);
        ink.Fill(area, ink.Along(low, new(low.X + 60, high.Y), (0.3, hair.Shade, 0), (1, hair.Shade, 0.75)));
    }

    /// <summary>Its colour where neither light nor shadow lies on it.</summary>
    protected static string Middle(Lacquer hair) => Lacquer.Mix(hair.Color, hair.Shade, 0.5);

    protected static string Dark(Lacquer hair) => Lacquer.Mix(hair.Color, Lacquer.Toward(Lacquer.Times(hair.Color, "#806878"), 24), hair.Depth * hair.Depth);

    /// <summary>A gap between two wisps, open toward the tips.</summary>
    protected static void Part(Ink ink, Curve strand, double width, Lacquer hair)
        => ink.Brush(strand, width, Dark(hair), 0.8, end: 0.3, opacity: 0.7);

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

namespace Baker.Portraits;

/// <summary>Hair is a few large locks, each with a side in the light and one in shadow, and a band of gloss that goes round them all.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>What lies between two strands, from the root to the tips.</summary>
    /// <param name="shine">Where on its way the light lies on it, and how far that reaches.</param>
    protected static void Comb(Ink ink, Curve first, Curve last, (double At, double Deep) shine, int locks, Lacquer hair, Random dice)
    {
        var widths = Enumerable.Range(0, locks).Select(_ => 0.4 + 1.2 * dice.NextDouble()).ToArray();
        var start = 0.0;
        foreach (var width in widths.Select(width => width / widths.Sum()))
        {
            var (one, other) = (Curve.Between(first, last, start), Curve.Between(first, last, start + width));
            ink.Fill(Wisp(one, other, 0.05, 0.6), hair.Shade, 0.6);
            ink.Fill(Wisp(one, other, 0.78, 1), Dark(hair), 0.6);
            Gloss(ink, one, other, shine, hair, dice);
            start += width;
        }
    }

    /// <summary>What lies between two shares of the way across a lock. It begins and ends in a point.</summary>
    static Curve Wisp(Curve one, Curve other, double from, double to)
    {
        return new(Side(from).Concat(Side(to).Reverse()));

        IEnumerable<V> Side(double at) => Enumerable.Range(0, 41).Select(i => i / 40.0).Select(t => V.Mix(one.At(t), other.At(t), 0.7 + (at - 0.7) * Math.Sin(Math.PI * (0.06 + 0.9 * t))));
    }

    /// <summary>The light on a lock breaks up into streaks.</summary>
    static void Gloss(Ink ink, Curve one, Curve other, (double At, double Deep) shine, Lacquer hair, Random dice)
    {
        var wide = (one.At(shine.At) - other.At(shine.At)).Length;
        foreach (var (across, width) in new[] { (0.2, 0.3), (0.42, 0.36), (0.64, 0.2) })
        {
            var (middle, far) = (shine.At + shine.Deep * 0.5 * (dice.NextDouble() - 0.5), shine.Deep * (1.6 - across));
            ink.Streak(Curve.Between(one, other, across).Part(Math.Max(0, middle - far), Math.Min(1, middle + far), 16), wide * width, hair.Light, 0.7);
        }
    }

    /// <summary>The ground of all that is combed in one piece: lighter toward the tips.</summary>
    protected static void Ground(Ink ink, Curve area, Lacquer hair)
    {
        var (low, high) = area.Bounds;
        ink.Fill(area, hair.Color);
        ink.Fill(area, ink.Along(low, new(low.X + 60, high.Y), (0.3, hair.Shade, 0), (1, hair.Shade, 0.75)));
    }

    protected static string Dark(Lacquer hair) => Lacquer.Times(hair.Color, "#806c88");

    /// <summary>A gap between two wisps, open toward the tips.</summary>
    protected static void Part(Ink ink, Curve strand, double width, Lacquer hair)
        => ink.Brush(strand, width, Dark(hair), 0.8, end: 0.3, opacity: 0.7);

    /// <summary>Hairs that have left the others.</summary>
    protected static void Stray(Ink ink, Curve strand, Lacquer hair, Random dice)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var away = side * (5 + 9 * dice.NextDouble());
            ink.Brush(strand.Beside(t => away * t * t).Part(0.45, 1.03 + 0.08 * dice.NextDouble()), 3.4, hair.Color, 0.3);
        }
    }
}

namespace Baker.Portraits;

/// <summary>Hair is one dark mass in large shapes of light and shadow, with a band of shine that goes round its form.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>What lies between two strands, from the root to the tips.</summary>
    /// <param name="shine">Where on its way the light lies on it, and how far that reaches.</param>
    /// <param name="wisps">How many ends its shapes have.</param>
    protected static void Comb(Ink ink, Curve first, Curve last, (double At, double Deep) shine, int wisps, Lacquer hair, Random dice)
    {
        var dark = Lacquer.Times(hair.Color, "#80608c");
        Wisps(0.04, 0.74, 0.28, wisps, hair.Shade, 0.8);
        Wisps(-0.04, 0.22, 0.3, wisps, dark, 0.5);
        Wisps(1.04, 0.72, 0.3, wisps, dark, 0.55);
        Wisps(shine.At - shine.Deep, shine.At + shine.Deep, 0.35, wisps + 3, hair.Light, 0.4);
        Wisps(shine.At - shine.Deep * 0.5, shine.At + shine.Deep * 0.4, 0.4, wisps + 3, hair.Light, 0.75);

        // Strokes side by side melt into one shape with ragged ends.
        void Wisps(double from, double to, double ragged, int count, string color, double opacity)
        {
            var strokes = Enumerable.Range(0, count).Select(i =>
            {
                var across = -0.08 + 1.16 * (i + 0.5) / count;
                var whole = Curve.Between(first, last, across);
                var (start, end) = (Ragged(from, to), Ragged(to, from));
                var wide = (first.At(0.5 * (from + to)) - last.At(0.5 * (from + to))).Length * 1.5 / count;
                return Ink.Stroke(whole.Part(start, end), t => wide * Math.Pow(Math.Sin(Math.PI * (from is < 0 or > 1 ? 0.5 + t / 2 : t)), 0.75));
            });
            ink.Raw($"<g fill=\"{color}\" opacity=\"{opacity}\">{ink.Areas(strokes)}</g>");

            double Ragged(double at, double other) => at is < 0 or > 1 ? at : at + (other - at) * ragged * dice.NextDouble();
        }
    }

    /// <summary>A gap between two wisps, open toward the tips.</summary>
    protected static void Part(Ink ink, Curve strand, double width, Lacquer hair)
        => ink.Brush(strand, width, Lacquer.Times(hair.Color, "#78606e"), 0.8, end: 0.3);
}

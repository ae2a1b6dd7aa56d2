namespace Baker.Portraits;

/// <summary>Hair is one deep mass of ink with a few broad lights; single hairs show only where it grows, at its edges and at the tips.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>What lies between two strands, from the root to the tips.</summary>
    /// <param name="shine">Where on its way the light lies on it, and how far that reaches.</param>
    /// <param name="lights">How many broad ones there are.</param>
    protected static void Comb(Ink ink, Curve first, Curve last, (double At, double Deep) shine, int lights, Lacquer hair, Random dice)
    {
        var wide = (first.At(shine.At) - last.At(shine.At)).Length / lights;
        var soft = Math.Clamp(wide * 0.13, 3, 12);
        for (var i = 0; i < lights; i++)
        {
            var (strand, at) = (Curve.Between(first, last, (i + 0.3 + 0.4 * dice.NextDouble()) / lights), shine.At + 0.06 * (dice.NextDouble() - 0.5));
            ink.Wash(Ink.Stroke(strand.Part(Math.Max(0, at - shine.Deep * 1.8), Math.Min(1, at + shine.Deep * 2.4)), t => wide * 0.8 * Math.Pow(Math.Sin(Math.PI * t), 0.8)), hair.Shade, soft, 0.6);
            // A dry brush leaves each light in streaks.
            for (var streak = -3; streak <= 3; streak++)
            {
                var (beside, far) = (streak * wide * 0.11, shine.Deep * (1.1 + 0.9 * dice.NextDouble()) * (1 - 0.08 * streak * streak));
                ink.Brush(strand.Beside(_ => beside).Part(Math.Max(0, at - far), Math.Min(1, at + far * 1.2)), wide * 0.07, streak % 2 == 0 ? hair.Light : hair.Shade, 0.5, opacity: streak % 2 == 0 ? 0.36 : 0.8);
            }
        }
        for (var i = 0; i < lights * 7; i++)
        {
            var strand = Curve.Between(first, last, (i + dice.NextDouble()) / (lights * 7));
            var (isRoot, far) = (i % 2 == 0, 0.2 + 0.3 * dice.NextDouble());
            ink.Brush(isRoot ? strand.Part(0, far + 0.12) : strand.Part(1 - far, 1), 3, i % 3 == 0 ? Dark(hair) : hair.Shade, isRoot ? 0.2 : 0.6, opacity: 0.8);
        }
    }

    protected static string Dark(Lacquer hair) => Lacquer.Times(hair.Color, "#706078");

    /// <summary>A gap between two wisps, open toward the tips.</summary>
    protected static void Part(Ink ink, Curve strand, double width, Lacquer hair)
        => ink.Brush(strand, width, Dark(hair), 0.8, end: 0.3, opacity: 0.7);

    /// <summary>Hairs that have left the others.</summary>
    protected static void Stray(Ink ink, Curve strand, Lacquer hair, Random dice)
    {
        foreach (var side in new[] { -1, 1 })
        {
            var away = side * (5 + 9 * dice.NextDouble());
            ink.Brush(strand.Beside(t => away * t * t).Part(0.45, 1.03 + 0.08 * dice.NextDouble()), 2.8, hair.Color, 0.3);
        }
    }
}

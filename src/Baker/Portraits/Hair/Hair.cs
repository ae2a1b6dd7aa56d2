namespace Baker.Portraits;

/// <summary>Hair is lacquer: one dark mass, locks of a second tone laid along it, and few lines of light.</summary>
abstract class Hair : Mark
{
    public string Color { get; set; } = "hair";

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; } = 3;

    /// <summary>The one light on the lacquer: thin strokes side by side, longest in the middle.</summary>
    protected static void Gloss(Ink ink, Curve first, Curve last, double at, double deep, int strokes, Lacquer hair, Random dice)
    {
        for (var i = 0; i < strokes; i++)
        {
            var across = (i + 0.3 + 0.5 * dice.NextDouble()) / strokes;
            var half = deep * (0.45 + 0.55 * Math.Sin(Math.PI * across)) * (0.7 + 0.5 * dice.NextDouble());
            ink.Brush(Curve.Between(first, last, across).Part(at - half, at + half), 4 + 3 * dice.NextDouble(), hair.Light, 0.45, opacity: 0.92);
        }
    }
}

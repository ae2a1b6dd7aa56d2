namespace Baker.Portraits;

/// <summary>Fur from a smooth edge to one of tufts, each a small flame of the brush.</summary>
sealed class Fur : Mark
{
    public required Curve From { get; set; }
    public required Curve To { get; set; }
    public string Color { get; set; } = "fur";

    /// <summary>How long its tufts are.</summary>
    public double Tuft { get; set; } = 20;

    public override Curve Outline => To.Then(From.Back());

    public override void Draw(Sheet sheet) => Draw(sheet.Ink, From, To, Tuft, sheet.Color(Color));

    public static void Draw(Ink ink, Curve inner, Curve outer, double tuft, Lacquer lacquer)
    {
        var (edge, dice) = (Tufts(inner, outer, tuft), new Random(7));
        ink.Piece(edge, lacquer, tuft * 0.7, line: 3, on: () =>
        {
            // Each row lies over the one below it and shades it.
            for (var row = 0.9; row > 0; row -= 0.16)
            {
                var hairs = Enumerable.Range(0, (int)(outer.Length / tuft * 2.4)).Select(_ => Hair(row + 0.2 * (dice.NextDouble() - 0.5))).ToArray();
                ink.Soft(3, () =>
                {
                    foreach (var hair in hairs) ink.Brush(hair.Map(point => point + new V(1, 3)), tuft * 0.3, lacquer.Shade, 0.5, opacity: 0.8);
                });
                foreach (var hair in hairs) ink.Brush(hair, tuft * 0.34, lacquer.Color, 0.4, 0.3);
                foreach (var hair in hairs[..(hairs.Length / 3)]) ink.Brush(hair.Part(0.2, 0.9), tuft * 0.09, lacquer.Light, 0.5);
            }
        });

        Curve Hair(double share)
        {
            var t = dice.NextDouble();
            var (root, way) = (V.Mix(inner.At(t), outer.At(t), share), (outer.At(t) - inner.At(t)).Unit * (tuft * (0.8 + 0.4 * dice.NextDouble())));
            var bent = way.Left * (0.5 * (dice.NextDouble() - 0.5));
            return Curve.Through(root - way * 0.5, root + bent * 0.2, root + way * 0.5 + bent);
        }
    }

    /// <summary>The line round it, with tips of many lengths.</summary>
    static Curve Tufts(Curve inner, Curve outer, double tuft)
    {
        var (tufts, dice) = (Math.Max(4, (int)(outer.Length / tuft * 1.6)), new Random(7));
        var edge = new List<V>();
        for (var i = 0; i < tufts; i++)
        {
            var high = tuft * (0.2 + 0.5 * dice.NextDouble());
            foreach (var (on, up) in new[] { (0, 0), (0.3, 0.4), (0.7, 1), (0.86, 0.4) })
            {
                var t = (i + on) / tufts;
                edge.Add(outer.At(t) + (outer.At(t) - inner.At(t)).Unit * (high * up));
            }
        }
        return new Curve(edge).Then(inner.Back());
    }
}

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
        var (tufts, dice) = ((int)(outer.Length / tuft / 1.9), new Random(7));
        var edge = new List<V>();
        for (var i = 0; i < tufts; i++)
        {
            var high = tuft * (0.35 + 0.4 * dice.NextDouble());
            foreach (var (on, up) in new[] { (0, 0), (0.08, 0.5), (0.24, 0.85), (0.45, 1), (0.68, 0.92), (0.88, 0.6) })
            {
                var t = (i + on) / tufts;
                edge.Add(outer.At(t) + (outer.At(t) - inner.At(t)).Unit * (high * up));
            }
        }
        ink.Piece(new Curve(edge).Then(inner.Back()), lacquer.Dull, line: 4.5, on: () =>
        {
            ink.Fill(Curve.Between(inner, outer, 0.72).Then(Curve.Between(inner, outer, 1.6).Back()), lacquer.Shade, 0.5);
            for (var i = 1; i < tufts; i++)
            {
                var (t, from) = ((i + 0.6 * dice.NextDouble()) / tufts, 0.2 + 0.45 * dice.NextDouble());
                var (root, away) = (V.Mix(inner.At(t), outer.At(t), from), (outer.At(t) - inner.At(t)).Unit);
                ink.Brush(new([root, root + away * (tuft * 0.3) + away.Left * (tuft * 0.1), root + away * (tuft * 0.5) + away.Left * (tuft * 0.3)]), 3.4, "#9a8590", 0.4);
            }
        });
    }
}

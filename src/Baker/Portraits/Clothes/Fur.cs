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
        => ink.Piece(Tufts(inner, outer, tuft, 7), lacquer.Dull, line: 4, on: () =>
        {
            // Each row lies over the one below it and shades it.
            foreach (var (row, share) in new[] { 0.76, 0.52, 0.28 }.Index())
            {
                var tufts = Tufts(inner, Curve.Between(inner, outer, share), tuft * (0.9 - 0.1 * row), row);
                ink.Cast(tufts, tuft * 0.1, tuft * 0.28, lacquer.Shade, 0.6);
                ink.Fill(tufts, lacquer.Color);
            }
        });

    static Curve Tufts(Curve inner, Curve outer, double tuft, int seed)
    {
        var (tufts, dice) = (Math.Max(2, (int)(outer.Length / tuft / 1.5)), new Random(seed));
        var edge = new List<V>();
        for (var i = 0; i < tufts; i++)
        {
            var high = tuft * (0.4 + 0.5 * dice.NextDouble());
            foreach (var (on, up) in new[] { (0, 0), (0.16, 0.42), (0.4, 0.8), (0.66, 1), (0.8, 0.66), (0.94, 0.2) })
            {
                var t = (i + on) / tufts;
                edge.Add(outer.At(t) + (outer.At(t) - inner.At(t)).Unit * (high * up));
            }
        }
        return new Curve(edge).Then(inner.Back());
    }
}

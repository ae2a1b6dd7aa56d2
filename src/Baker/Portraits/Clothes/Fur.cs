namespace Baker.Portraits;

/// <summary>A strip of fur. One of its edges is smooth, the other one has tufts.</summary>
sealed class Fur : Mark
{
    public required Curve From { get; set; }
    public required Curve To { get; set; }
    public string Color { get; set; } = "fur";

    /// <summary>Length of the tufts, in drawing units.</summary>
    public double Tuft { get; set; } = 20;

    public override Curve Outline => To.Then(From.Reversed());

    public override void Draw(Sheet sheet) => Draw(sheet.Svg, From, To, Tuft, sheet.Color(Color));

    public static void Draw(SvgPainter svg, Curve inner, Curve outer, double tuft, MaterialColors material)
    {
        var (edge, random) = (OutlineOf(inner, outer, tuft), new Random(7));
        svg.Shape(edge, material, tuft * 0.7, outlineWidth: 3, below: () =>
        {
            // Start with the row of tufts at the outer edge. Each row covers a part of the previous one and casts a shadow on it.
            for (var row = 0.9; row > 0; row -= 0.16)
            {
                var hairs = Enumerable.Range(0, (int)(outer.Length / tuft * 2.4)).Select(_ => Hair(row + 0.2 * (random.NextDouble() - 0.5))).ToArray();
                svg.Blurred(3, () =>
                {
                    foreach (var hair in hairs) svg.Brush(hair.Map(point => point + new V(1, 3)), tuft * 0.3, material.Shade, 0.5, opacity: 0.8);
                });
                foreach (var hair in hairs) svg.Brush(hair, tuft * 0.34, material.Base, 0.4, 0.3);
                foreach (var hair in hairs[..(hairs.Length / 3)]) svg.Brush(hair.Part(0.2, 0.9), tuft * 0.09, material.Light, 0.5);
            }
        });

        Curve Hair(double fraction)
        {
            var t = random.NextDouble();
            var (root, direction) = (V.Mix(inner.At(t), outer.At(t), fraction), (outer.At(t) - inner.At(t)).Unit * (tuft * (0.8 + 0.4 * random.NextDouble())));
            var bent = direction.TurnedLeft * (0.5 * (random.NextDouble() - 0.5));
            return Curve.Through(root - direction * 0.5, root + bent * 0.2, root + direction * 0.5 + bent);
        }
    }

    /// <summary>Returns the outline of the fur, with tufts of different lengths.</summary>
    static Curve OutlineOf(Curve inner, Curve outer, double tuft)
    {
        var (tufts, random) = (Math.Max(4, (int)(outer.Length / tuft * 1.6)), new Random(7));
        var edge = new List<V>();
        for (var i = 0; i < tufts; i++)
        {
            var high = tuft * (0.2 + 0.5 * random.NextDouble());
            foreach (var (on, up) in new[] { (0, 0), (0.3, 0.4), (0.7, 1), (0.86, 0.4) })
            {
                var t = (i + on) / tufts;
                edge.Add(outer.At(t) + (outer.At(t) - inner.At(t)).Unit * (high * up));
            }
        }
        return new Curve(edge).Then(inner.Reversed());
    }
}

namespace Baker.Portraits;

/// <summary>Rows of leaves, feathers or scales that overlap like roof tiles.</summary>
sealed class Leaves : Mark
{
    /// <summary>Line along which the first row of leaves begins.</summary>
    public required Curve From { get; set; }

    /// <summary>Line along which the last row of leaves ends.</summary>
    public required Curve To { get; set; }
    public int Rows { get; set; } = 3;

    /// <summary>Number of leaves in a row.</summary>
    public int Across { get; set; } = 10;

    /// <summary>Width of a leaf, as a multiple of its distance to the next one.</summary>
    public double Width { get; set; } = 1.5;

    /// <summary>Names of the colors, separated by spaces. Each leaf gets a random one of these colors.</summary>
    public string Colors { get; set; } = "gold";

    public override void Draw(Sheet sheet)
    {
        var (svg, random) = (sheet.Svg, new Random(5));
        var colors = Array.ConvertAll(Colors.Split(' '), sheet.Color);
        for (var row = Rows - 1; row >= 0; row--)
            for (var i = 0; i <= Across; i++)
            {
                var u = Math.Clamp((i + 0.5 * (row % 2) - 0.25) / Across, 0, 1);
                V At(double v) => V.Mix(From.At(u), To.At(u), v);
                var (root, tip) = (At((row - 0.55) / Rows), At((row + 0.95 + 0.3 * random.NextDouble()) / Rows));
                var half = (From.Length + (To.Length - From.Length) * (row + 0.5) / Rows) / Across * Width / 2;
                tip += (tip - root).Unit.TurnedLeft * (half * (random.NextDouble() - 0.5));
                var way = tip - root;
                V On(double along, double beside) => root + way * along + way.Unit.TurnedLeft * beside;
                var material = colors[random.Next(colors.Length)];
                var leaf = Curve.Through(root, On(0.25, half * 0.8), On(0.5, half), On(0.78, half * 0.5), tip)
                    .Then(Curve.Through(tip, On(0.78, half * -0.5), On(0.5, -half), On(0.25, half * -0.8), root));
                svg.Shape(leaf, material, half * 0.5, outlineWidth: 4, lightWidth: 2.5, above: () => svg.Brush(Curve.Through(root, On(0.5, half * 0.1), On(0.94, 0)), 3, material.Shade, 0.3));
            }
    }
}

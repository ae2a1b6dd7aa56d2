namespace Baker.Portraits;

/// <summary>Leaves, feathers or scales in rows that lie over each other like tiles.</summary>
sealed class Leaves : Mark
{
    /// <summary>Where the first row grows, and where the last one ends.</summary>
    public required Curve From { get; set; }
    public required Curve To { get; set; }
    public int Rows { get; set; } = 3;

    /// <summary>How many lie side by side, and how wide each is beside its place.</summary>
    public int Across { get; set; } = 10;
    public double Width { get; set; } = 1.5;

    /// <summary>The colours among which they are strewn.</summary>
    public string Colors { get; set; } = "gold";

    public override void Draw(Sheet sheet)
    {
        var (ink, dice) = (sheet.Ink, new Random(5));
        var colors = Array.ConvertAll(Colors.Split(' '), sheet.Color);
        for (var row = Rows - 1; row >= 0; row--)
            for (var i = 0; i <= Across; i++)
            {
                var u = Math.Clamp((i + 0.5 * (row % 2) - 0.25) / Across, 0, 1);
                V At(double v) => V.Mix(From.At(u), To.At(u), v);
                var (root, tip) = (At((row - 0.55) / Rows), At((row + 0.95 + 0.3 * dice.NextDouble()) / Rows));
                var half = (From.Length + (To.Length - From.Length) * (row + 0.5) / Rows) / Across * Width / 2;
                tip += (tip - root).Unit.Left * (half * (dice.NextDouble() - 0.5));
                var way = tip - root;
                V On(double along, double beside) => root + way * along + way.Unit.Left * beside;
                var lacquer = colors[dice.Next(colors.Length)];
                var leaf = Curve.Through(root, On(0.25, half * 0.8), On(0.5, half), On(0.78, half * 0.5), tip)
                    .Then(Curve.Through(tip, On(0.78, half * -0.5), On(0.5, -half), On(0.25, half * -0.8), root));
                ink.Piece(leaf, lacquer, half * 0.5, line: 4, edge: 2.5, over: () => ink.Brush(Curve.Through(root, On(0.5, half * 0.1), On(0.94, 0)), 3, lacquer.Shade, 0.3));
            }
    }
}

namespace Baker.Figures;

/// <summary>Cloth wound round the head, its end down the back.</summary>
sealed class Turban : Part
{
    const int folds = 12;

    static readonly Vector3 stripes = new(0.12f, 0.30f, 0.39f), jade = new(0.25f, 0.62f, 0.55f);
    static readonly Vector3 middle = Figure.Head + new Vector3(0, 0.112f, -0.026f), radius = new(0.240f, 0.236f, 0.238f);

    public Vector3 Color { get; set; } = new(0.85f, 0.63f, 0.31f);

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(Color, Matter.Cloth, "Head", 0.8f);
        // It is gathered in front, and its folds run from there over her head and to her left.
        var (columns, rows) = figure.Detail < 1 ? (3 * folds, 9) : (5 * folds, 16);
        mesh.Grid(columns, rows, (u, v) => At(u * MathF.Tau / columns, v / (rows - 1f)), closed: true,
            (u, _) => Color * (1 - 0.48f * Crease(u * MathF.Tau / columns)));
        figure.Use(stripes, Matter.Cloth, "Head", 0);
        foreach (var fold in (int[])[-3, -1, 0, 1, 3])
        {
            var angle = fold * MathF.Tau / folds;
            var way = Enumerable.Range(1, 9).Select(i => At(angle, i * 0.1f)).ToArray();
            mesh.Loft(6, 3, Vector3.Cross(way[4] - middle, way[5] - way[4]), [.. way.Select(static point => new Ring(point, 0.008f, 0.005f))], 0, 0);
        }
        figure.Use(figure.Sheet.Trim, Matter.Metal, "Head", 0.6f).Ball(Figure.OnHead(0, 0.096f, 0.080f), new Vector3(0.024f, 0.029f, 0.010f), 12);
        figure.Use(jade, Matter.Lacquer, "Head", 0.6f).Ball(Figure.OnHead(0, 0.096f, 0.087f), new Vector3(0.016f, 0.020f, 0.010f), 10);
        var (head, tail, end) = (figure.Skeleton["Head"], figure.Skeleton["Tail"], figure.Skeleton["Tail2"]);
        figure.Use(Color, Matter.Cloth, point => point.Y > 1.2f ? Hold.Between(tail, head, Curve.Step(1.30f, 1.42f, point.Y)) : Hold.Between(end, tail, Curve.Step(1.0f, 1.2f, point.Y)));
        mesh.Loft(10, 4, Vector3.UnitX,
            [
                new(new Vector3(-0.03f, 1.40f, -0.185f), 0.045f, 0.020f), new(new Vector3(-0.045f, 1.30f, -0.235f), 0.055f, 0.018f),
                new(new Vector3(-0.05f, 1.12f, -0.255f), 0.062f, 0.014f), new(new Vector3(-0.06f, 0.93f, -0.250f), 0.070f, 0.008f),
            ], 0.6f, 0.1f, (angle, share) => 1 + 0.08f * MathF.Sin(angle * 4) * share);
    }

    /// <summary>Between two folds it is 1.</summary>
    static float Crease(float angle) => 1 - MathF.Sqrt(MathF.Abs(MathF.Cos(angle * folds / 2)));

    /// <summary>A point of its outside, by the angle from the top and the share of the way from front to back. It is highest behind, and tucked in below.</summary>
    static Vector3 At(float angle, float share)
    {
        var (width, ahead) = MathF.SinCos(share * MathF.PI);
        var (sin, cos) = MathF.SinCos(angle - 0.7f * share);
        var swell = (1 - 0.07f * Crease(angle) * width) / MathF.Pow(MathF.Pow(MathF.Abs(width), 3) + MathF.Pow(MathF.Abs(ahead), 3), 1 / 3f);
        return middle + new Vector3(-sin * width, (cos > 0 ? cos * (1 - 0.15f * ahead) : 0.42f * cos) * width, ahead) * radius * (swell * (1 - 0.24f * Curve.Step(0.2f, -0.7f, cos)));
    }
}

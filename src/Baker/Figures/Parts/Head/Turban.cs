namespace Baker.Figures;

/// <summary>Cloth wound round the head, its end down the back.</summary>
sealed class Turban : Part
{
    static readonly Vector3 stripes = new(0.12f, 0.30f, 0.39f), jade = new(0.25f, 0.62f, 0.55f);

    public Vector3 Color { get; set; } = new(0.85f, 0.63f, 0.31f);

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(Color, Matter.Cloth, "Head");
        mesh.Ball(Figure.Head + new Vector3(0, 0.088f, -0.034f),
            new Vector3(0.236f, 0.216f, 0.250f), 24, direction => (direction with { Y = MathF.Max(direction.Y, 0) }) * (1 + 0.018f * MathF.Sin(direction.Y * 16 + direction.X * 7) - 0.28f * Curve.Step(0.1f, -0.3f, direction.Y)));
        // Each winding crosses the last one over the brow.
        for (var i = 0; i < 4; i++)
        {
            var tilt = (i % 2 * 2 - 1) * (0.024f + 0.004f * i);
            var (height, width) = (0.076f + 0.030f * i, 0.040f);
            mesh.Brush = mesh.Brush with { Color = Color * (1 - 0.05f * (i % 2)), Line = 0.8f };
            mesh.Hoop(28, angle => Winding(angle, 0), width, 0.020f, Vector3.UnitY);
            mesh.Brush = mesh.Brush with { Color = stripes, Line = 0 };
            mesh.Hoop(28, angle => Winding(angle, 0.016f), 0.008f, 0.006f, Vector3.UnitY);

            Vector3 Winding(float angle, float off) => Figure.OnHead(angle * 180 / MathF.PI, height + tilt * MathF.Sin(angle) - 0.028f * (1 - MathF.Cos(angle)) / 2, 0.046f + 0.008f * i + off);
        }
        figure.Use(figure.Sheet.Trim, Matter.Metal, "Head", 0.6f).Ball(Figure.OnHead(0, 0.110f, 0.070f), new Vector3(0.024f, 0.029f, 0.010f), 12);
        figure.Use(jade, Matter.Lacquer, "Head", 0.6f).Ball(Figure.OnHead(0, 0.110f, 0.077f), new Vector3(0.016f, 0.020f, 0.010f), 10);
        var (head, tail, end) = (figure.Skeleton["Head"], figure.Skeleton["Tail"], figure.Skeleton["Tail2"]);
        figure.Use(Color, Matter.Cloth, point => point.Y > 1.2f ? Hold.Between(tail, head, Curve.Step(1.30f, 1.42f, point.Y)) : Hold.Between(end, tail, Curve.Step(1.0f, 1.2f, point.Y)));
        mesh.Loft(10, 4, Vector3.UnitX,
            [
                new(new Vector3(-0.03f, 1.40f, -0.185f), 0.045f, 0.020f), new(new Vector3(-0.045f, 1.30f, -0.235f), 0.055f, 0.018f),
                new(new Vector3(-0.05f, 1.12f, -0.255f), 0.062f, 0.014f), new(new Vector3(-0.06f, 0.93f, -0.250f), 0.070f, 0.008f),
            ], 0.6f, 0.1f, (angle, share) => 1 + 0.08f * MathF.Sin(angle * 4) * share);
    }
}

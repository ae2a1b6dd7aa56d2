namespace Baker.Figures;

/// <summary>A braid laid round the head like a crown, its end in a knot at the nape.</summary>
sealed class Wreath : Part
{
    public float Thickness { get; set; } = 0.034f;

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, "Head");
        Braid(figure, 9, t =>
        {
            // Its ends meet behind.
            var yaw = t * 360 - 180;
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            return (Figure.OnHead(yaw, 0.118f - 0.045f * (1 - cos) / 2, 0.040f), Vector3.UnitY, new Vector3(sin, 0, cos));
        }, _ => Thickness);
        mesh.Ball(Figure.OnHead(180, -0.095f, 0.035f), new Vector3(0.085f, 0.062f, 0.055f), 14, direction => direction * (1 + 0.05f * MathF.Sin(direction.X * 14)));
    }
}

namespace Baker.Figures;

/// <summary>A braid laid over the head like a crown, its end in a knot at the nape.</summary>
sealed class Wreath : Part
{
    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, "Head");
        Braid(figure, 8, t =>
        {
            // High over the brow, it goes down behind the ears, and its ends meet at the nape.
            var (sin, cos) = MathF.SinCos((t * 2 - 1) * MathF.PI);
            var outward = cos > 0 ? new Vector3(sin, cos * 0.86f, cos * 0.51f) : new Vector3(sin, cos * 0.60f, cos * 0.80f);
            return (Figure.OnHead(MathF.Atan2(outward.X, outward.Z) * 180 / MathF.PI, outward.Y * 0.1985f, 0.042f), new Vector3(0, 0.71f, -0.70f), outward);
        }, _ => 0.042f);
        mesh.Ball(Figure.OnHead(180, -0.095f, 0.035f), new Vector3(0.085f, 0.062f, 0.055f), 14, direction => direction * (1 + 0.05f * MathF.Sin(direction.X * 14)));
    }
}

namespace Baker.Figures;

/// <summary>A braid laid round the head like a crown, its end in a knot at the nape.</summary>
sealed class Wreath : Part
{
    public float Thickness { get; set; } = 0.034f;

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, "Head");
        const int beads = 26;
        for (var i = 0; i < beads; i++)
        {
            var yaw = i * 360f / beads;
            var height = 0.118f - 0.045f * (1 - MathF.Cos(Curve.Radians(yaw))) / 2;
            foreach (var half in Figure.Sides)
            {
                mesh.Place = Matrix4x4.CreateRotationX(half * 0.7f) * Matrix4x4.CreateRotationY(Curve.Radians(yaw + 90))
                    * Matrix4x4.CreateTranslation(Figure.OnHead(yaw, height + half * Thickness * 0.42f, 0.040f - half * 0.004f));
                mesh.Ball(default, new Vector3(Thickness * 0.75f, Thickness * 0.70f, Thickness * 1.05f), 8);
            }
        }
        mesh.Place = Matrix4x4.Identity;
        mesh.Ball(Figure.OnHead(180, -0.095f, 0.035f), new Vector3(0.085f, 0.062f, 0.055f), 14, direction => direction * (1 + 0.05f * MathF.Sin(direction.X * 14)));
    }
}

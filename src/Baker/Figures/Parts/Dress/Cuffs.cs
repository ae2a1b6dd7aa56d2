namespace Baker.Figures;

/// <summary>Fur at the wrists.</summary>
sealed class Cuffs : Part
{
    public Vector3 Color { get; set; } = new(0.96f, 0.91f, 0.83f);

    public override void Build(Figure figure)
    {
        foreach (var side in Figure.Sides)
        {
            var along = Vector3.Normalize(figure.OnArm(side, 1) - figure.OnArm(side, 0));
            var across = Vector3.Cross(along, Vector3.UnitZ);
            var mesh = figure.Use(Color, Matter.Cloth, figure.HangOnArm(side), 0.3f);
            for (var i = 0; i < 10; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
                Tuft(mesh, figure.OnArm(side, 0.91f) + (Vector3.UnitZ * cos + across * sin) * 0.045f, i * 36 * side, 1 + 0.12f * MathF.Sin(i * 2.3f));
            }
        }
    }
}

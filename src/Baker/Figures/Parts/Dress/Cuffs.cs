/*
 * Sets a ring of fur tufts round each forearm, 0.91 of the way from shoulder to wrist, with fewer
 * tufts when the figure's detail is below 1.
 */
namespace Baker.Figures;

/// <summary>Cuffs of fur at the wrists.</summary>
sealed class Cuffs : Part
{
    public Vector3 Color { get; set; } = new(0.96f, 0.91f, 0.83f);

    public override void Build(Figure figure)
    {
        foreach (var side in Figure.Sides)
        {
            var along = Vector3.Normalize(figure.OnArm(side, 1) - figure.OnArm(side, 0));
            // With Z it spans the circle round the arm, on which the tufts stand 0.042 from its
            // middle.
            var across = Vector3.Cross(Vector3.UnitZ, along);
            Tufts(figure.Use(Color, Matter.Cloth, figure.HangOnArm(side), 0.3f), figure.Detail < 1 ? 6 : 14, 0.036f, 0.022f, angle =>
            {
                var (sin, cos) = MathF.SinCos(angle);
                var outward = Vector3.UnitZ * cos + across * sin;
                return (figure.OnArm(side, 0.91f) + outward * 0.042f, -along, outward);
            });
        }
    }
}

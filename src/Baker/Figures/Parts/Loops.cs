/*
 * Builds, for each side, a closed hoop of hair beside a root behind the ear, then a ball and a
 * hanging ribbon at that root.
 */
namespace Baker.Figures;

/// <summary>Hair twisted and tied in a loop behind each ear, with ribbons.</summary>
sealed class Loops : Part
{
    public float Size { get; set; } = 0.085f;
    public Vector3 Tie { get; set; } = new(0.91f, 0.63f, 0.30f);

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        foreach (var side in Figure.Sides)
        {
            var root = Figure.OnHead(side * 108, 0.005f, 0.030f);
            // The hoop reaches 0.52 of Size sideways but its center lies only 0.45 out, so its
            // inner edge stays by the root whatever Size is.
            var center = root + new Vector3(side * Size * 0.45f, -0.012f, -0.01f);
            // The last function swings the thickness between 0.86 and 1.06, its ridges shifting
            // with share, so the hair looks twisted.
            figure.Use(figure.Sheet.Hair, Matter.Hair, "Head")
                .Hoop(28, angle => center + new Vector3(side * MathF.Sin(angle) * Size * 0.52f, MathF.Cos(angle) * Size * 1.15f, -MathF.Sin(angle) * Size * 0.42f), 0.026f, 0.022f, Vector3.UnitZ,
                    (angle, share) => 0.86f + 0.20f * MathF.Abs(MathF.Sin(angle + share * MathF.Tau * 3)));
            var tie = figure.Use(Tie, Matter.Cloth, "Head");
            tie.Ball(root + new Vector3(side * 0.004f, 0.012f, 0), new Vector3(0.026f, 0.024f, 0.030f), 10);
            tie.Loft(6, 3, Vector3.UnitZ, [new(root, 0.010f, 0.004f), new(root + new Vector3(side * 0.016f, -0.08f, 0.014f), 0.014f, 0.004f),
                new(root + new Vector3(side * 0.010f, -0.17f, 0.004f), 0.016f, 0.003f)], 0.5f, 0.2f);
        }
    }
}

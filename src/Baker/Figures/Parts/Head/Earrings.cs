/*
 * Places one small metal ball, taller than it is wide, for each of Figure.Sides, offset from the
 * head's middle.
 */
namespace Baker.Figures;

/// <summary>A drop of metal at each ear.</summary>
sealed class Earrings : Part
{
    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        foreach (var side in Figure.Sides)
            figure.Use(figure.Sheet.Trim, Matter.Metal, "Head").Ball(Figure.Head + new Vector3(side * 0.158f, -0.088f, -0.004f), new Vector3(0.011f, 0.017f, 0.011f), 8);
    }
}

/*
 * Builds a closed loop of braid, a metal ball and a ribbon on each side of the head, all placed
 * from one root point and bound to the head joint. Each SetMaterial call applies to the shapes
 * added after it.
 */
namespace Baker.Models;

/// <summary>Two braids, each tied into a loop behind an ear, with ribbons.</summary>
sealed class Loops : Part
{
    static readonly Vector3 ribbon = new(0.91f, 0.63f, 0.30f);

    public float Size { get; set; } = 0.085f;

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var root = CharacterBuilder.PointOnHead(side * 108, 0.005f, 0.030f);
            // With the default Size, the center is 0.081 below the root.
            var center = root + new Vector3(side * Size * 0.50f, -Size * 0.95f, -0.03f);
            character.SetMaterial(character.Parameters.Hair, Matter.Hair, "Head");
            AddBraid(character, 7, t =>
            {
                var (sin, cos) = MathF.SinCos(t * MathF.Tau);
                // One turn from t = 0 to 1 starts and ends at the top, which closes the loop.
                var outward = new Vector3(side * sin * 0.72f, cos * 1.2f, -sin * 0.50f);
                return (center + outward * Size, new Vector3(0.62f, 0, side * 0.78f), outward);
            }, _ => Size * 0.33f);
            // Centered on the braid's path at t = 0.25.
            character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.6f).Ball(center + new Vector3(side * Size * 0.72f, 0, -Size * 0.50f), Size * 0.46f, 10);
            var tie = character.SetMaterial(ribbon, Matter.Cloth, "Head");
            tie.Ball(root + new Vector3(side * 0.004f, 0.012f, 0), new Vector3(0.026f, 0.024f, 0.030f), 10);
            // These lengths do not scale with Size.
            tie.Loft(6, 3, Vector3.UnitZ, [new(root, 0.010f, 0.004f), new(root + new Vector3(side * 0.016f, -0.08f, 0.014f), 0.014f, 0.004f),
                new(root + new Vector3(side * 0.010f, -0.17f, 0.004f), 0.016f, 0.003f)], 0.5f, 0.2f);
        }
    }
}

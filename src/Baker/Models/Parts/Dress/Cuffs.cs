/*
 * Puts a ring of fur around each arm just above the wrist, using the arm's skin weights so that
 * the fur follows the arm.
 */
namespace Baker.Models;

/// <summary>Cuffs of fur at the wrists.</summary>
sealed class Cuffs : Part
{
    public Vector3 Color { get; set; } = new(0.96f, 0.91f, 0.83f);

    public override void Build(CharacterBuilder character)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var along = Vector3.Normalize(character.PointOnArm(side, 1) - character.PointOnArm(side, 0));
            // This is at right angles to both z and the arm, so outward points along +z at angle 0
            // and along across after a quarter turn.
            var across = Vector3.Cross(Vector3.UnitZ, along);
            AddFur(character.SetMaterial(Color, Matter.Cloth, character.ArmWeights(side), 0.3f), character.Detail < 1 ? 6 : 14, 0.036f, 0.022f, angle =>
            {
                var (sin, cos) = MathF.SinCos(angle);
                var outward = Vector3.UnitZ * cos + across * sin;
                return (character.PointOnArm(side, 0.91f) + outward * 0.042f, -along, outward);
            });
        }
    }
}

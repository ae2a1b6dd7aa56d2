/*
 * Builds a bare lower leg, a foot, a wooden sole and a strap on each side, all with the same leg
 * weights so that the sandal moves with the foot.
 */
namespace Baker.Models;

/// <summary>Bare feet in wooden sandals, for the bath house.</summary>
sealed class Sandals : Part
{
    static readonly Vector3 wood = new(0.60f, 0.41f, 0.28f), strap = new(0.78f, 0.27f, 0.18f);

    public override void Build(CharacterBuilder character)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var weightsAt = character.LegWeights(side);
            var mesh = character.SetMaterial(character.Parameters.Skin, Matter.Skin, weightsAt);
            mesh.Loft(12, 2, Vector3.UnitX, [new(side * 0.066f, 0.44f, 0.002f, 0.052f, 0.058f), new(side * 0.069f, 0.30f, 0, 0.045f, 0.049f),
                new(side * 0.071f, 0.11f, -0.012f, 0.028f, 0.031f), new(side * 0.072f, 0.05f, -0.010f, 0.030f, 0.036f)], 0, 0.3f);
            // The foot still uses the skin material, so it must be built before the switch to
            // wood. The leg ends at a height of 0.05, inside the foot, which leaves no gap at the
            // ankle.
            mesh.Loft(12, 2, Vector3.UnitX, [new(side * 0.072f, 0.046f, -0.035f, 0.026f, 0.024f), new(side * 0.073f, 0.048f, 0.015f, 0.031f, 0.027f),
                new(side * 0.076f, 0.038f, 0.070f, 0.035f, 0.016f), new(side * 0.077f, 0.034f, 0.100f, 0.028f, 0.012f)], 0.8f, 0.8f);
            // Center height and half thickness are both 0.012, so the sole rests on the ground at
            // 0 and its top is at 0.024. The foot reaches down to about 0.022 and sinks in
            // slightly.
            character.SetMaterial(wood, Matter.Lacquer, weightsAt).Loft(14, 2, Vector3.UnitX,
                [new(side * 0.072f, 0.012f, -0.055f, 0.036f, 0.012f, 3), new(side * 0.073f, 0.012f, 0.010f, 0.042f, 0.012f, 3),
                    new(side * 0.076f, 0.012f, 0.075f, 0.044f, 0.012f, 3), new(side * 0.077f, 0.012f, 0.115f, 0.034f, 0.012f, 2.4f)], 0.8f, 0.8f);
            // The strap arches sideways over the foot, and both ends come down to 0.026, where its
            // thickness meets the top of the sole.
            character.SetMaterial(strap, Matter.Cloth, weightsAt, 0.6f).Loft(6, 3, Vector3.UnitZ,
                [new(side * 0.040f, 0.026f, 0.040f, 0.009f, 0.005f), new(side * 0.060f, 0.064f, 0.055f, 0.009f, 0.005f),
                    new(side * 0.094f, 0.062f, 0.052f, 0.009f, 0.005f), new(side * 0.114f, 0.026f, 0.035f, 0.009f, 0.005f)], 0.3f, 0.3f);
        }
    }
}

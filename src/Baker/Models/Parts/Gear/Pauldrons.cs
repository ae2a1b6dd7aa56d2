/*
 * Builds three bands for each shoulder that has armor, each with a trim along its lower edge. The
 * public Build chooses the sides and the private one does the work, with -1 for left and 1 for
 * right.
 */
namespace Baker.Models;

/// <summary>Shoulder armor: a round plate, and overlapping bands down the arm.</summary>
sealed class Pauldrons : Part
{
    public Vector3 Color { get; set; } = new(0.68f, 0.50f, 0.24f);
    /// <summary>
    /// Base radius in model units; the top band's lower edge is 0.98 times as wide.
    /// </summary>
    public float Size { get; set; } = 0.086f;

    /// <summary>Shoulders with armor: "left", "right" or "both".</summary>
    public string Side { get; set; } = "both";

    /// <summary>True for metal, false for leather.</summary>
    public bool Gilded { get; set; } = true;

    public override void Build(CharacterBuilder character)
    {
        if (Side != "right") Build(character, -1);
        if (Side != "left") Build(character, 1);
    }

    void Build(CharacterBuilder character, int side)
    {
        var (chest, arm) = (character.Skeleton["Chest"], character.Skeleton[CharacterBuilder.UpperArmJoint(side)]);
        var along = Vector3.Normalize(character.PointOnArm(side, 1) - character.PointOnArm(side, 0));
        for (var band = 2; band >= 0; band--)
        {
            // Bands are 0.135 of the arm long but only 0.115 apart, so neighbors overlap by 0.02:
            // band 0 ends at 0.155 and band 1 starts at 0.135.
            var (from, until) = (0.02f + 0.115f * band, 0.155f + 0.115f * band);
            var radius = Size * (0.98f - 0.09f * band);
            // The top band also follows the chest, so it turns less than the arm; the others
            // follow the arm alone.
            var armWeight = band == 0 ? 0.7f : 1;
            SkinWeights Hang(Vector3 _) => SkinWeights.Blend(chest, arm, armWeight);
            Ring upper = new(character.PointOnArm(side, from), radius * 0.90f, radius * 0.98f);
            Ring lower = new(character.PointOnArm(side, until), radius, radius * 1.08f);
            var color = Color * (1 - 0.06f * band);
            (Gilded ? character.SetMaterial(color, Matter.Metal, Hang, 0.9f) : character.SetLeather(color, Hang, 0.9f))
                .Loft(18, 2, Vector3.UnitX, [upper, lower], band == 0 ? 0.95f : 0, 0, along: along);
            // The trim starts just inside the band, swells over its edge and then turns inward to
            // close the lower end.
            character.SetMaterial(character.Parameters.Trim * 1.08f, Matter.Metal, Hang, 0.6f)
                .Loft(18, 1, Vector3.UnitX, [lower.Wider(-0.004f) with { Center = character.PointOnArm(side, until - 0.030f) },
                    lower.Wider(0.004f) with { Center = character.PointOnArm(side, until - 0.022f) }, lower.Wider(0.005f), lower.Wider(-0.012f)], 0, 0, along: along);
        }
    }
}

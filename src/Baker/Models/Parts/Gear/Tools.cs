/*
 * Builds a hammer, tongs and the leather-brown loop that holds both, all placed relative to one
 * point at the belt and moving with the skirt.
 */
namespace Baker.Models;

/// <summary>A hammer and a pair of tongs that hang from the belt, at the left hip.</summary>
sealed class Tools : Part
{
    static readonly Vector3 wood = new(0.62f, 0.42f, 0.28f), iron = new(0.50f, 0.50f, 0.58f);

    public override void Build(CharacterBuilder character)
    {
        var skirt = character.SkirtWeights();
        // The lower end is farther from the body, 0.092 instead of 0.040, so the handle slants
        // outward.
        var (loop, end) = (character.PointOnTorso(-72, 0.735f, 0.040f), character.PointOnTorso(-80, 0.545f, 0.092f));
        var mesh = character.SetMaterial(wood, Matter.Lacquer, skirt, 0.7f);
        var head = loop + new Vector3(-0.004f, 0.034f, 0);
        mesh.Stick(head, end, 0.009f, 0.011f);
        character.SetMaterial(iron, Matter.Metal, skirt, 0.7f).Box(head, new Vector3(0.016f, 0.017f, 0.040f), 0.005f);
        // The tongs are iron because the shared builder still has the hammer head's material. The
        // sign of the side flips between top and bottom, so the two arms cross at the middle ring.
        foreach (var side in CharacterBuilder.Sides)
            mesh.Loft(6, 3, Vector3.UnitX,
                [
                    new(loop + new Vector3(0.004f, 0.030f, 0.050f + side * 0.016f), 0.006f, 0.006f), new(loop + new Vector3(-0.004f, -0.020f, 0.050f), 0.007f, 0.007f),
                    new(loop + new Vector3(-0.034f, -0.150f, 0.050f - side * 0.020f), 0.006f, 0.006f),
                ]);
        character.SetMaterial(Darker(wood, 0.6f), Matter.Lacquer, skirt, 0.6f)
            .Loft(8, 1, Vector3.UnitZ, [new(loop + new Vector3(-0.003f, 0.010f, 0.026f), 0.046f, 0.014f), new(loop + new Vector3(-0.006f, -0.018f, 0.026f), 0.046f, 0.014f)], 0.2f, 0.2f);
    }
}

/*
 * Builds four rings of small pointed leaves around the shoulders, from the lowest and widest ring
 * up to the neck, all moving with the torso.
 */
namespace Baker.Models;

/// <summary>A short cape of leaves that overlap.</summary>
sealed class Leaves : Part
{
    public Vector3 Color { get; set; } = new(0.60f, 0.69f, 0.30f);

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(Color, Matter.Cloth, character.TorsoWeights(), 0.8f);
        for (var row = 3; row >= 0; row--)
        {
            var count = 12 + row * 2;
            for (var i = 0; i < count; i++)
            {
                // Odd rows are shifted by half a leaf: row 3 has 18 leaves, 20 degrees apart, and
                // starts at 10 degrees.
                var yaw = (i + row % 2 * 0.5f) * 360f / count;
                var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
                var (reach, height) = (0.075f + row * 0.030f, 1.068f - row * 0.034f - 0.010f * cos);
                var root = new Vector3(sin * reach * 1.20f, height, cos * reach * 0.88f - 0.004f);
                var outward = new Vector3(sin, 0, cos);
                // The remainder runs from 0 to 4, so neighbors differ in brightness: the first
                // three leaves of row 0 get 0.86, 0.95 and 1.04.
                mesh.Brush = mesh.Brush with { Color = Color * (0.86f + 0.18f * ((i * 7 + row * 3) % 5) / 4f), EndColor = Color * 0.72f };
                // The tip is 0.088 below the root but rows are only 0.034 apart, so leaves hang
                // over the row below.
                mesh.Loft(6, 2, new Vector3(cos, 0, -sin), [new(root, 0.012f, 0.005f), new(root + outward * 0.024f - Vector3.UnitY * 0.032f, 0.026f, 0.006f),
                    new(root + outward * 0.034f - Vector3.UnitY * 0.088f, 0.002f, 0.002f)], 0.3f, 0.2f);
            }
        }
    }
}

/*
 * Builds the basket and its contents around one point behind the chest, then two shoulder straps.
 * SetMaterial changes the brush of one shared mesh builder, so the enlarging transform set at the
 * start also applies to the rim, herbs, mushroom and flowers, until it is reset for the straps.
 * The basket follows the "Chest" joint alone and stays rigid, while the straps take their weights
 * from the torso.
 */
namespace Baker.Models;

/// <summary>A woven basket on the back, full of herbs, flowers and a mushroom.</summary>
sealed class Basket : Part
{
    public Vector3 Color { get; set; } = new(0.72f, 0.52f, 0.28f);

    public override void Build(CharacterBuilder character)
    {
        var middle = new Vector3(0, 0.80f, -0.265f);
        var mesh = character.SetMaterial(Color, Matter.Cloth, "Chest");
        // Scaling about the basket's own center makes it larger without moving it: its half height
        // of 0.17 becomes 0.2125.
        mesh.Transform = Matrix4x4.CreateScale(1.20f, 1.25f, 1.20f, middle);
        // The product of the two signs is 1, -1 or 0, so the weave alternates between a brightness
        // of 0.996 and 0.804, with 0.90 at the crossings.
        mesh.Shell(0, 360, 28, 4, [new(middle + new Vector3(0, 0.17f, 0), 0.140f, 0.110f, 2.5f), new(middle, 0.122f, 0.098f, 2.5f),
            new(middle - new Vector3(0, 0.17f, 0), 0.100f, 0.082f, 2.5f)], 0.012f,
            light: (angle, fraction) => 0.90f + 0.16f * MathF.Sign(MathF.Sin(fraction * 40)) * MathF.Sign(MathF.Sin(angle * 14)) * 0.6f, lining: Color * 0.5f);
        mesh.Loft(16, 1, Vector3.UnitX, [new(middle - new Vector3(0, 0.165f, 0), 0.098f, 0.080f, 2.5f), new(middle - new Vector3(0, 0.172f, 0), 0.094f, 0.076f, 2.5f)], 0.1f, 0.1f);
        character.SetMaterial(Darker(Color, 1.12f), Matter.Cloth, "Chest", 0.7f)
            .Hoop(24, angle => middle + new Vector3(MathF.Sin(angle) * 0.140f, 0.172f, MathF.Cos(angle) * 0.110f), 0.013f, 0.013f, Vector3.UnitY);
        var herbs = character.SetMaterial(new Vector3(0.36f, 0.62f, 0.38f), Matter.Cloth, "Chest", 0.8f);
        for (var i = 0; i < 7; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, spread the herbs around the basket
            // without lining them up.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var root = middle + new Vector3(sin * 0.06f, 0.10f, cos * 0.045f);
            // Start from the constant green, not from the brush's current color, or the factors
            // 0.85 to 1.09 would accumulate from herb to herb.
            herbs.Brush = herbs.Brush with { Color = new Vector3(0.36f, 0.62f, 0.38f) * (0.85f + 0.08f * (i % 4)) };
            herbs.Loft(6, 3, new Vector3(cos, 0, -sin), [new(root, 0.008f, 0.005f), new(root + new Vector3(sin * 0.03f, 0.10f, cos * 0.02f), 0.022f, 0.006f),
                new(root + new Vector3(sin * 0.10f, 0.19f - i % 3 * 0.03f, cos * 0.07f), 0.003f, 0.002f)], 0.3f, 0.2f);
        }
        var mushroom = middle + new Vector3(-0.055f, 0.205f, 0.010f);
        character.SetMaterial(new Vector3(0.48f, 0.28f, 0.22f), Matter.Cloth, "Chest", 0.8f).Ball(mushroom, new Vector3(0.062f, 0.036f, 0.056f), 12);
        foreach (var (x, y, z) in ((float, float, float)[])[(0.085f, 0.280f, -0.030f), (0.120f, 0.235f, 0.035f), (-0.020f, 0.290f, -0.050f)])
        {
            var blossom = middle + new Vector3(x, y, z);
            // Stems start at 0.10 above the center, below the rim at 0.172, so the basket hides
            // their roots.
            character.SetMaterial(new Vector3(0.36f, 0.62f, 0.38f), Matter.Cloth, "Chest", 0.6f).Stick(middle + new Vector3(x * 0.5f, 0.10f, z * 0.5f), blossom, 0.004f, 0.004f, 5);
            character.SetMaterial(new Vector3(0.98f, 0.95f, 0.90f), Matter.Cloth, "Chest", 0.7f).Ball(blossom, new Vector3(0.026f, 0.022f, 0.026f), 8);
        }
        // The strap points below are in model coordinates, so the basket's scale must not apply to
        // them.
        mesh.Transform = Matrix4x4.Identity;
        foreach (var side in CharacterBuilder.Sides)
            character.SetMaterial(new Vector3(0.45f, 0.29f, 0.21f), Matter.Lacquer, character.TorsoWeights(), 0.6f).Loft(6, 3, Vector3.UnitX,
                [
                    new(new Vector3(side * 0.075f, 0.93f, -0.135f), 0.014f, 0.005f), new(new Vector3(side * 0.085f, 1.062f, -0.030f), 0.014f, 0.005f),
                    new(character.PointOnTorso(side * 38, 0.96f, 0.012f), 0.014f, 0.005f), new(character.PointOnTorso(side * 62, 0.82f, 0.014f), 0.014f, 0.005f),
                ], 0.2f, 0.2f);
    }
}

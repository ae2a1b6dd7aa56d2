namespace Baker.Models;

/// <summary>A thick wool scarf around the neck. Its ends trail behind the character.</summary>
sealed class Scarf : Part
{
    public Vector3 Color { get; set; } = new(0.88f, 0.53f, 0.24f);
    public float Thickness { get; set; } = 0.031f;

    /// <summary>Length of the ends, in model units; 0 for none.</summary>
    public float Ends { get; set; } = 0.45f;

    public override void Build(CharacterBuilder character)
    {
        var (chest, neck) = (character.Skeleton["Chest"], character.Skeleton["Neck"]);
        var mesh = character.SetMaterial(Color, Matter.Cloth, _ => SkinWeights.Blend(chest, neck, 0.4f), 0.8f);
        for (var layer = 0; layer < 2; layer++)
        {
            var (height, wide) = (1.064f + layer * Thickness * 1.15f, 0.084f - layer * 0.014f);
            mesh.Brush = mesh.Brush with { Color = Color * (layer == 0 ? 1.06f : 1.14f), Strokes = Strokes.Knit, Spread = 1 };
            mesh.Hoop(22, angle => new Vector3(MathF.Sin(angle) * wide, height - (0.024f - layer * 0.014f) * MathF.Cos(angle + layer), MathF.Cos(angle) * wide * 0.95f),
                Thickness, Thickness * 0.82f, Vector3.UnitY,
                (angle, fraction) => 1 + 0.09f * MathF.Sin(angle * 3 + fraction * 14));
        }
        if (Ends <= 0) return;
        character.SetMaterial(Color, Matter.Cloth, character.BlendJoints("Chest", "Cape", 1.05f, 0.98f));
        var cape = character.Skeleton["Cape"];
        mesh.WeightsAt = point => SkinWeights.Blend(chest, cape, Curve.Step(-0.09f, -0.18f, point.Z));
        foreach (var side in CharacterBuilder.Sides)
        {
            mesh.Brush = mesh.Brush with { Color = Color * (side > 0 ? 0.95f : 1.14f), Strokes = Strokes.Knit, RepeatsAlong = 2.5f };
            var length = Ends * (side > 0 ? 0.8f : 1);
            // The ends hang down the back and a little to the left, where they are also visible from the front. In the wind, their joint lifts them.
            mesh.Loft(8, 4, new Vector3(0.7f, 0.7f, 0),
                [
                    new(new Vector3(-0.02f + side * 0.02f, 1.070f, -0.085f), 0.024f, 0.009f),
                    new(At(0.035f, 0.06f, 0.12f), 0.038f, 0.007f), new(At(0.060f, 0.34f, 0.20f + side * 0.03f), 0.048f, 0.005f),
                    new(At(0.080f, 0.66f + side * 0.05f, 0.20f - side * 0.02f), 0.054f, 0.004f), new(At(0.110f, 0.96f + side * 0.08f, 0.27f), 0.064f, 0.003f),
                ], 0.5f, 0.1f);

            Vector3 At(float outward, float down, float back) => new(-0.05f + side * outward - length * down * 0.24f, 1.070f - length * down, -0.085f - length * back);
        }
    }
}

namespace Baker.Models;

/// <summary>Boots, or low shoes with bands of cloth around the calves.</summary>
sealed class Boots : Part
{
    public Vector3 Color { get; set; } = new(0.47f, 0.29f, 0.23f);

    /// <summary>Height of the top of the boots above the ground, in model units.</summary>
    public float Top { get; set; } = 0.30f;

    /// <summary>Color of the bands of cloth above low shoes; null for boots.</summary>
    public Vector3? Bands { get; set; }

    /// <summary>Color of the upper edge; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Edge { get; set; }
    /// <summary>Color of knee guards; null for none.</summary>
    public Vector3? Knees { get; set; }

    /// <summary>Color of metal plates over shins and knees; null for none.</summary>
    public Vector3? Greaves { get; set; }

    public override void Build(CharacterBuilder character)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var weightsAt = character.LegWeights(side);
            BuildShaft(character, side, weightsAt);
            if (Knees is { } knees)
            {
                var position = new Vector3(side * 0.068f, Top + 0.056f, 0.042f);
                var weights = weightsAt(position);
                character.SetMaterial(character.Parameters.Trim, Matter.Metal, _ => weights, 0.8f).Ball(position, new Vector3(0.050f, 0.082f, 0.020f), 12);
                character.SetMaterial(knees, Matter.Cloth, _ => weights, 0.4f).Ball(position + new Vector3(0, 0, 0.005f), new Vector3(0.044f, 0.074f, 0.020f), 12);
            }
            // Use no leather texture on the foot, because the seams that are painted on it would meet at the toes.
            var mesh = character.SetMaterial(Color, Matter.Lacquer, weightsAt);
            if (Bands is not null) mesh.Loft(12, 2, Vector3.UnitX, [new(side * 0.071f, 0.100f, -0.012f, 0.033f, 0.039f), new(side * 0.072f, 0.050f, -0.006f, 0.034f, 0.046f)], 0.1f, 0.3f);
            mesh.Loft(14, 2, Vector3.UnitX,
                [
                    new(side * 0.072f, 0.050f, -0.032f, 0.027f, 0.036f, 2.4f), new(side * 0.073f, 0.056f, 0f, 0.032f, 0.040f, 2.2f),
                    new(side * 0.075f, 0.041f, 0.050f, 0.036f, 0.031f, 2.2f), new(side * 0.077f, 0.035f, 0.090f, 0.036f, 0.029f, 2.3f),
                    new(side * 0.077f, 0.031f, 0.114f, 0.029f, 0.022f, 2.3f),
                ], 0.7f, 0.5f);
            // The sole is darker than the shoe, and has a heel.
            character.SetMaterial(Darker(Color, 0.55f), Matter.Cloth, weightsAt, 0.4f).Loft(14, 2, Vector3.UnitX,
                [new(side * 0.072f, 0.013f, -0.038f, 0.025f, 0.013f, 3), new(side * 0.072f, 0.013f, -0.022f, 0.027f, 0.013f, 3), new(side * 0.073f, 0.021f, -0.008f, 0.026f, 0.005f, 3),
                    new(side * 0.076f, 0.008f, 0.062f, 0.039f, 0.008f, 3), new(side * 0.077f, 0.008f, 0.115f, 0.028f, 0.007f, 2.4f)], 0.5f, 1);
        }
    }

    void BuildShaft(CharacterBuilder character, int side, Func<Vector3, SkinWeights> weightsAt)
    {
        if (Bands is { } bands)
        {
            var mesh = character.SetMaterial(bands, Matter.Cloth, weightsAt, 0.7f);
            var turns = (int)((Top - 0.09f) / 0.030f);
            for (var i = 0; i <= turns; i++)
            {
                var height = 0.095f + i * 0.030f;
                mesh.Transform = Matrix4x4.CreateRotationZ(side * 0.14f)
                    * Matrix4x4.CreateTranslation(side * 0.070f, height, -0.011f - 0.008f * Curve.Step(0.12f, 0.22f, height) + 0.023f * Curve.Step(0.24f, 0.33f, height));
                mesh.Loft(12, 1, Vector3.UnitX, [Calf(height + 0.019f, 0), Calf(height - 0.017f, 0.0025f)], 0, 0.1f);

                Ring Calf(float at, float offset)
                {
                    var radius = 0.026f + 0.028f * Curve.Step(0.10f, 0.23f, at) - 0.004f * Curve.Step(0.25f, 0.34f, at) + offset;
                    return new Ring(0, at - height, 0, radius, radius + 0.002f);
                }
            }
            mesh.Transform = Matrix4x4.Identity;
            return;
        }
        // The calf is thickest at the back, above its middle. Leather creases at the ankle.
        (Greaves is { } greaves ? character.SetMaterial(greaves, Matter.Metal, weightsAt) : character.SetLeather(Color, weightsAt)).Loft(16, 2, Vector3.UnitX,
            [
                new(side * 0.069f, Top, 0.003f, 0.051f, 0.055f), new(side * 0.069f, Top - 0.025f, 0, 0.044f, 0.049f), new(side * 0.076f, float.Lerp(Top, 0.128f, 0.38f), -0.020f, 0.055f, 0.061f),
                new(side * 0.073f, float.Lerp(Top, 0.128f, 0.71f), -0.017f, 0.037f, 0.043f), new(side * 0.070f, 0.128f, -0.013f, 0.025f, 0.031f), new(side * 0.071f, 0.098f, -0.012f, 0.028f, 0.037f),
                new(side * 0.072f, 0.060f, -0.010f, 0.030f, 0.046f),
            ], 0.1f, 0.3f);
        if (Greaves is not null) character.Body.Ball(new Vector3(side * 0.068f, Top + 0.058f, 0.022f), new Vector3(0.059f, 0.060f, 0.062f), 14);
        if (Greaves is null)
        {
            // The top of the boot is folded down. On the outer side of the leg, the fold reaches lower.
            character.SetLeather(Darker(Color, 0.86f), weightsAt, 0.8f)
                .Shell(0, 360, 16, 2, [new(side * 0.070f, Top + 0.008f, 0, 0.056f, 0.060f), new(side * 0.070f, Top - 0.042f, -0.002f, 0.064f, 0.068f)], 0.010f, Slant);
            character.SetMaterial(Edge ?? character.Parameters.Trim, Matter.Lacquer, weightsAt, 0.5f)
                .Shell(0, 360, 16, 1, [new(side * 0.070f, Top - 0.038f, -0.002f, 0.066f, 0.070f), new(side * 0.070f, Top - 0.049f, -0.002f, 0.067f, 0.071f)],
                0.009f, (angle, _, point) => Slant(angle, 1, point));
        }
        else character.SetMaterial(Edge ?? character.Parameters.Trim, Matter.Lacquer, weightsAt, 0.6f)
            .Shell(0, 360, 14, 1, [new(side * 0.070f, Top + 0.005f, 0, 0.060f, 0.063f), new(side * 0.070f, Top - 0.014f, 0, 0.058f, 0.061f)], 0.012f);

        Vector3 Slant(float angle, float fraction, Vector3 point) => point with { Y = point.Y - fraction * 0.016f * (1 + side * MathF.Sin(angle)) };
    }
}

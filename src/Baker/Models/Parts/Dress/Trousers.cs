namespace Baker.Models;

/// <summary>Tight trousers, or wide ones that end above the ankles.</summary>
sealed class Trousers : Part
{
    public Vector3 Color { get; set; } = new(0.36f, 0.29f, 0.38f);

    /// <summary>Half the width of a leg at the hem, in model units; 0 for tight trousers.</summary>
    public float Wide { get; set; }

    /// <summary>Height of the hem of wide trousers above the ground, in model units.</summary>
    public float Hem { get; set; } = 0.22f;

    /// <summary>True to show the character's large embroidered picture on the right leg of wide trousers.</summary>
    public bool Crest { get; set; }

    public override void Build(CharacterBuilder character)
    {
        character.SetMaterial(Color, Matter.Cloth, "Hips").Loft(16, 2, Vector3.UnitX, [new(0, 0.70f, 0, 0.102f, 0.090f), new(0, 0.62f, 0, 0.112f, 0.094f),
            new(0, 0.580f, 0, 0.088f, 0.076f)], 0.3f, 0.25f);
        foreach (var side in CharacterBuilder.Sides)
        {
            var mesh = character.SetMaterial(Color, Matter.Cloth, character.LegWeights(side));
            if (Wide == 0)
            {
                // The legs are thin at the ankles, where boots hide them.
                mesh.Loft(12, 2, Vector3.UnitX,
                    [
                        new(side * 0.055f, 0.62f, 0, 0.066f, 0.072f), new(side * 0.061f, 0.49f, 0.003f, 0.060f, 0.066f),
                        new(side * 0.067f, 0.385f, 0.003f, 0.043f, 0.046f), new(side * 0.069f, 0.345f, 0.001f, 0.037f, 0.040f),
                        new(side * 0.071f, 0.25f, -0.009f, 0.038f, 0.043f), new(side * 0.071f, 0.12f, -0.013f, 0.014f, 0.016f),
                    ], 0, 0);
                continue;
            }
            mesh.WeightsAt = character.TrouserWeights(side);
            mesh.Brush = mesh.Brush with { Strokes = Strokes.Drape, Spread = 1 };
            Ring[] leg = [new(side * 0.056f, 0.66f, 0, 0.066f, 0.068f), new(side * 0.064f, 0.48f, 0, float.Lerp(0.070f, Wide, 0.35f), float.Lerp(0.066f, Wide, 0.25f)),
                new(side * (Wide + 0.004f), Hem, -0.004f, Wide, Wide * 1.12f)];
            mesh.Shell(0, 360, 24, 4, leg, 0.010f, Fold, Shade, Darker(Color));
            if (Crest && side > 0) AddCrest(character, leg, yaw: 0.6f, half: 0.95f, from: 0.44f, until: 0.93f, Fold, Shade);
            character.SetMaterial(character.Parameters.Trim, Matter.Cloth, character.TrouserWeights(side), 0.6f);
            mesh.Shell(0, 360, 24, 1, [leg[2].Wider(0.002f) with { Center = leg[2].Center + new Vector3(0, 0.022f, 0) }, leg[2].Wider(0.005f)],
                0.018f, (angle, fraction, point) => Fold(angle, 0.95f, point));

            float Shade(float angle, float fraction) => 1 - 0.22f * Curve.Step(0.3f, 0.95f, 0.5f - Curve.FoldHeight(angle * 6) * 0.5f) * fraction;

            Vector3 Fold(float angle, float fraction, Vector3 point)
            {
                var center = Vector3.Lerp(leg[0].Center, leg[2].Center, fraction);
                var swell = 1 + Curve.FoldHeight(angle * 6) * 0.05f * fraction;
                return new Vector3(center.X + (point.X - center.X) * swell, point.Y, center.Z + (point.Z - center.Z) * swell);
            }
        }
    }
}

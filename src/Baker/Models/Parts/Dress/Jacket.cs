namespace Baker.Models;

/// <summary>A jacket, shirt or upper half of a coat. It covers chest and arms.</summary>
sealed class Jacket : Part
{
    public Vector3 Color { get; set; } = new(0.73f, 0.23f, 0.17f);

    /// <summary>Color of the sleeves; null to use the color of the jacket.</summary>
    public Vector3? Sleeve { get; set; }

    /// <summary>Color of the edges; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Edge { get; set; }
    public Vector3 Lining { get; set; } = new(0.95f, 0.89f, 0.80f);

    /// <summary>End of the sleeves, from 0 (shoulder) to 1 (wrist).</summary>
    public float Reach { get; set; } = 0.94f;

    /// <summary>Half the width of the sleeve at its end, in model units.</summary>
    public float Cuff { get; set; } = 0.052f;

    /// <summary>How far a wide sleeve hangs below the arm, in model units.</summary>
    public float Hang { get; set; }

    /// <summary>Extra width of the sleeve at the shoulder, in model units.</summary>
    public float Puff { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(Color, Matter.Cloth, character.TorsoWeights());
        mesh.TextureCoordinatesAt = point => new Vector2(point.X / 0.30f + 0.5f, (int)Strokes.Gathers + Math.Clamp((1.09f - point.Y) / 0.40f, 0.02f, 0.98f));
        // The jacket ends at the hips, where a skirt or trousers cover it.
        mesh.Loft(20, 3, Vector3.UnitX, [Ring.Interpolate([.. character.Torso[1..3]], 0.5f), .. character.Torso[2..]], 0, 0);
        mesh.TextureCoordinatesAt = null;
        foreach (var side in CharacterBuilder.Sides) BuildSleeve(character, side);
    }

    void BuildSleeve(CharacterBuilder character, int side)
    {
        var along = Vector3.Normalize(character.PointOnArm(side, 1) - character.PointOnArm(side, 0));
        // In the rest pose, the arms hang down and a wide sleeve points backward. When an animation raises the forearm, this side of the sleeve points down.
        var back = new Vector3(0, 0, -Hang);
        var depth = Cuff + Hang * 0.6f;
        var width = MathF.Max(0.041f, MathF.Min(Cuff, 0.056f));
        // A long, narrow sleeve is tight at its end. Above that, the cloth is wider and falls over the end.
        var full = Hang == 0 && Reach > 0.6f ? 0.014f : 0;
        ReadOnlySpan<Ring> rings =
        [
            new(character.PointOnArm(side, 0), 0.039f + Puff * 0.3f, 0.046f + Puff * 0.3f), new(character.PointOnArm(side, Reach * 0.27f), 0.043f + Puff, 0.049f + Puff),
            new(character.PointOnArm(side, Reach * 0.55f), 0.036f + Puff * 0.7f, 0.041f + Puff * 0.7f),
                new(character.PointOnArm(side, Reach * 0.80f) + back * 0.75f, width * 0.98f + full, float.Lerp(0.046f, depth, 0.70f) + full),
            new(character.PointOnArm(side, Reach) + back, width, depth * 0.97f),
        ];
        var sleeve = Ring.Smooth(rings, 4);
        var last = sleeve[^1];
        var weightsAt = Hang > 0.02f ? character.SleeveWeights(side) : character.ArmWeights(side);
        var mesh = character.SetMaterial(Sleeve ?? Color, Matter.Cloth, weightsAt);
        mesh.Brush = mesh.Brush with { EndColor = Darker(Sleeve ?? Color, 0.86f) };
        mesh.TextureCoordinatesAt = point => character.FoldCoordinates(side, point, MathF.Max(Reach, 0.6f));
        // Use a thinner outline at the elbow. When the arm bends, a thick one would stick out between the folded parts of the sleeve.
        mesh.OutlineFactorAt = point => 1 - 0.7f * MathF.Exp(-MathF.Pow((point.Y - character.PointOnArm(side, 0.53f).Y) / 0.035f, 2));
        mesh.Loft(20, 1, Vector3.UnitX, sleeve, 0.85f, 0, (angle, fraction) => Wave(angle, fraction * (sleeve.Length - 1)), along: along);
        (mesh.TextureCoordinatesAt, mesh.OutlineFactorAt) = (null, null);
        character.SetEdgeMaterial(Edge, weightsAt, 0.7f)
            .Loft(20, 1, Vector3.UnitX, [sleeve[^2].Wider(-0.002f), sleeve[^2].Wider(0.004f), last.Wider(0.005f), last.Wider(-0.008f)], 0, 0,
                (angle, fraction) => Wave(angle, sleeve.Length - 2 + Math.Clamp(fraction * 3 - 1, 0, 1)), along: along);
        character.SetMaterial(Darker(Lining, 0.74f), Matter.Cloth, weightsAt, 0.3f)
            .Loft(20, 1, Vector3.UnitX, [last.Wider(-0.008f), sleeve[^4].Wider(-0.012f), new Ring(sleeve[^4].Center, 0.001f, 0.001f)],
                0, 0, (angle, fraction) => Wave(angle, sleeve.Length - 1 - fraction * 6), along: along);

        // Returns a factor for the radius of a sleeve, which gives it folds. The folds get deeper toward the end of the sleeve.
        float Wave(float angle, float station) => 1 + MathF.Max(full * 4, MathF.Min(0.11f, Hang * 2)) * Curve.Step(sleeve.Length * 0.45f, sleeve.Length - 1, station) * MathF.Sin(angle * 4 + 0.9f);
    }
}

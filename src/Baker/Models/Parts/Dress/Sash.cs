namespace Baker.Models;

/// <summary>A wide cloth belt with a metal band and a knot at the left hip.</summary>
sealed class Sash : Part
{
    public Vector3 Color { get; set; } = new(0.29f, 0.21f, 0.35f);

    /// <summary>Color of the metal band; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Band { get; set; }

    /// <summary>Length of the hanging ends, in model units; 0 for a belt without a knot.</summary>
    public float Ends { get; set; } = 0.20f;

    /// <summary>Position of the knot around the waist, in degrees; 0 is the front. Negative values are on the character's left.</summary>
    public float Knot { get; set; } = -38;

    public override void Build(CharacterBuilder character)
    {
        var torso = character.TorsoWeights();
        // The cloth is wound around the waist three times. Each winding is a little slanted.
        character.SetMaterial(Color, Matter.Cloth, torso).Shell(0, 360, 24, 4,
            [new(0, 0.815f, 0.005f, 0.099f, 0.086f), new(0, 0.790f, 0.005f, 0.098f, 0.086f),
                new(0, 0.740f, 0.002f, 0.111f, 0.100f), new(0, 0.714f, 0, 0.122f, 0.110f)], 0.016f,
            (angle, fraction, point) => Vector3.Lerp(point, new Vector3(0, point.Y, 0), 0.024f * (1 - Winding(angle, fraction))),
            (angle, fraction) => 1 - 0.24f * Curve.Step(0.1f, -1, Winding(angle, fraction)));
        character.SetMaterial(Band ?? character.Parameters.Trim, Matter.Metal, torso, 0.7f)
            .Shell(0, 360, 20, 1, [new(0, 0.774f, 0.004f, 0.106f, 0.094f), new(0, 0.756f, 0.003f, 0.110f, 0.098f)], 0.008f);
        static float Winding(float angle, float fraction) => Curve.FoldHeight((fraction * 3 + 0.16f * MathF.Sin(angle + 1) + 0.5f) * MathF.Tau);

        if (Ends <= 0) return;

        var skirt = character.SkirtWeights();
        var mesh = character.SetMaterial(Color, Matter.Cloth, skirt);
        var knot = character.PointOnTorso(Knot, 0.757f, 0.024f);
        var (sin, cos) = MathF.SinCos(Curve.Radians(Knot));
        var (outward, across) = (new Vector3(sin, 0, cos), new Vector3(cos, 0, -sin));
        foreach (var (shift, fraction, bend) in ((float, float, float)[])[(0.012f, 1, 0.008f), (-0.014f, 0.78f, -0.014f)])
        {
            var length = Ends * fraction;
            var start = knot + across * shift;
            AddRibbon(mesh, across,
                [
                    new(start, 0.012f, 0.007f), new(start + outward * 0.040f - across * bend * 0.3f - Vector3.UnitY * length * 0.22f, 0.017f, 0.008f),
                    new(start + outward * 0.056f - across * bend * 0.5f - Vector3.UnitY * length * 0.58f, 0.023f, 0.007f),
                    new(start + outward * (0.058f + length * 0.09f) + across * bend - Vector3.UnitY * length * 0.92f, 0.029f, 0.005f),
                ]);
        }
        // Add two loops, and the knot that holds them together.
        character.SetMaterial(Color, Matter.Cloth, torso);
        foreach (var side in CharacterBuilder.Sides)
            mesh.Loft(10, 3, Vector3.UnitY,
                [
                    new(knot, 0.010f, 0.008f), new(knot + across * (side * 0.026f) + outward * 0.012f + Vector3.UnitY * 0.004f, 0.018f, 0.010f),
                    new(knot + across * (side * 0.047f) + outward * 0.004f - Vector3.UnitY * 0.012f, 0.013f, 0.008f),
                ], 0.2f, 0.6f);
        mesh.Brush = mesh.Brush with { Color = Color * 0.94f };
        mesh.Ball(knot + outward * 0.008f, new Vector3(0.016f, 0.021f, 0.016f), 10);
    }
}

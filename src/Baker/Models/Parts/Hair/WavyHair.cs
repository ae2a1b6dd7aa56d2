namespace Baker.Models;

/// <summary>Loose hair in large waves: one surface down the back, and single locks in front of the shoulders.</summary>
sealed class WavyHair : Part
{
    const int strands = 11;

    /// <summary>How far below the center of the head the hair ends, in model units.</summary>
    public float Length { get; set; } = 0.62f;

    /// <summary>Extra distance between hair and head where the hair is widest, in model units.</summary>
    public float Volume { get; set; } = 0.12f;

    /// <summary>How far the hair waves in and out, in model units.</summary>
    public float Waves { get; set; } = 0.055f;

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = LongHair.PrepareMesh(character);
        var color = character.Parameters.Hair;
        mesh.Brush = mesh.Brush with { Color = color * 0.96f, EndColor = color * 1.25f, Spread = 3 };
        mesh.Shell(66, 294, 86, 22, [new(CharacterBuilder.HeadCenter, 0.1f, 0.1f), new(CharacterBuilder.HeadCenter - Vector3.UnitY, 0.1f, 0.1f)], 0.014f,
            (angle, fraction, _) => PointAt(angle, fraction * (1 - 0.24f * MathF.Sqrt(GrooveAt(angle)) * fraction), 0.020f * (1 - GrooveAt(angle) * Curve.Step(0.05f, 0.20f, fraction))),
            (angle, fraction) => 1 - 0.50f * GrooveAt(angle) * Curve.Step(0.05f, 0.25f, fraction));
        Soften();

        mesh.Brush = mesh.Brush with { Spread = 0.45f };
        var rings = new Ring[12];
        foreach (var side in CharacterBuilder.Sides)
            foreach (var (yaw, length, width) in ((float, float, float)[])[(53, 0.66f, 0.036f), (70, 0.84f, 0.042f), (88, 0.74f, 0.034f)])
            {
                for (var i = 0; i < rings.Length; i++)
                {
                    var fraction = i / (rings.Length - 1f);
                    var shape = MathF.Min(0.4f + 2 * fraction, MathF.Sqrt(1.02f - fraction));
                    // The locks of hair in front of the shoulders lie on the chest.
                    var offset = 0.018f * Curve.Step(0, 0.3f, fraction) + 0.09f * MathF.Cos(Curve.Radians(yaw)) * Curve.Step(0.30f, 0.65f, fraction);
                    rings[i] = new Ring(PointAt(Curve.Radians(side * yaw), fraction * length, offset), width * shape, 0.020f * shape);
                }
                var (sin, cos) = MathF.SinCos(Curve.Radians(side * yaw));
                mesh.Loft(8, 2, new Vector3(cos, 0, -sin), rings, 0, 0.4f);
                Soften();
            }
        mesh.OutlineFactorAt = null;

        // Let the light fall on the hair as on one round shape, but on some strands more than on others, so that their highlights differ.
        void Soften() => mesh.RoundNormals(CharacterBuilder.HeadCenter - new Vector3(0, 0.10f, 0.06f), point =>
        {
            var angle = MathF.Atan2(point.X, point.Z);
            return 0.60f + 0.16f * MathF.Sin(7 * angle + 1.4f * MathF.Sin(3 * angle));
        });
    }

    /// <summary>Returns 1 in the groove between two strands, and 0 on a strand. The strands have different widths.</summary>
    static float GrooveAt(float angle) => MathF.Pow(1 - MathF.Abs(MathF.Sin((angle + 0.09f * MathF.Sin(angle * 5)) * strands / 2)), 1.6f);

    /// <summary>Returns a point on the outer side of the hair.</summary>
    /// <param name="fraction">Position between the top of the head (0) and the ends of the hair (1).</param>
    /// <param name="distance">Extra distance from the head, in model units.</param>
    Vector3 PointAt(float angle, float fraction, float distance)
    {
        var front = MathF.Max(0, MathF.Cos(angle));
        // Place more points near the top of the head, where the hair curves most.
        fraction = MathF.Pow(fraction, 1.3f);
        var height = CharacterBuilder.SkullHeight - (Length * (1 - 0.2f * front) + CharacterBuilder.SkullHeight) * fraction;
        // Neighboring strands wave almost in the same way, so that the outline of the whole hair is wavy, too.
        var wave = MathF.Sin(fraction * 13 + 0.8f * MathF.Cos(angle * 2)) * Curve.Step(0.12f, 0.4f, fraction);
        // The hair lies flat on the cheeks. Below the cheeks, it gets wider.
        distance += 0.012f + Hair.ExtraThickness(height) + 0.028f * (1 - 1.2f * front) * Curve.Step(0, 0.26f, fraction)
            + Volume * MathF.Max(0, 1 - 1.6f * front) * MathF.Sin(MathF.Min(1, fraction * 1.15f) * MathF.PI * 0.8f) * Curve.Step(0.12f, 0.55f, fraction) + Waves * wave;
        return CharacterBuilder.PointOnHead((angle + 0.07f * MathF.Cos(fraction * 13) * Curve.Step(0.2f, 0.5f, fraction)) * 180 / MathF.PI, height, distance, -0.02f);
    }
}

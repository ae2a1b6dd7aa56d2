namespace Baker.Figures;

/// <summary>Loose hair that falls in great waves, as one body down her back and in single locks before her shoulders.</summary>
sealed class WavyHair : Part
{
    const int strands = 11;

    /// <summary>How far below the middle of the head it ends.</summary>
    public float Length { get; set; } = 0.62f;

    /// <summary>How far it stands off at its widest.</summary>
    public float Volume { get; set; } = 0.12f;

    /// <summary>How strongly it waves.</summary>
    public float Waves { get; set; } = 0.055f;

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var mesh = LongHair.Use(figure);
        var color = figure.Sheet.Hair;
        mesh.Brush = mesh.Brush with { Color = color * 0.96f, End = color * 1.25f, Spread = 3 };
        mesh.Shell(66, 294, 86, 22, [new(Figure.Head, 0.1f, 0.1f), new(Figure.Head - Vector3.UnitY, 0.1f, 0.1f)], 0.014f,
            (angle, share, _) => At(angle, share * (1 - 0.24f * MathF.Sqrt(Between(angle)) * share), 0.020f * (1 - Between(angle) * Curve.Step(0.05f, 0.20f, share))),
            (angle, share) => 1 - 0.50f * Between(angle) * Curve.Step(0.05f, 0.25f, share));
        Soften();

        mesh.Brush = mesh.Brush with { Spread = 0.45f };
        var rings = new Ring[12];
        foreach (var side in Figure.Sides)
            foreach (var (yaw, length, width) in ((float, float, float)[])[(53, 0.66f, 0.036f), (70, 0.84f, 0.042f), (88, 0.74f, 0.034f)])
            {
                for (var i = 0; i < rings.Length; i++)
                {
                    var share = i / (rings.Length - 1f);
                    var shape = MathF.Min(0.4f + 2 * share, MathF.Sqrt(1.02f - share));
                    // What falls in front lies on her chest.
                    var off = 0.018f * Curve.Step(0, 0.3f, share) + 0.09f * MathF.Cos(Curve.Radians(yaw)) * Curve.Step(0.30f, 0.65f, share);
                    rings[i] = new Ring(At(Curve.Radians(side * yaw), share * length, off), width * shape, 0.020f * shape);
                }
                var (sin, cos) = MathF.SinCos(Curve.Radians(side * yaw));
                mesh.Loft(8, 2, new Vector3(cos, 0, -sin), rings, 0, 0.4f);
                Soften();
            }
        mesh.Thin = null;

        // All shade as one, but light lies higher on some strands than on others.
        void Soften() => mesh.Soften(Figure.Head - new Vector3(0, 0.10f, 0.06f), point =>
        {
            var angle = MathF.Atan2(point.X, point.Z);
            return 0.60f + 0.16f * MathF.Sin(7 * angle + 1.4f * MathF.Sin(3 * angle));
        });
    }

    /// <summary>1 in the furrow between two strands, 0 on them. They are not equally wide.</summary>
    static float Between(float angle) => MathF.Pow(1 - MathF.Abs(MathF.Sin((angle + 0.09f * MathF.Sin(angle * 5)) * strands / 2)), 1.6f);

    /// <summary>A point of the outermost hair, by its share of the way down.</summary>
    Vector3 At(float angle, float share, float off)
    {
        var front = MathF.Max(0, MathF.Cos(angle));
        // It covers the cap from the crown on, and most points are where that is round.
        share = MathF.Pow(share, 1.3f);
        var height = Figure.Crown - (Length * (1 - 0.2f * front) + Figure.Crown) * share;
        // Neighbours wave nearly alike, so that the outline does, too.
        var wave = MathF.Sin(share * 13 + 0.8f * MathF.Cos(angle * 2)) * Curve.Step(0.12f, 0.4f, share);
        // It lies on her cheeks, and has its volume below them.
        off += 0.012f + Hair.Crown(height) + 0.028f * (1 - 1.2f * front) * Curve.Step(0, 0.26f, share)
            + Volume * MathF.Max(0, 1 - 1.6f * front) * MathF.Sin(MathF.Min(1, share * 1.15f) * MathF.PI * 0.8f) * Curve.Step(0.12f, 0.55f, share) + Waves * wave;
        return Figure.OnHead((angle + 0.07f * MathF.Cos(share * 13) * Curve.Step(0.2f, 0.5f, share)) * 180 / MathF.PI, height, off, -0.02f);
    }
}

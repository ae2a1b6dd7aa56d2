namespace Baker.Figures;

/// <summary>What covers chest and arms.</summary>
sealed class Jacket : Part
{
    public Vector3 Color { get; set; } = new(0.73f, 0.23f, 0.17f);

    /// <summary>The sleeves' colour where it differs.</summary>
    public Vector3? Sleeve { get; set; }
    public Vector3? Edge { get; set; }
    public Vector3 Lining { get; set; } = new(0.95f, 0.89f, 0.80f);

    /// <summary>Where the sleeve ends: 1 at the wrist.</summary>
    public float Reach { get; set; } = 0.94f;

    /// <summary>Half the width of its end, and how far it hangs below the arm.</summary>
    public float Cuff { get; set; } = 0.052f;
    public float Hang { get; set; }

    /// <summary>How much it swells at the shoulder.</summary>
    public float Puff { get; set; }

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(Color, Matter.Cloth, figure.HangOnTorso());
        mesh.Picture = point => new Vector2(point.X / 0.30f + 0.5f, (int)Strokes.Gathers + Math.Clamp((1.09f - point.Y) / 0.40f, 0.02f, 0.98f));
        // It ends at the hips, above whatever she wears below.
        mesh.Loft(20, 3, Vector3.UnitX, [Ring.Along([.. figure.Torso[1..3]], 0.5f), .. figure.Torso[2..]], 0, 0);
        mesh.Picture = null;
        foreach (var side in Figure.Sides) BuildSleeve(figure, side);
    }

    void BuildSleeve(Figure figure, int side)
    {
        var along = Vector3.Normalize(figure.OnArm(side, 1) - figure.OnArm(side, 0));
        // It hangs backward, so that it hangs down once the arm is raised.
        var back = new Vector3(0, 0, -Hang);
        var depth = Cuff + Hang * 0.6f;
        var width = MathF.Max(0.041f, MathF.Min(Cuff, 0.056f));
        // A long narrow one is gathered at its end, and falls over that.
        var full = Hang == 0 && Reach > 0.6f ? 0.014f : 0;
        ReadOnlySpan<Ring> rings =
        [
            new(figure.OnArm(side, 0), 0.039f + Puff * 0.3f, 0.046f + Puff * 0.3f), new(figure.OnArm(side, Reach * 0.27f), 0.043f + Puff, 0.049f + Puff),
            new(figure.OnArm(side, Reach * 0.55f), 0.036f + Puff * 0.7f, 0.041f + Puff * 0.7f),
                new(figure.OnArm(side, Reach * 0.80f) + back * 0.75f, width * 0.98f + full, float.Lerp(0.046f, depth, 0.70f) + full),
            new(figure.OnArm(side, Reach) + back, width, depth * 0.97f),
        ];
        var sleeve = Ring.Smooth(rings, 4);
        var last = sleeve[^1];
        var hang = Hang > 0.02f ? figure.HangAsSleeve(side) : figure.HangOnArm(side);
        var mesh = figure.Use(Sleeve ?? Color, Matter.Cloth, hang);
        mesh.Brush = mesh.Brush with { End = Darker(Sleeve ?? Color, 0.86f) };
        mesh.Picture = point => figure.OnSleeve(side, point, MathF.Max(Reach, 0.6f));
        // Where the arm bends, a line would stick out of the fold.
        mesh.Thin = point => 1 - 0.7f * MathF.Exp(-MathF.Pow((point.Y - figure.OnArm(side, 0.53f).Y) / 0.035f, 2));
        mesh.Loft(20, 1, Vector3.UnitX, sleeve, 0.85f, 0, (angle, share) => Wave(angle, share * (sleeve.Length - 1)), along: along);
        (mesh.Picture, mesh.Thin) = (null, null);
        figure.UseEdge(Edge, hang, 0.7f)
            .Loft(20, 1, Vector3.UnitX, [sleeve[^2].Wider(-0.002f), sleeve[^2].Wider(0.004f), last.Wider(0.005f), last.Wider(-0.008f)], 0, 0,
                (angle, share) => Wave(angle, sleeve.Length - 2 + Math.Clamp(share * 3 - 1, 0, 1)), along: along);
        figure.Use(Darker(Lining, 0.74f), Matter.Cloth, hang, 0.3f)
            .Loft(20, 1, Vector3.UnitX, [last.Wider(-0.008f), sleeve[^4].Wider(-0.012f), new Ring(sleeve[^4].Center, 0.001f, 0.001f)],
                0, 0, (angle, share) => Wave(angle, sleeve.Length - 1 - share * 6), along: along);

        // What hangs wide or is gathered falls in folds, deeper toward the hem.
        float Wave(float angle, float station) => 1 + MathF.Max(full * 4, MathF.Min(0.11f, Hang * 2)) * Curve.Step(sleeve.Length * 0.45f, sleeve.Length - 1, station) * MathF.Sin(angle * 4 + 0.9f);
    }
}

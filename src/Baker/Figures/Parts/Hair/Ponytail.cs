namespace Baker.Figures;

/// <summary>Hair tied together behind and falling down the back.</summary>
sealed class Ponytail : Part
{
    public float Length { get; set; } = 0.55f;
    public float Thickness { get; set; } = 0.062f;

    /// <summary>How high it is tied, from the usual place at the crown.</summary>
    public float Height { get; set; }

    /// <summary>How far it falls to her left, so that it is seen from the front as well.</summary>
    public float Aside { get; set; }

    /// <summary>The tie's colour; a ribbon has two ends, a cuff of metal none.</summary>
    public Vector3 Tie { get; set; } = new(0.78f, 0.27f, 0.18f);
    public bool Ribbon { get; set; } = true;

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var root = new Vector3(-Aside * 0.45f, 1.515f + Height, -0.165f + (Height > 0 ? Height : Height * 0.12f));
        var mesh = figure.Use(Tie, Ribbon ? Matter.Cloth : Matter.Metal, "Head");
        var wide = Ribbon ? 0.046f : 0.056f;
        mesh.Loft(12, 1, Vector3.UnitX, [new(root + new Vector3(0, -0.016f, 0.028f), wide, wide), new(root + new Vector3(0, 0.012f, -0.022f), wide, wide)], 0.4f, 0.4f);

        var (head, tail, end) = (figure.Skeleton["Head"], figure.Skeleton["Tail"], figure.Skeleton["Tail2"]);
        var turn = root.Y - 0.115f;
        figure.Use(figure.Sheet.Hair, Matter.Hair, point => point.Y > turn
            ? Hold.Between(tail, head, Curve.Step(turn + 0.06f, turn + 0.12f, point.Y))
            : Hold.Between(end, tail, Curve.Step(turn - 0.25f, turn - 0.05f, point.Y)));
        // High up it rises like a fountain before it falls.
        var rise = MathF.Max(0.04f, 0.075f + Height * 1.2f);
        // They fan out, so that some of it is seen on both sides of her neck, and each ends in a point of its own.
        ReadOnlySpan<(float X, float Length, float Radius, float Z, float Curl)> strands =
            [(0, 1, 1, 0, -0.03f), (0.85f, 0.84f, 0.62f, 0.030f, 0.05f), (-0.9f, 0.90f, 0.62f, 0.022f, -0.06f), (0.45f, 0.66f, 0.46f, -0.052f, 0.09f), (-0.5f, 0.74f, 0.46f, -0.046f, 0.03f)];
        foreach (var (x, length, radius, z, curl) in strands)
        {
            var (fall, width) = (Length * length, Thickness * radius);
            // Light comes through its end.
            mesh.Brush = mesh.Brush with { Color = figure.Sheet.Hair * (0.84f + 0.14f * radius), End = figure.Sheet.Hair * 1.2f };
            Vector3 At(float outward, float y, float back, float aside = 0) => root + new Vector3(x * Thickness * outward - Aside * MathF.Min(1, outward - 0.2f) + aside * Length, y, back + z);
            mesh.Loft(12, 3, Vector3.UnitX,
                [
                    new(At(0.2f, 0, 0), 0.032f * radius, 0.032f * radius), new(At(0.5f, rise * 0.62f, -0.030f), width * 0.66f, width * 0.66f),
                    new(At(0.8f, rise, -0.100f), width * 0.92f, width * 0.90f), new(At(1, rise * 0.25f, -0.180f), width * 1.08f, width * 0.94f),
                    new(At(1.1f, -fall * 0.28f, -0.200f, -curl * 0.5f - 0.04f), width, width * 0.80f), new(At(1.2f, -fall * 0.56f, -0.160f, curl * 0.2f - 0.06f), width * 0.80f, width * 0.58f),
                    new(At(1.4f, -fall * 0.82f, -0.160f, curl - 0.04f), width * 0.48f, width * 0.34f), new(At(1.7f, -fall, -0.230f, curl * 2 - 0.10f), width * 0.03f, width * 0.03f),
                ], 0, 0.5f, (angle, share) => 1 + 0.06f * MathF.Cos(angle * 4) * share);
            // Together they shade as one round fall, light in front.
            mesh.Soften(root + new Vector3(-Aside, -Length * 0.4f, -0.32f), _ => 0.55f);
        }
        if (!Ribbon) return;
        figure.Use(Tie, Matter.Cloth, "Tail");
        foreach (var side in Figure.Sides)
            mesh.Loft(8, 3, Vector3.UnitX,
                [
                    new(root + new Vector3(side * 0.03f, 0, -0.02f), 0.010f, 0.005f), new(root + new Vector3(side * 0.085f, -0.02f, -0.055f), 0.019f, 0.005f),
                    new(root + new Vector3(side * 0.092f, -0.15f, -0.09f), 0.017f, 0.004f), new(root + new Vector3(side * 0.105f, -0.27f, -0.07f), 0.022f, 0.003f),
                ], 0.5f, 0.2f);
    }
}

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
        // They fan out, so that some of it is seen on both sides of her neck, and each ends in a point of its own.
        ReadOnlySpan<(float X, float Length, float Radius, float Z, float Curl)> strands =
            [(0, 1, 1, 0, -0.03f), (0.85f, 0.84f, 0.62f, 0.030f, 0.05f), (-0.9f, 0.90f, 0.62f, 0.022f, -0.06f), (0.45f, 0.66f, 0.46f, -0.052f, 0.09f), (-0.5f, 0.74f, 0.46f, -0.046f, 0.03f)];
        foreach (var (x, length, radius, z, curl) in strands)
        {
            var (fall, width) = (Length * length, Thickness * radius);
            // Light comes through its end.
            mesh.Brush = mesh.Brush with { Color = figure.Sheet.Hair * (0.70f + 0.24f * radius), End = figure.Sheet.Hair * 1.2f };
            Vector3 At(float outward, float y, float back, float aside = 0) => root + new Vector3(x * Thickness * outward - Aside * MathF.Min(1, outward - 0.2f) + aside * Length, y, back + z);
            mesh.Loft(10, 3, Vector3.UnitX,
                [
                    new(At(0.2f, 0, 0), 0.028f * radius, 0.028f * radius), new(At(0.6f, 0.075f, -0.046f), width * 0.62f, width * 0.66f),
                    new(At(0.9f, 0.050f, -0.098f, 0.01f), width * 0.78f, width * 0.80f), new(At(1, -0.07f, -0.136f, -0.03f), width * 0.94f, width * 0.9f),
                    new(At(1.1f, -fall * 0.42f, -0.138f, -curl * 0.5f - 0.08f), width * 1.14f, width * 0.82f),
                    new(At(1.4f, -fall * 0.74f, -0.098f, curl * 0.6f - 0.02f), width * 0.76f, width * 0.52f), new(At(1.7f, -fall, -0.160f, curl * 2 - 0.13f), width * 0.03f, width * 0.03f),
                ], 0, 0.5f, (angle, share) => 1 + 0.07f * MathF.Cos(angle * 4) * share);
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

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

    /// <summary>How far its locks wave, each its own way.</summary>
    public float Curls { get; set; }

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
        figure.Use(figure.Sheet.Hair, Matter.Hair, point => point.Y > turn - 0.08f
            ? Hold.Between(tail, head, Curve.Step(turn - 0.08f, turn + 0.16f, point.Y))
            : Hold.Between(end, tail, Curve.Step(turn - 0.35f, turn - 0.08f, point.Y)));
        BuildLocks(figure, root);
        if (!Ribbon) return;
        figure.Use(Tie, Matter.Cloth, "Tail");
        foreach (var side in Figure.Sides)
            Streamer(mesh, new Vector3(0.8f, 0, side * 0.6f),
                [
                    new(root + new Vector3(side * 0.03f, 0, -0.02f), 0.010f, 0.005f), new(root + new Vector3(side * 0.085f, -0.02f, -0.055f), 0.024f, 0.006f),
                    new(root + new Vector3(side * 0.092f, -0.15f, -0.09f), 0.026f, 0.005f), new(root + new Vector3(side * 0.105f, -0.27f, -0.07f), 0.030f, 0.004f),
                ]);
    }

    /// <summary>Flat locks round a fuller one in the middle, each as long as it likes, so that the fall opens toward its ends.</summary>
    void BuildLocks(Figure figure, Vector3 root)
    {
        var mesh = figure.Body;
        // High up it rises like a fountain before it falls.
        var rise = MathF.Max(0.04f, 0.075f + Height * 1.2f);
        var around = figure.Detail < 0.5f ? 5 : figure.Detail < 1 ? 7 : 12;
        for (var i = 0; i <= around; i++)
        {
            var isMiddle = i == around;
            var isLoose = !isMiddle && i % 4 == 3;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            var fall = Length * (isMiddle ? 0.80f : (isLoose ? 0.92f : 0.86f) + 0.14f * MathF.Sin(i * 2.4f + 1));
            var curl = 0.05f * MathF.Sin(i * 1.7f);
            ReadOnlySpan<(float Aside, float Y, float Z, float Radius, float Shape)> way =
            [
                (0, 0, 0, 0.38f, 1), (0.2f, rise * 0.70f, -0.034f, 0.62f, 1), (0.5f, rise, -0.100f, 0.84f, 1), (0.7f, rise * 0.72f, -0.160f, 0.96f, 1), (0.8f, rise * 0.05f - 0.02f, -0.196f, 1.02f, 1),
                (0.9f, fall * -0.20f, -0.208f, 1.04f, 1), (1, fall * -0.42f, -0.190f, 1, 1), (1, fall * -0.64f, -0.170f, 0.96f, 0.88f),
                (1, fall * -0.84f, -0.168f, 0.98f, 0.56f), (1, -fall, -0.205f, 1.20f, 0.04f),
            ];
            var rings = new Ring[way.Length];
            for (var k = 0; k < rings.Length; k++)
            {
                var (aside, y, z, radius, shape) = way[k];
                // Across the way, which lies level at the top and falls behind.
                var (before, after) = (way[Math.Max(k - 1, 0)], way[Math.Min(k + 1, rings.Length - 1)]);
                var outward = Vector3.Normalize(new Vector3(0, before.Z - after.Z, after.Y - before.Y));
                var off = isMiddle ? 0 : (isLoose ? 0.86f : 0.66f) * radius * Thickness;
                var share = k / (rings.Length - 1f);
                var loose = curl * Length * share * share + Curls * share * MathF.Sin(k * 1.1f + i * 1.9f);
                rings[k] = new Ring(root + new Vector3(cos * off - Aside * aside + loose - 0.05f * Length * share, y, z + 0.6f * Curls * share * MathF.Cos(k * 1.1f + i * 2.3f))
                    + outward * (sin * off * 0.85f),
                    Thickness * shape * radius * (isMiddle ? 0.62f : isLoose ? 0.22f : 0.48f), Thickness * shape * radius * (isMiddle ? 0.52f : 0.24f));
            }
            // Light comes through the ends.
            var color = figure.Sheet.Hair * (isMiddle ? 0.70f : 0.94f + 0.20f * MathF.Sin(i * 2.9f));
            mesh.Brush = mesh.Brush with { Color = color, End = color * 1.2f, Spread = 1, Begin = 0.4f };
            mesh.Loft(8, 2, isMiddle ? Vector3.UnitX : Vector3.Normalize(new Vector3(-sin, 0.6f * cos, 0.8f * cos)), rings, 0, 0.5f);
            // Together they shade as one round fall, light in front.
            mesh.Soften(root + new Vector3(-Aside, -Length * 0.4f, -0.32f), _ => 0.75f);
        }
    }
}

namespace Baker.Figures;

/// <summary>The neck of her dress: crossed bands, a standing collar, or fur.</summary>
sealed class Collar : Part
{
    static readonly (float Yaw, float Height)[] path =
        [(182, 1.088f), (130, 1.088f), (88, 1.084f), (58, 1.054f), (36, 1.010f), (16, 0.955f), (-4, 0.895f), (-23, 0.842f), (-28, 0.822f)];

    static readonly (float Yaw, float Height)[] inside = [(182, 1.101f), (130, 1.101f), (84, 1.094f), (50, 1.058f), (27, 1.029f), (8, 1.002f), (-9, 0.972f), (-18, 0.952f)];

    /// <summary>crossed, high or fur.</summary>
    public string Style { get; set; } = "crossed";
    public Vector3 Color { get; set; } = new(0.95f, 0.89f, 0.80f);
    public Vector3? Edge { get; set; }

    /// <summary>The robe below, whose own collar shows between the crossed bands.</summary>
    public Vector3 Inner { get; set; } = new(0.30f, 0.23f, 0.40f);

    /// <summary>A strip of shirt that shows below a standing collar.</summary>
    public Vector3? Shirt { get; set; }

    public override void Build(Figure figure)
    {
        if (Style == "crossed") BuildCrossed(figure);
        else if (Style == "high") BuildHigh(figure);
        else if (Style == "fur") BuildFur(figure);
        else throw new InvalidDataException($"There is no collar \"{Style}\".");
    }

    void BuildCrossed(Figure figure)
    {
        var hang = figure.HangOnTorso();
        figure.Use(Inner, Matter.Cloth, hang, 0).Grid(11, 10, (u, v) => figure.OnTorso(YawAt(u, v), HeightAt(v), v == 0 ? 0.001f : v == 1 ? 0.007f : 0.0135f), closed: false,
            (u, v) => HeightAt(v) > 0.986f + MathF.Min(45, MathF.Abs(YawAt(u, v))) * 0.0016f ? Skin.UnderChin(figure, HeightAt(v)) : Inner);
        // Neck and chest are one form.
        figure.Body.Soften(Skin.BehindChest, _ => 0.7f);
        foreach (var side in Figure.Sides)
            BuildBand(side < 0 ? inside : [.. inside[..^2], (-2, 0.986f)], side, side < 0 ? 0.0155f : 0.0135f, Inner, 0.015f, 0);
        // The wearer's left band lies on top; the right one ends under it, so that they meet in a y.
        foreach (var side in Figure.Sides)
        {
            var off = side < 0 ? 0.020f : 0.0165f;
            BuildBand(side < 0 ? path : [.. path[..6], (3, 0.930f)], side, off, Color, 0.025f, 0);
            BuildBand(side < 0 ? path : [.. path[..6], (7, 0.940f)], side, off + 0.003f, Edge ?? figure.Sheet.Trim, 0.004f, 0.012f);
        }

        static float HeightAt(int v) => 1.092f - v * 0.018f;
        static float YawAt(int u, int v) => (u / 5f - 1) * (72 * (1 - v * 0.1f) + 14 * Math.Max(0, 3 - v));

        // They end below the belt.
        void BuildBand((float Yaw, float Height)[] way, int side, float off, Vector3 color, float width, float below)
        {
            var rings = way.Select(p => new Ring(At(p.Yaw * side, p.Height - below * (1 - 0.25f * Curve.Step(60, 90, p.Yaw)), p.Height < 0.85f ? off * 0.4f : off),
                width, below > 0 ? 0.006f : 0.0045f, 3.5f)).ToArray();
            figure.Use(color, Matter.Cloth, hang, 0.7f).Loft(12, 3, Vector3.UnitY, rings, 0.5f, 0.5f);
        }

        // On the chest it lies flat, behind it stands round the neck and goes down into the jacket.
        Vector3 At(float yaw, float height, float off)
        {
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            var wide = 0.5f * (off + 1.09f - height);
            return Vector3.Lerp(figure.OnTorso(yaw, height, off), new Vector3(sin * (0.058f + wide), height, cos * (0.053f + wide) - 0.013f), Curve.Step(50, 92, MathF.Abs(yaw)));
        }
    }

    void BuildHigh(Figure figure)
    {
        var hang = figure.Blend("Neck", "Chest", 1.13f, 1.06f);
        figure.Use(Color, Matter.Cloth, hang).Shell(12, 348, 20, 2, [new(0, 1.128f, -0.002f, 0.060f, 0.060f), new(0, 1.090f, -0.006f, 0.062f, 0.060f),
            new(0, 1.050f, -0.008f, 0.086f, 0.064f), new(0, 1.022f, -0.009f, 0.116f, 0.066f)], 0.010f);
        if (Shirt is { } shirt)
        {
            var mesh = figure.Use(shirt, Matter.Cloth, figure.HangOnTorso(), 0.5f);
            mesh.Loft(10, 4, Vector3.UnitX, [.. ((float[])[1.055f, 1.00f, 0.93f, 0.86f, 0.79f]).Select(height => new Ring(figure.OnTorso(0, height, 0.004f), 0.034f, 0.006f))], 0.2f, 0.2f);
            figure.Use(figure.Sheet.Trim, Matter.Metal, figure.HangOnTorso(), 0.5f);
            for (var height = 0.83f; height < 1.04f; height += 0.05f) mesh.Ball(figure.OnTorso(0, height, 0.011f), 0.008f);
        }
        figure.Use(Edge ?? figure.Sheet.Trim, Matter.Metal, hang, 0.6f).Shell(11, 349, 20, 1, [new(0, 1.133f, -0.002f, 0.063f, 0.063f), new(0, 1.120f, -0.003f, 0.064f, 0.063f)], 0.014f);
    }

    void BuildFur(Figure figure)
    {
        // It goes along a little when she tilts her head.
        var mesh = figure.Use(Color, Matter.Cloth, figure.Blend("Neck", "Chest", 1.15f, 1.04f), 0.3f);
        // One over her shoulders, and one round her neck that lies on it and touches her chin.
        foreach (var (tufts, height, wide, deep) in ((int, float, float, float)[])[(22, 1.030f, 0.139f, 0.103f), (18, 1.086f, 0.094f, 0.080f)])
            Tufts(mesh, figure.Detail < 1 ? tufts / 2 : tufts, 0.050f, 0.036f, angle =>
            {
                var (sin, cos) = MathF.SinCos(angle);
                var outward = Vector3.Normalize(new Vector3(sin, 0.45f, cos));
                return (new Vector3(sin * wide, height - 0.016f * cos, cos * deep - 0.006f), Vector3.Normalize(new Vector3(-0.45f * sin, 1, -0.45f * cos)), outward);
            });
    }
}

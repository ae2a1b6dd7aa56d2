namespace Baker.Figures;

/// <summary>Two leaves that grow out of her hair, or feathers stuck into it.</summary>
sealed class Sprout : Part
{
    public Vector3 Color { get; set; } = new(0.48f, 0.72f, 0.30f);

    /// <summary>Where it sits: yaw from the front, and height from the middle of the head.</summary>
    public float Yaw { get; set; }
    public float Height { get; set; } = 0.19f;

    /// <summary>How long a leaf is, and how many degrees lie between the two.</summary>
    public float Size { get; set; } = 0.085f;
    public float Spread { get; set; } = 120;

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var foot = Figure.OnHead(Yaw, MathF.Min(Height, Figure.Crown), 0.030f);
        foot.Y = MathF.Max(foot.Y, Figure.Head.Y + Height);
        // What sits at the side of her head points up as well.
        var up = Vector3.Normalize(Vector3.Normalize(foot - Figure.Head) + Vector3.UnitY * 2);
        var across = Vector3.Normalize(Vector3.Cross(up, Height > 0.15f ? Vector3.UnitZ : Vector3.UnitY));
        var mesh = figure.Use(Color, Matter.Cloth, "Head", 0.8f);
        mesh.Brush = mesh.Brush with { Color = Color * 0.8f, End = Color * 1.15f };
        foreach (var end in Figure.Sides)
        {
            var (sin, cos) = MathF.SinCos(Curve.Radians(end * Spread / 2));
            var way = across * sin + up * cos;
            var side = across * cos - up * sin;
            mesh.Loft(8, 3, side,
                [
                    new(foot - up * 0.02f, 0.006f, 0.005f), new(foot + way * (Size * 0.25f) + up * (Size * 0.12f), 0.010f, 0.005f),
                    new(foot + way * (Size * 0.65f) + up * (Size * 0.22f), Size * 0.26f, 0.008f), new(foot + way * Size + up * (Size * 0.10f), 0.002f, 0.002f),
                ], 0, 0.3f);
        }
    }
}

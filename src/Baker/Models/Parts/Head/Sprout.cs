namespace Baker.Models;

/// <summary>Two leaves that grow out of the hair, or two feathers in it.</summary>
sealed class Sprout : Part
{
    public Vector3 Color { get; set; } = new(0.48f, 0.72f, 0.30f);

    /// <summary>Position of the leaves around the head, in degrees; 0 is the front.</summary>
    public float Yaw { get; set; }

    /// <summary>Height of the leaves above the center of the head, in model units.</summary>
    public float Height { get; set; } = 0.19f;

    /// <summary>Length of a leaf, in model units.</summary>
    public float Size { get; set; } = 0.085f;

    /// <summary>Angle between the two leaves, in degrees.</summary>
    public float Spread { get; set; } = 120;

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var foot = CharacterBuilder.PointOnHead(Yaw, MathF.Min(Height, CharacterBuilder.SkullHeight), 0.030f);
        foot.Y = MathF.Max(foot.Y, CharacterBuilder.HeadCenter.Y + Height);
        // Leaves at the side of the head also point up.
        var up = Vector3.Normalize(Vector3.Normalize(foot - CharacterBuilder.HeadCenter) + Vector3.UnitY * 2);
        var across = Vector3.Normalize(Vector3.Cross(up, Height > 0.15f ? Vector3.UnitZ : Vector3.UnitY));
        var mesh = character.SetMaterial(Color, Matter.Cloth, "Head", 0.8f);
        mesh.Brush = mesh.Brush with { Color = Color * 0.8f, EndColor = Color * 1.15f };
        foreach (var end in CharacterBuilder.Sides)
        {
            var (sin, cos) = MathF.SinCos(Curve.Radians(end * Spread / 2));
            var direction = across * sin + up * cos;
            var side = across * cos - up * sin;
            mesh.Loft(8, 3, side,
                [
                    new(foot - up * 0.02f, 0.006f, 0.005f), new(foot + direction * (Size * 0.25f) + up * (Size * 0.12f), 0.010f, 0.005f),
                    new(foot + direction * (Size * 0.65f) + up * (Size * 0.22f), Size * 0.26f, 0.008f), new(foot + direction * Size + up * (Size * 0.10f), 0.002f, 0.002f),
                ], 0, 0.3f);
        }
    }
}

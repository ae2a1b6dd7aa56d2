namespace Baker.Figures;

/// <summary>An ellipsoid, smooth or lumpy.</summary>
sealed class Ball : Shape
{
    /// <summary>Half its extent along each axis.</summary>
    public Vector3 Size { get; set; } = new(0.1f);
    public int Segments { get; set; } = 14;

    /// <summary>How deep its dents are, and how many.</summary>
    public float Lumps { get; set; }
    public float Count { get; set; } = 8;

    public override void Build(MeshBuilder mesh) => mesh.Ball(default, Size, Segments,
        direction => direction * (1 + Lumps * MathF.Sin(direction.X * Count + 0.7f) * MathF.Cos(direction.Z * (Count - 1))
            + Lumps * 0.8f * MathF.Max(0, direction.Y) * MathF.Sin(direction.X * Count * 1.4f) * MathF.Sin(direction.Z * Count * 1.3f + 1)));
}

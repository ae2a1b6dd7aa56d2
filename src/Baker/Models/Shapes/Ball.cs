namespace Baker.Models;

/// <summary>A ball or ellipsoid, smooth or with dents.</summary>
sealed class Ball : Shape
{
    /// <summary>Half the size along each axis, in meters.</summary>
    public Vector3 Size { get; set; } = new(0.1f);
    public int Segments { get; set; } = 14;

    /// <summary>Depth of the dents, as a fraction of the radius; 0 for none.</summary>
    public float Lumps { get; set; }

    /// <summary>Number of dents around the ball.</summary>
    public float Count { get; set; } = 8;

    public override void Build(MeshBuilder mesh) => mesh.Ball(default, Size, Segments,
        direction => direction * (1 + Lumps * MathF.Sin(direction.X * Count + 0.7f) * MathF.Cos(direction.Z * (Count - 1))
            + Lumps * 0.8f * MathF.Max(0, direction.Y) * MathF.Sin(direction.X * Count * 1.4f) * MathF.Sin(direction.Z * Count * 1.3f + 1)));
}

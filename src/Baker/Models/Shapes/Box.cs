namespace Baker.Models;

/// <summary>A box with bevelled edges.</summary>
sealed class Box : Shape
{
    /// <summary>Half the size along each axis, in meters.</summary>
    public Vector3 Size { get; set; } = new(0.1f);
    public float Bevel { get; set; } = 0.015f;

    public override void Build(MeshBuilder mesh) => mesh.Box(default, Size, Bevel);
}

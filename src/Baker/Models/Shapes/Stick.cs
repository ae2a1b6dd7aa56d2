namespace Baker.Models;

/// <summary>A round stick between two points.</summary>
sealed class Stick : Shape
{
    public Vector3 From { get; set; }
    public Vector3 Until { get; set; } = Vector3.UnitY;
    public float Radius { get; set; } = 0.02f;

    /// <summary>Radius of the stick at its far end, in meters; null to use <see cref="Radius"/>.</summary>
    public float? Tip { get; set; }

    public override void Build(MeshBuilder mesh) => mesh.Stick(From, Until, Radius, Tip ?? Radius);
}

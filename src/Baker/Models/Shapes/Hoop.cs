namespace Baker.Models;

/// <summary>A horizontal ring of rope, metal or cloth.</summary>
sealed class Hoop : Shape
{
    /// <summary>Radius of the ring along x, in meters.</summary>
    public float Width { get; set; } = 0.2f;

    /// <summary>Radius of the ring along z, in meters; null to use <see cref="Width"/>.</summary>
    public float? Depth { get; set; }

    /// <summary>Half the thickness of the tube, in meters.</summary>
    public float Thickness { get; set; } = 0.02f;

    /// <summary>Half the height of the tube, in meters; null to use <see cref="Thickness"/>.</summary>
    public float? Height { get; set; }

    /// <summary>True for twisted strands, as in a rope.</summary>
    public bool Rope { get; set; }

    public override void Build(MeshBuilder mesh) => mesh.Hoop(Math.Clamp((int)(Width * 90), 20, 160),
        angle => new Vector3(MathF.Sin(angle) * Width, 0, MathF.Cos(angle) * (Depth ?? Width)), Height ?? Thickness, Thickness, Vector3.UnitY,
        Rope ? (angle, fraction) => 1 + 0.20f * MathF.Sin(angle * 2 + fraction * 90) : null);
}

namespace Baker.Figures;

/// <summary>A lying ring of rope, metal or cloth.</summary>
sealed class Hoop : Shape
{
    public float Width { get; set; } = 0.2f;
    public float? Depth { get; set; }
    public float Thickness { get; set; } = 0.02f;

    /// <summary>Across its thickness, along the axis.</summary>
    public float? Height { get; set; }

    /// <summary>Wound from strands like rope.</summary>
    public bool Rope { get; set; }

    public override void Build(MeshBuilder mesh) => mesh.Hoop(Math.Clamp((int)(Width * 90), 20, 160),
        angle => new Vector3(MathF.Sin(angle) * Width, 0, MathF.Cos(angle) * (Depth ?? Width)), Height ?? Thickness, Thickness, Vector3.UnitY,
        Rope ? (angle, share) => 1 + 0.20f * MathF.Sin(angle * 2 + share * 90) : null);
}

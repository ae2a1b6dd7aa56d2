namespace Baker.Figures;

/// <summary>A tube through rings: limbs, ropes, horns, blades, rocks.</summary>
sealed class Loft : Shape
{
    public string Rings { get; set; } = "";
    public int Segments { get; set; } = 12;
    public int Steps { get; set; } = 3;

    /// <summary>Where the width of the rings points: x, y or z.</summary>
    public string Side { get; set; } = "x";

    /// <summary>0 leaves an end open, 1 rounds it, more draws it out.</summary>
    public float Start { get; set; } = 1;
    public float End { get; set; } = 1;

    /// <summary>Ridges along it: how many and how high; and how far they wind.</summary>
    public float Ridges { get; set; }
    public float Height { get; set; } = 0.1f;
    public float Wind { get; set; }

    /// <summary>Flat sides with hard edges.</summary>
    public bool Hard { get; set; }

    /// <summary>The rings lie flat, whatever way they go.</summary>
    public bool Flat { get; set; }

    public override void Build(MeshBuilder mesh) => mesh.Loft(Segments, Steps, Axis(Side), ReadRings(Rings), Start, End,
        Ridges == 0 ? null : (angle, share) => 1 + Height * MathF.Sin(angle * Ridges + share * Wind), Flat ? Vector3.UnitY : null, Hard);
}

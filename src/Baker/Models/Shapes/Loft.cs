namespace Baker.Models;

/// <summary>A tube whose width and depth can change, for limbs, ropes, horns, blades and rocks.</summary>
sealed class Loft : Shape
{
    /// <summary>Cross-sections of the tube, in meters: "x y z width depth, x y z width depth …". Width and depth are measured from the center.</summary>
    public string Rings { get; set; } = "";
    public int Segments { get; set; } = 12;
    public int Steps { get; set; } = 3;

    /// <summary>Axis along which the width of the rings is measured: "x", "y" or "z".</summary>
    public string Side { get; set; } = "x";

    /// <summary>Shape of the end at the first ring: 0 is open, 1 is round, more is longer.</summary>
    public float Start { get; set; } = 1;

    /// <summary>Shape of the end at the last ring: 0 is open, 1 is round, more is longer.</summary>
    public float End { get; set; } = 1;

    /// <summary>Number of ridges along the tube; 0 for none.</summary>
    public float Ridges { get; set; }

    /// <summary>Height of the ridges, as a fraction of the radius.</summary>
    public float Height { get; set; } = 0.1f;

    /// <summary>How far the ridges wind around the tube from its start to its end, in radians.</summary>
    public float Wind { get; set; }

    /// <summary>True for flat sides with hard edges.</summary>
    public bool Hard { get; set; }

    /// <summary>True to keep all rings horizontal, in whatever direction the tube goes.</summary>
    public bool Flat { get; set; }

    public override void Build(MeshBuilder mesh) => mesh.Loft(Segments, Steps, Axis(Side), ReadRings(Rings), Start, End,
        Ridges == 0 ? null : (angle, fraction) => 1 + Height * MathF.Sin(angle * Ridges + fraction * Wind), Flat ? Vector3.UnitY : null, Hard);
}

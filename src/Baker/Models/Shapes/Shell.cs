namespace Baker.Models;

/// <summary>A curved wall of cloth or metal around a vertical axis, such as a skirt, a lampshade or a bell.</summary>
sealed class Shell : Shape
{
    /// <summary>
    /// Cross-sections of the cloth from top to bottom, in meters: "x y z width depth, x y z width depth …". Width and depth are measured from the center.
    /// </summary>
    public string Rings { get; set; } = "";

    /// <summary>Yaw at which the cloth begins, in degrees; 0 is the front.</summary>
    public float From { get; set; }

    /// <summary>Yaw at which the cloth ends, in degrees; 360 is the front again.</summary>
    public float Until { get; set; } = 360;
    public int Columns { get; set; } = 48;
    public int Steps { get; set; } = 4;
    public float Thickness { get; set; } = 0.015f;

    /// <summary>Color of the inner side; null to use that of the outer side.</summary>
    public Vector3? Lining { get; set; }

    /// <summary>Number of folds; 0 for none.</summary>
    public float Pleats { get; set; }

    /// <summary>Depth of the folds at the hem, as a fraction of the radius.</summary>
    public float Depth { get; set; } = 0.06f;

    /// <summary>Number of pointed ends along the hem; 0 for a straight hem.</summary>
    public float Points { get; set; }

    /// <summary>Height of the pointed ends along the hem, in meters.</summary>
    public float Cut { get; set; } = 0.08f;

    public override void Build(MeshBuilder mesh) => mesh.Shell(From, Until, Columns, Steps, ReadRings(Rings), Thickness,
        (angle, fraction, point) =>
        {
            var swell = 1 + (Pleats == 0 ? 0 : Curve.FoldHeight(angle * Pleats + 0.4f) * Depth * fraction);
            var drop = Points == 0 ? 0 : Cut * MathF.Pow(fraction, 5) * MathF.Cos(angle * Points);
            return new Vector3(point.X * swell, point.Y - drop, point.Z * swell);
        },
        Pleats == 0 ? null : (angle, fraction) => 1 - 0.30f * Curve.Step(0.25f, 0.95f, 0.5f - Curve.FoldHeight(angle * Pleats + 0.4f) * 0.5f) * Curve.Step(0.05f, 0.5f, fraction), Lining);
}

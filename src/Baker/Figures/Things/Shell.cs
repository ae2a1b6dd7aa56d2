/*
 * Builds cloth from rings by handing the mesh two functions: one moves each point for the pleats
 * and the pointed hem, the other lowers a factor from 1 in the folds.
 */
namespace Baker.Figures;

/// <summary>Cloth or plate round an upright axis.</summary>
sealed class Shell : Shape
{
    public string Rings { get; set; } = "";

    /// <summary>The yaws between which it stands.</summary>
    public float From { get; set; }
    public float Until { get; set; } = 360;
    public int Columns { get; set; } = 48;
    public int Steps { get; set; } = 4;
    public float Thickness { get; set; } = 0.015f;
    public Vector3? Lining { get; set; }

    public float Pleats { get; set; }
    public float Depth { get; set; } = 0.06f;

    /// <summary>A hem cut to points: how many and how deep.</summary>
    public float Points { get; set; }
    public float Cut { get; set; } = 0.08f;

    public override void Build(MeshBuilder mesh) => mesh.Shell(From, Until, Columns, Steps, ReadRings(Rings), Thickness,
        (angle, share, point) =>
        {
            // The swelling grows with share, so the cloth is smooth where share is 0. Scaling x
            // and z alike moves a point straight away from the axis.
            var swell = 1 + (Pleats == 0 ? 0 : Curve.Fold(angle * Pleats + 0.4f) * Depth * share);
            // The fifth power keeps the points near the hem: at share 0.5 only 1/32 of Cut is
            // left.
            var drop = Points == 0 ? 0 : Cut * MathF.Pow(share, 5) * MathF.Cos(angle * Points);
            return new Vector3(point.X * swell, point.Y - drop, point.Z * swell);
        },
        Pleats == 0 ? null : (angle, share) => 1 - 0.30f * Curve.Step(0.25f, 0.95f, 0.5f - Curve.Fold(angle * Pleats + 0.4f) * 0.5f) * Curve.Step(0.05f, 0.5f, share), Lining);
}

/*
 * Hangs a cloth shell round the back or, when Half is set, round the left side only. Half picks
 * the bone weights, the yaws and the rings; cloth, hem border and clasps are then drawn in turn
 * with them. The local Fold shapes cloth and border alike, so that they stay together.
 */
namespace Baker.Figures;

/// <summary>A cape from the shoulders, or over one shoulder only.</summary>
sealed class Cape : Part
{
    public Vector3 Color { get; set; } = new(0.55f, 0.18f, 0.21f);
    public Vector3 Lining { get; set; } = new(0.36f, 0.13f, 0.18f);
    public Vector3? Edge { get; set; }
    public float Hem { get; set; } = 0.30f;

    /// <summary>Only over her left shoulder.</summary>
    public bool Half { get; set; }

    public override void Build(Figure figure)
    {
        var (chest, cape, arm) = (figure.Skeleton["Chest"], figure.Skeleton["Cape"], figure.Skeleton["UpperArm_L"]);
        Func<Vector3, Hold> hang = Half
            ? point => Hold.Between(chest, arm, Curve.Step(-0.07f, -0.16f, point.X) * 0.92f)
            : point => Hold.Between(chest, cape, Curve.Step(1.03f, 0.80f, point.Y));
        var (from, until) = Half ? (178f, 302f) : (76f, 284f);
        // The fourth ring lies 45% of this below 0.95: with Hem 0.30 that is 0.95 - 0.74 * 0.45 =
        // 0.617. The half cape has fixed heights instead, so its Hem belongs below 0.85.
        var fall = 1.04f - Hem;
        Ring[] rings =
        [
            new(0, 1.078f, -0.010f, 0.070f, 0.064f), new(0, 1.035f, -0.012f, 0.154f, 0.094f), new(0, 0.95f, -0.014f, 0.184f, 0.118f),
            new(0, 0.95f - fall * 0.45f, -0.024f, 0.252f, 0.225f), new(0, Hem, -0.036f, 0.275f, 0.275f),
        ];
        if (Half)
            rings = [new(0, 1.078f, -0.010f, 0.070f, 0.064f), new(0, 1.050f, -0.006f, 0.168f, 0.104f), new(0, 0.96f, -0.004f, 0.226f, 0.134f),
                new(0, 0.85f, -0.002f, 0.262f, 0.148f), new(0, Hem, 0, 0.290f, 0.156f)];
        var mesh = figure.Use(Color, Matter.Cloth, hang);
        mesh.Brush = mesh.Brush with { End = Darker(Color, 0.85f), Strokes = Strokes.Drape, Spread = 2 };
        mesh.Shell(from, until, 44, 4, rings, 0.012f, Fold, (angle, share) => 1 - 0.28f * Curve.Step(0.25f, 0.95f, 0.5f - Curve.Fold(angle * 9 + 0.2f) * 0.5f) * Curve.Step(0.15f, 0.6f, share), Lining);
        figure.UseEdge(Edge, hang, 0.6f);
        // The border's own share runs from 0 to 1 over its narrow strip, and would flatten the
        // folds at its top; a fixed 0.97 gives it those of the hem. rings[4] is the hem, so both
        // ring lists need five entries.
        mesh.Shell(from - 0.5f, until + 0.5f, 44, 1, [rings[4].Wider(0.001f) with { Center = rings[4].Center + new Vector3(0, 0.022f, 0) }, rings[4].Wider(0.004f)],
            0.020f, (angle, share, point) => Fold(angle, 0.97f, point));
        foreach (var side in Figure.Sides)
            if (!Half || side < 0) figure.Use(figure.Sheet.Trim, Matter.Metal, "Chest", 0.6f).Ball(figure.OnTorso(side * 44, 1.028f, 0.020f), new Vector3(0.018f, 0.018f, 0.013f), 10);

        Vector3 Fold(float angle, float share, Vector3 point)
        {
            var swell = 1 + Curve.Fold(angle * 9 + 0.2f) * 0.07f * Curve.Step(0.15f, 1, share);
            return new Vector3(point.X * swell, point.Y, point.Z * swell);
        }
    }
}

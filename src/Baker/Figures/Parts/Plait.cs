/*
 * Lays pairs of tilted balls along a curve from the head down to the chest, then closes the braid
 * with a tie and a loose tuft. The local At gives the curve for beads and end alike, and side
 * mirrors it.
 */
namespace Baker.Figures;

/// <summary>A braid that falls over a shoulder, or one over each.</summary>
sealed class Plait : Part
{
    /// <summary>left, right or both.</summary>
    public string Side { get; set; } = "left";
    public float Length { get; set; } = 0.30f;
    public float Thickness { get; set; } = 0.034f;
    public Vector3 Tie { get; set; } = new(0.82f, 0.65f, 0.31f);

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        if (Side != "right") Build(figure, -1);
        if (Side != "left") Build(figure, 1);
    }

    void Build(Figure figure, int side)
    {
        // The default length gives 8 beads, spread over a drop of 0.33: about 0.047 apart, less
        // than a bead's height, so they overlap.
        var beads = (int)(Length / 0.034f);
        var hang = figure.Blend("Head", "Chest", 1.15f, 1.02f);
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, hang);
        for (var i = 0; i < beads; i++)
        {
            var radius = Thickness * (1 - 0.35f * i / beads);
            foreach (var half in Figure.Sides)
            {
                // The two halves lean opposite ways and sit a little apart in height, which makes
                // them look crossed.
                mesh.Place = Matrix4x4.CreateRotationZ(half * 0.6f) * Matrix4x4.CreateTranslation(At(i / (beads - 1f)) + new Vector3(half * radius * 0.45f, half * 0.008f, 0));
                mesh.Ball(default, new Vector3(radius * 0.72f, radius * 1.05f, radius * 0.85f), 8);
            }
        }
        // The tie and tuft below are given in the figure's own coordinates, so the last bead's
        // turn must not reach them.
        mesh.Place = Matrix4x4.Identity;
        var end = At(1);
        figure.Use(Tie, Matter.Cloth, hang).Loft(8, 1, Vector3.UnitX, [new(end - new Vector3(0, 0.018f, 0), 0.021f, 0.021f),
            new(end - new Vector3(0, 0.036f, 0), 0.021f, 0.021f)], 0.5f, 0.5f);
        // It begins 0.032 below the end, inside the tie that reaches to 0.036, which hides its
        // open top.
        figure.Use(figure.Sheet.Hair, Matter.Hair, hang).Loft(8, 2, Vector3.UnitX,
            [new(end - new Vector3(0, 0.032f, 0), 0.016f, 0.016f), new(end - new Vector3(0, 0.058f, 0), 0.024f, 0.022f), new(end - new Vector3(0, 0.098f, 0), 0.003f, 0.003f)], 0, 0.3f);

        // From behind the ear forward over the collarbone, then down.
        Vector3 At(float t) => new(side * (0.145f - 0.022f * Curve.Step(0, 0.5f, t)), 1.235f - (Length + 0.03f) * t, -0.02f + 0.135f * MathF.Sin(MathF.Min(1, t * 2) * MathF.PI / 2));
    }
}

/*
 * Builds three overlapping bands for each chosen shoulder, each a loft between two rings on the
 * arm's line with a trim rim at its lower end. The public Build picks the sides, and the private
 * one derives place, size, colour and bone weights from the band's number, 0 being the uppermost.
 */
namespace Baker.Figures;

/// <summary>A bowl of plate over the shoulder, with bands below it that overlap down the arm.</summary>
sealed class Pauldrons : Part
{
    public Vector3 Color { get; set; } = new(0.68f, 0.50f, 0.24f);
    public float Size { get; set; } = 0.086f;

    /// <summary>left, right or both.</summary>
    public string Side { get; set; } = "both";
    public bool Gilded { get; set; } = true;

    public override void Build(Figure figure)
    {
        // Each test names the opposite side, so a value other than left or right gives both.
        if (Side != "right") Build(figure, -1);
        if (Side != "left") Build(figure, 1);
    }

    void Build(Figure figure, int side)
    {
        var (chest, arm) = (figure.Skeleton["Chest"], figure.Skeleton[Figure.Arm(side)]);
        var along = Vector3.Normalize(figure.OnArm(side, 1) - figure.OnArm(side, 0));
        for (var band = 2; band >= 0; band--)
        {
            // Bands start 0.115 apart but are 0.135 long, so each laps 0.02 over the next: 0.02 to
            // 0.155, then 0.135 to 0.27.
            var (from, until) = (0.02f + 0.115f * band, 0.155f + 0.115f * band);
            var radius = Size * (0.98f - 0.09f * band);
            // The top band leaves 0.3 of its weight to the chest; the lower ones follow the arm
            // alone.
            var hold = band == 0 ? 0.7f : 1;
            Hold Hang(Vector3 _) => Hold.Between(chest, arm, hold);
            Ring upper = new(figure.OnArm(side, from), radius * 0.90f, radius * 0.98f);
            Ring lower = new(figure.OnArm(side, until), radius, radius * 1.08f);
            var color = Color * (1 - 0.06f * band);
            (Gilded ? figure.Use(color, Matter.Metal, Hang, 0.9f) : figure.UseLeather(color, Hang, 0.9f))
                .Loft(18, 2, Vector3.UnitX, [upper, lower], band == 0 ? 0.95f : 0, 0, along: along);
            figure.Use(figure.Sheet.Trim * 1.08f, Matter.Metal, Hang, 0.6f)
                .Loft(18, 1, Vector3.UnitX, [lower.Wider(-0.004f) with { Center = figure.OnArm(side, until - 0.030f) },
                    lower.Wider(0.004f) with { Center = figure.OnArm(side, until - 0.022f) }, lower.Wider(0.005f), lower.Wider(-0.012f)], 0, 0, along: along);
        }
    }
}

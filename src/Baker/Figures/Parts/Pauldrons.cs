/*
 * Builds three overlapping bowls for each chosen shoulder, each with a metal rim in the trim
 * colour. The public Build picks the sides. The private one goes from the largest, lowest and
 * darkest bowl to the smallest and highest, with one Place for each.
 */
namespace Baker.Figures;

/// <summary>Layered bowls of plate over the shoulders.</summary>
sealed class Pauldrons : Part
{
    public Vector3 Color { get; set; } = new(0.68f, 0.50f, 0.24f);
    public float Size { get; set; } = 0.086f;

    /// <summary>left, right or both.</summary>
    public string Side { get; set; } = "both";
    public bool Gilded { get; set; } = true;

    public override void Build(Figure figure)
    {
        // Any value but left and right builds both.
        if (Side != "right") Build(figure, -1);
        if (Side != "left") Build(figure, 1);
    }

    void Build(Figure figure, int side)
    {
        var (chest, arm) = (figure.Skeleton["Chest"], figure.Skeleton[Figure.Arm(side)]);
        // The weights are 0.4 chest and 0.6 arm at every point, so a bowl moves as one piece.
        Hold Hang(Vector3 _) => Hold.Between(chest, arm, 0.6f);
        var mesh = figure.Use(Color, Gilded ? Matter.Metal : Matter.Lacquer, Hang, 0.8f);
        for (var i = 2; i >= 0; i--)
        {
            var radius = Size * (0.82f + 0.10f * i);
            var place = figure.OnArm(side, 0) + new Vector3(side * (0.020f + 0.012f * i), 0.016f - 0.030f * i, 0);
            // It turns before it moves, so each bowl tips outward about its own middle.
            mesh.Place = Matrix4x4.CreateRotationZ(-side * (0.75f + 0.12f * i)) * Matrix4x4.CreateTranslation(place);
            figure.Use(Color * (1 - 0.07f * i), Gilded ? Matter.Metal : Matter.Lacquer, Hang, 0.8f)
                .Shell(0, 360, 18, 3, [new(0, radius * 0.64f, 0, 0.002f, 0.002f), new(0, radius * 0.54f, 0, radius * 0.52f, radius * 0.56f), new(0, radius * 0.30f, 0, radius * 0.86f, radius * 0.94f), new(0, 0, 0, radius, radius * 1.1f)], 0.006f);
            figure.Use(figure.Sheet.Trim * 1.08f, Matter.Metal, Hang, 0.5f).Shell(0, 360, 18, 1, [new(0, 0.006f, 0, radius + 0.002f, radius * 1.1f + 0.002f), new(0, -0.005f, 0, radius + 0.004f, radius * 1.1f + 0.004f)], 0.008f);
        }
        mesh.Place = Matrix4x4.Identity;
    }
}

/*
 * Builds the apron from curved shells in two groups: bib and straps hang on the torso, while
 * skirt, hem band, pocket and the small metal flame hang as a skirt. The pieces are placed by
 * matching numbers, so a change to the skirt's rings has to be carried over to what lies on it.
 */
namespace Baker.Figures;

/// <summary>A leather apron from chest to knee, with a pocket.</summary>
sealed class Apron : Part
{
    public Vector3 Color { get; set; } = new(0.56f, 0.35f, 0.24f);
    /// <summary>
    /// Keep it below 0.50, the height of the ring before it, or the skirt folds back on itself.
    /// </summary>
    public float Hem { get; set; } = 0.38f;

    public override void Build(Figure figure)
    {
        var torso = figure.HangOnTorso();
        var bib = figure.Use(Color, Matter.Lacquer, torso);
        bib.Shell(-44, 44, 14, 3, [new(0, 0.965f, 0.012f, 0.157f, 0.142f), new(0, 0.900f, 0.010f, 0.148f, 0.140f),
            new(0, 0.780f, 0.005f, 0.120f, 0.110f)], 0.010f);
        foreach (var side in Figure.Sides)
        {
            (float Yaw, float Height)[] way = [(34, 0.960f), (44, 1.020f), (64, 1.062f), (110, 1.074f), (160, 1.020f), (184, 0.930f), (196, 0.820f)];
            // Multiplying by side mirrors the path; as it runs past 180 degrees, the straps cross
            // behind her.
            var strap = way.Select(p => new Ring(figure.OnTorso(p.Yaw * side, p.Height, 0.026f), 0.013f, 0.005f)).ToArray();
            bib.Loft(6, 3, Vector3.UnitY, strap, 0.3f, 0.3f);
        }
        var skirt = figure.HangAsSkirt();
        figure.Use(Color, Matter.Lacquer, skirt).Shell(-66, 66, 16, 4,
            [new(0, 0.745f, 0, 0.122f, 0.112f), new(0, 0.64f, 0, 0.164f, 0.152f), new(0, 0.50f, 0, 0.190f, 0.184f),
                new(0, Hem, 0, 0.202f, 0.202f)], 0.010f,
            lining: Darker(Color, 0.6f));
        figure.Use(Darker(Color, 1.3f), Matter.Cloth, skirt, 0.5f).Shell(-66.5f, 66.5f, 16, 1,
            [new(0, Hem + 0.012f, 0, 0.202f, 0.202f), new(0, Hem - 0.004f, 0, 0.204f, 0.204f)], 0.014f);
        // These rings are about 0.007 wider than the skirt at the same heights, which keeps the
        // pocket in front of it.
        figure.Use(Darker(Color, 0.82f), Matter.Cloth, skirt, 0.6f).Shell(-17, 17, 7, 2, [new(0, 0.62f, 0, 0.176f, 0.168f),
            new(0, 0.52f, 0, 0.193f, 0.188f)], 0.012f);
        var flame = figure.Use(figure.Sheet.Trim, Matter.Metal, skirt, 0.3f);
        // Only the upper half is drawn out, by up to 1.35 at the top, which makes a ball into a
        // flame.
        flame.Ball(new Vector3(0, 0.560f, 0.186f), new Vector3(0.016f, 0.022f, 0.008f), 8, direction => direction with { Y = direction.Y * (1 + 0.35f * MathF.Max(0, direction.Y)) });
    }
}

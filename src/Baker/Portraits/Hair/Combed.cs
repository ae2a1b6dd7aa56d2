namespace Baker.Portraits;

/// <summary>
/// Hair combed over the head. All strands are drawn between the first and the last one. The default shape surrounds the face from the forehead to the neck.
/// </summary>
sealed class Combed : Hair
{
    public Area Area { get; set; } = Area.Parse("330,440! 312,350 332,240 404,166 500,130 604,132 700,186 756,290 752,410 "
        + "718,520 690,590 652,664! 662,540 662,480 640,430 610,370 560,310 500,270 430,300 380,350 350,410");

    /// <summary>Strand on one side of the hair. All other strands lie between this one and <see cref="Last"/>.</summary>
    public Curve First { get; set; } = "400,340 350,280 400,200 480,160 560,150";

    /// <summary>Strand on the other side of the hair. All other strands lie between <see cref="First"/> and this one.</summary>
    public Curve Last { get; set; } = "660,600 730,480 744,350 700,220 600,150";
    public int Strands { get; set; } = 12;

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var (svg, hair, random) = (sheet.Svg, sheet.Color(Color), new Random(Seed));
        FillBase(svg, Area, hair);
        svg.Clipped(Area, () =>
        {
            DrawCombed(svg, First, Last, 0.62, Strands / 2, hair, random);
            DrawLight(svg, Area, hair);
            var (low, high) = Area.Bounds;
            DrawTranslucentEdge(svg, Area, svg.LinearGradient(low, V.Mix(low, high, 0.6), (0, MaterialColors.InLanternLight(hair.Light), 0.9), (1, hair.Light, 0)));
            sheet.Draw(Children);
        });
        svg.Outline(Area, 3, ShadowTone(hair));
    }
}

namespace Baker.Portraits;

/// <summary>Hair combed over the skull, with strands between its two edges. As it is, it frames the face from the forehead to the nape.</summary>
sealed class Combed : Hair
{
    public Area Area { get; set; } = Area.Parse("330,440! 312,350 332,240 404,166 500,130 604,132 700,186 756,290 752,410 "
        + "718,520 690,590 652,664! 662,540 662,480 640,430 610,370 560,310 500,270 430,300 380,350 350,410");

    /// <summary>The two strands between which all others lie.</summary>
    public Curve First { get; set; } = "400,340 350,280 400,200 480,160 560,150";
    public Curve Last { get; set; } = "660,600 730,480 744,350 700,220 600,150";
    public int Strands { get; set; } = 12;

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, dice) = (sheet.Ink, sheet.Color(Color), new Random(Seed));
        Ground(ink, Area, hair);
        ink.Inside(Area, () =>
        {
            Comb(ink, First, Last, 0.62, Strands / 2, hair, dice);
            Light(ink, Area, hair);
            var (low, high) = Area.Bounds;
            Edge(ink, Area, ink.Along(low, V.Mix(low, high, 0.6), (0, Lacquer.Warm(hair.Light), 0.9), (1, hair.Light, 0)));
            sheet.Draw(Inner);
        });
        ink.Outline(Area, 3, Dark(hair));
    }
}

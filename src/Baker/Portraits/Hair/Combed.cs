namespace Baker.Portraits;

/// <summary>Hair combed over the skull, with strands between its two edges. As it is, it frames the face from the forehead to the nape.</summary>
sealed class Combed : Hair
{
    public Area Area { get; set; } = Area.Parse("330,440! 312,350 332,240 404,166 500,130 604,132 700,186 756,290 752,410 716,520 676,600 650,606! 662,500 640,430 610,370 560,310 500,270 430,300 380,350 350,410");

    /// <summary>The two strands between which all others lie.</summary>
    public Curve First { get; set; } = "400,340 350,280 400,200 480,160 560,150";
    public Curve Last { get; set; } = "660,600 730,480 744,350 700,220 600,150";
    public int Strands { get; set; } = 12;

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, dice) = (sheet.Ink, sheet.Color(Color), new Random(Seed));
        ink.Fill(Area, hair.Color);
        ink.Inside(Area, () =>
        {
            for (var i = 0; i < Strands; i++)
            {
                var line = Curve.Between(First, Last, (i + 0.5) / Strands);
                if (i % 2 == 1) ink.Brush(line.Part(0.08, 0.9), 22, hair.Shade, 0.5);
                ink.Brush(line.Part(dice.NextDouble() * 0.2, 0.7 + dice.NextDouble() * 0.3), 4, full: 0.5, opacity: 0.85);
            }
            Gloss(ink, First, Last, 0.45, 0.17, Strands + 1, hair, dice);
            ink.Rest(Area, new(6, 5), hair.Light, 0.7);
            sheet.Draw(Inner);
        });
        ink.Outline(Area, 6.5);
    }
}

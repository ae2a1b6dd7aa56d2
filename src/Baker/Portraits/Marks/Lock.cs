namespace Baker.Portraits;

/// <summary>A lock that falls by itself, such as a fringe or one beside the face.</summary>
sealed class Lock : Hair
{
    public string Area { get; set; } = "";

    /// <summary>Along which it is combed, "x,y x,y; x,y x,y".</summary>
    public string Strands { get; set; } = "";

    public override Curve Outline => Curve.Closed(Area);

    public override void Draw(Sheet sheet)
    {
        var (ink, hair, area, strands) = (sheet.Ink, sheet.Color(Color), Outline, Lines(Strands));
        ink.Fill(area, hair.Color);
        ink.Inside(area, () =>
        {
            for (var i = 0; i < strands.Length; i++)
                if (i % 2 == 0) ink.Brush(strands[i], 15, hair.Shade);
                else ink.Brush(strands[i], 3);
            Gloss(ink, strands[0], strands[^1], 0.4, 0.2, 4, hair, new(Seed));
        });
        ink.Outline(area, 6, root: 0.22);
    }
}

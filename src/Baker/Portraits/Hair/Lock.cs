namespace Baker.Portraits;

/// <summary>A lock that falls by itself, such as a fringe or one beside the face.</summary>
sealed class Lock : Hair
{
    public required Area Area { get; set; }

    /// <summary>Along which it is combed, with "; " between them.</summary>
    public required Curve[] Strands { get; set; }

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var (ink, hair) = (sheet.Ink, sheet.Color(Color));
        ink.Fill(Area, hair.Color);
        ink.Inside(Area, () =>
        {
            for (var i = 0; i < Strands.Length; i++)
                if (i % 2 == 0) ink.Brush(Strands[i], 15, hair.Shade);
                else ink.Brush(Strands[i], 3);
            Gloss(ink, Strands[0], Strands[^1], 0.4, 0.2, 4, hair, new(Seed));
        });
        ink.Outline(Area, 6, root: 0.22);
    }
}

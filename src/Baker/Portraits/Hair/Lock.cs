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
        Ground(ink, Area, hair);
        ink.Inside(Area, () =>
        {
            var wide = (Strands[0].At(0.4) - Strands[^1].At(0.4)).Length;
            Comb(ink, Strands[0], Strands[^1], 0.36, Math.Clamp((int)(wide / 30), 2, 4), hair, new(Seed));
            Light(ink, Area, hair);
        });
        ink.Outline(Area, 3, Dark(hair), 0.22);
        foreach (var strand in Strands) Stray(ink, strand, hair, new(Seed));
    }
}

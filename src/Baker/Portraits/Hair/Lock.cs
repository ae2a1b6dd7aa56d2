namespace Baker.Portraits;

/// <summary>A single lock of hair, for example beside the face.</summary>
sealed class Lock : Hair
{
    public required Area Area { get; set; }

    /// <summary>Lines along which the hair is combed. In the definition file, "; " separates the lines.</summary>
    public required Curve[] Strands { get; set; }

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var (svg, hair) = (sheet.Svg, sheet.Color(Color));
        FillBase(svg, Area, hair);
        svg.Clipped(Area, () =>
        {
            var wide = (Strands[0].At(0.4) - Strands[^1].At(0.4)).Length;
            DrawCombed(svg, Strands[0], Strands[^1], 0.36, Math.Clamp((int)(wide / 30), 2, 4), hair, new(Seed));
            DrawLight(svg, Area, hair);
        });
        svg.Outline(Area, 3, ShadowTone(hair), 0.22);
        foreach (var strand in Strands) DrawStrayHairs(svg, strand, hair, new(Seed));
    }
}

namespace Baker.Portraits;

/// <summary>A ring of jade or metal, or without a hole a button.</summary>
sealed class Ring : Mark
{
    public V At { get; set; }
    public double Radius { get; set; } = 12;

    /// <summary>Of the ring; 0 fills it.</summary>
    public double Width { get; set; }
    public string Color { get; set; } = "gold";

    public override void Draw(Sheet sheet)
    {
        var (area, lacquer) = (Curve.Disc(At, Radius, Radius), sheet.Color(Color));
        if (Width > 0)
        {
            sheet.Ink.Band(area, Width + 4, lacquer.Line);
            sheet.Ink.Band(area, Width, lacquer.Color);
            return;
        }
        sheet.Ink.Piece(area, lacquer, Radius * 0.4, line: 4, over: () => sheet.Draw(Inner));
    }
}

namespace Baker.Portraits;

/// <summary>A ring of jade or metal, or without a hole a button.</summary>
sealed class Ring : Mark
{
    public string At { get; set; } = "0 0";
    public double Radius { get; set; } = 12;

    /// <summary>Of the ring; 0 fills it.</summary>
    public double Width { get; set; }
    public string Color { get; set; } = "gold";

    public override void Draw(Sheet sheet)
    {
        var (at, lacquer) = (V.Parse(At), sheet.Color(Color));
        if (Width > 0)
        {
            sheet.Ink.Raw($"<circle cx=\"{at.X}\" cy=\"{at.Y}\" r=\"{Radius}\" fill=\"none\" stroke=\"{Ink.Line}\" stroke-width=\"{Width + 5}\"/><circle cx=\"{at.X}\" cy=\"{at.Y}\" r=\"{Radius}\" fill=\"none\" stroke=\"{lacquer.Color}\" stroke-width=\"{Width}\"/>");
            return;
        }
        var area = new Curve(Enumerable.Range(0, 41).Select(i => at + new V(Math.Sin(i * Math.PI / 20), -Math.Cos(i * Math.PI / 20)) * Radius));
        sheet.Ink.Piece(area, lacquer.Color, lacquer.Shade, Radius * 0.4, null, 4, lacquer.Light, 3, () => sheet.Draw(Inner));
    }
}

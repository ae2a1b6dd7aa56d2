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
        var lacquer = sheet.Color(Color);
        if (Width > 0)
        {
            sheet.Ink.Raw($"<circle cx=\"{At.X}\" cy=\"{At.Y}\" r=\"{Radius}\" fill=\"none\" stroke=\"{Ink.Line}\" stroke-width=\"{Width + 5}\"/><circle cx=\"{At.X}\" cy=\"{At.Y}\" r=\"{Radius}\" fill=\"none\" stroke=\"{lacquer.Color}\" stroke-width=\"{Width}\"/>");
            return;
        }
        var area = new Curve(Enumerable.Range(0, 41).Select(i => At + V.Toward(9 * i, Radius)));
        sheet.Ink.Piece(area, lacquer, Radius * 0.4, line: 4, over: () => sheet.Draw(Inner));
    }
}

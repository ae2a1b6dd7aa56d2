namespace Baker.Portraits;

/// <summary>A band that flutters, turned over once on its way, with an end in gold.</summary>
sealed class Ribbon : Mark
{
    public string Along { get; set; } = "";
    public string Color { get; set; } = "paper";
    public double Width { get; set; } = 28;

    /// <summary>How much of its length is gold.</summary>
    public double Tip { get; set; } = 0.07;

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer, line) = (sheet.Ink, sheet.Color(Color), (Curve)Along);
        var area = Ink.Stroke(line, t => Width * (0.45 + 0.55 * Math.Abs(Math.Cos(t * 4.4))) * (0.7 + 0.5 * t));
        ink.Piece(area, lacquer.Color, lacquer.Shade, 0, () => ink.Fill(Ink.Stroke(line.Part(0.28, 0.62), t => Width * 2 * Math.Sin(t * Math.PI)), lacquer.Shade, 0.7), 4, "", 0, () =>
        {
            if (Tip > 0) ink.Fill(Ink.Stroke(line.Part(1 - Tip, 1), _ => Width * 3), Ink.Gold);
        });
    }
}

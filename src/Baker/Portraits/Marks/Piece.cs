namespace Baker.Portraits;

/// <summary>A flat piece of anything: cloth, leather, metal, a hat.</summary>
sealed class Piece : Mark
{
    public string Color { get; set; } = "gold";
    public string Area { get; set; } = "";

    /// <summary>How far the shadow reaches in from the side that is turned away from the moon.</summary>
    public double Deep { get; set; } = 16;

    /// <summary>Width of its outline, which is Around in colour.</summary>
    public double Line { get; set; } = 5;
    public string Around { get; set; } = "ink";

    /// <summary>Width of the light on its edge.</summary>
    public double Edge { get; set; } = 3;

    /// <summary>How clearly one sees the pattern of her cloth on it.</summary>
    public double Pattern { get; set; }

    /// <summary>Whose shadows fall on it.</summary>
    public string Under { get; set; } = "";

    public override Curve Outline => Curve.Closed(Area);

    public override void Draw(Sheet sheet)
    {
        var (lacquer, area) = (sheet.Color(Color), Outline);
        sheet.Ink.Piece(area, lacquer.Color, lacquer.Shade, Deep, () =>
        {
            if (Pattern > 0) sheet.Ink.Fill(area, "url(#cloth)", Pattern);
            sheet.Cast(Under, lacquer.Shade);
        }, Line, lacquer.Light, Edge, () => sheet.Draw(Inner), sheet.Color(Around).Color);
    }
}

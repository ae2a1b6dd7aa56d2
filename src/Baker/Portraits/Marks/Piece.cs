namespace Baker.Portraits;

/// <summary>A flat piece of anything: cloth, leather, metal, a hat.</summary>
sealed class Piece : Mark
{
    public string Color { get; set; } = "gold";
    public required Area Area { get; set; }

    /// <summary>How far the shadow reaches in from the side that is turned away from the moon.</summary>
    public double Deep { get; set; } = 16;

    /// <summary>Width of its outline.</summary>
    public double Line { get; set; } = 5;

    /// <summary>Width of the light on its edge.</summary>
    public double Edge { get; set; } = 3;

    /// <summary>How clearly one sees the pattern of her cloth on it.</summary>
    public double Pattern { get; set; }

    /// <summary>The colour of a thread sewn along its edge.</summary>
    public string Sewn { get; set; } = "";

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var lacquer = sheet.Color(Color);
        sheet.Ink.Piece(Area, lacquer, Deep, Line, Edge, on: () =>
        {
            if (Pattern > 0) sheet.Ink.Fill(Area, Ink.Cloth, Pattern);
        }, over: () =>
        {
            sheet.Draw(Inner);
            if (Sewn != "") sheet.Ink.Band(Area.Beside(_ => Area.IsClockwise ? -6 : 6), 2.6, sheet.Color(Sewn).Color);
        });
    }
}

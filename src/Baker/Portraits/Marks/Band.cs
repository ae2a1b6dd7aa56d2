namespace Baker.Portraits;

/// <summary>A stripe of the same width all along: borders, straps, bindings.</summary>
sealed class Band : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "gold";
    public double Width { get; set; } = 13;

    /// <summary>Of the lines at its edges.</summary>
    public double Line { get; set; }

    public override void Draw(Sheet sheet)
    {
        var lacquer = sheet.Color(Color);
        sheet.Ink.Band(Along, Width, lacquer.Color);
        if (Line > 0)
            foreach (var side in new[] { -1, 1 }) sheet.Ink.Band(Along.Beside(_ => side * Width / 2), Line, lacquer.Line);
    }
}

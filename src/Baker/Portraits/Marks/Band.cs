namespace Baker.Portraits;

/// <summary>A stripe of constant width, for borders, straps and bandages.</summary>
sealed class Band : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "gold";
    public double Width { get; set; } = 13;

    /// <summary>Width of the lines along both edges, in drawing units; 0 for none.</summary>
    public double Line { get; set; }

    public override void Draw(Sheet sheet)
    {
        var material = sheet.Color(Color);
        sheet.Svg.Band(Along, Width, material.Base);
        if (Line > 0)
            foreach (var side in new[] { -1, 1 }) sheet.Svg.Band(Along.Beside(_ => side * Width / 2), Line, material.Outline);
    }
}

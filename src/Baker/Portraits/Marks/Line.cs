namespace Baker.Portraits;

/// <summary>A stroke of the brush, which swells and ends in points.</summary>
sealed class Line : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "ink";
    public double Width { get; set; } = 4;

    /// <summary>Where it is widest, from 0 to 1.</summary>
    public double Full { get; set; } = 0.4;

    /// <summary>How much of its width it has at its ends.</summary>
    public double Start { get; set; }
    public double End { get; set; }
    public double Opacity { get; set; } = 1;

    public override void Draw(Sheet sheet) => sheet.Ink.Brush(Along, Width, sheet.Color(Color).Color, Full, Start, End, Opacity);
}

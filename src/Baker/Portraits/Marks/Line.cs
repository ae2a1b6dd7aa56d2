namespace Baker.Portraits;

/// <summary>A stroke of the brush, which swells and ends in points.</summary>
sealed class Line : Mark
{
    public required Curve Along { get; set; }

    /// <summary>As it is, that of other lines on what lies below it.</summary>
    public string Color { get; set; } = "";
    public double Width { get; set; } = 4;

    /// <summary>Where it is widest, from 0 to 1.</summary>
    public double Full { get; set; } = 0.4;

    /// <summary>How much of its width it has at its ends.</summary>
    public double Start { get; set; }
    public double End { get; set; }
    public double Opacity { get; set; } = 1;

    public override void Draw(Sheet sheet) => sheet.Ink.Brush(Along, Width, Color == "" ? "" : sheet.Color(Color).Color, Full, Start, End, Opacity);
}

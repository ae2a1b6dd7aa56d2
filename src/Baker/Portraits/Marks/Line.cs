namespace Baker.Portraits;

/// <summary>A brush stroke that is thin at its ends.</summary>
sealed class Line : Mark
{
    public required Curve Along { get; set; }

    /// <summary>Color of the stroke; empty to use the outline color of the element that contains it.</summary>
    public string Color { get; set; } = "";
    public double Width { get; set; } = 4;

    /// <summary>Position at which the stroke is widest, from 0 (its start) to 1 (its end).</summary>
    public double Full { get; set; } = 0.4;

    /// <summary>Width of the stroke at its start, as a fraction of its full width.</summary>
    public double Start { get; set; }

    /// <summary>Width of the stroke at its end, as a fraction of its full width.</summary>
    public double End { get; set; }
    public double Opacity { get; set; } = 1;

    public override void Draw(Sheet sheet) => sheet.Svg.Brush(Along, Width, Color == "" ? "" : sheet.Color(Color).Base, Full, Start, End, Opacity);
}

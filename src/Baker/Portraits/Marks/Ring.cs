namespace Baker.Portraits;

/// <summary>A ring, or a round disc such as a button.</summary>
sealed class Ring : Mark
{
    public V At { get; set; }
    public double Radius { get; set; } = 12;

    /// <summary>Width of the ring, in drawing units; 0 for a disc.</summary>
    public double Width { get; set; }
    public string Color { get; set; } = "gold";

    public override void Draw(Sheet sheet)
    {
        var (area, material) = (Curve.Ellipse(At, Radius, Radius), sheet.Color(Color));
        if (Width > 0)
        {
            sheet.Svg.Band(area, Width + 4, material.Outline);
            sheet.Svg.Band(area, Width, material.Base);
            return;
        }
        sheet.Svg.Shape(area, material, Radius * 0.4, outlineWidth: 4, above: () => sheet.Draw(Children));
    }
}

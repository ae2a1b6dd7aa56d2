namespace Baker.Portraits;

/// <summary>A shape of any material, such as cloth, leather or metal, with light, shadow and outline.</summary>
sealed class Piece : Mark
{
    public string Color { get; set; } = "gold";
    public required Area Area { get; set; }

    /// <summary>Width of the shadow on the side that is away from the light, in drawing units.</summary>
    public double Deep { get; set; } = 16;

    /// <summary>Width of the outline, in drawing units.</summary>
    public double Line { get; set; } = 5;

    /// <summary>Width of the light along the lit edge, in drawing units.</summary>
    public double Edge { get; set; } = 3;

    /// <summary>Opacity of the cloth pattern, from 0 to 1.</summary>
    public double Pattern { get; set; }

    /// <summary>Color of a seam along the edge; empty for none.</summary>
    public string Sewn { get; set; } = "";

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet)
    {
        var material = sheet.Color(Color);
        sheet.Svg.Shape(Area, material, Deep, Line, Edge, below: () =>
        {
            if (Pattern > 0) sheet.Svg.Fill(Area, SvgPainter.ClothPattern, Pattern);
        }, above: () =>
        {
            sheet.Draw(Children);
            if (Sewn != "") sheet.Svg.Band(Area.Beside(_ => Area.IsClockwise ? -6 : 6), 2.6, sheet.Color(Sewn).Base);
        });
    }
}

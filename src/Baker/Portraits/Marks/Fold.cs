namespace Baker.Portraits;

/// <summary>A fold in the element that contains this one. Its shadow is on the side that is away from the light.</summary>
sealed class Fold : Mark
{
    public required Curve Along { get; set; }
    public double Width { get; set; } = 18;

    /// <summary>True if the fold gets wider toward its end, as at a hem. False if it ends in a point.</summary>
    public bool Open { get; set; }

    public override void Draw(Sheet sheet)
        => sheet.Svg.Fold(Along, SvgPainter.Darkness(Along.Normal(0.5)) > 0 ? Width : -Width, sheet.Svg.Material, 0.9 * sheet.Svg.Material.ShadowStrength, Open);
}

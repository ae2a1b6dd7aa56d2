namespace Baker.Portraits;

/// <summary>An area without an outline. Its color changes from the lit side to the shadow side.</summary>
sealed class Fill : Mark
{
    public required Area Area { get; set; }
    public string Color { get; set; } = "ink";
    public double Opacity { get; set; } = 1;

    /// <summary>Blur radius of the edge, in drawing units: 0 (sharp), 1, 3, 5, 9 or 20.</summary>
    public int Soft { get; set; }

    public override void Draw(Sheet sheet)
    {
        var (svg, material, (low, high)) = (sheet.Svg, sheet.Color(Color), Area.Bounds);
        if (Soft > 0) svg.Blurred(Soft, () => svg.Fill(Area, material.Base, Opacity));
        else if (Opacity < 1 || material.Light == "") svg.Fill(Area, material.Base, Opacity);
        else svg.Fill(Area, svg.LinearGradient(low, high, (0.1, MaterialColors.Mix(material.Base, material.Light, 0.5), 1), (0.45, material.Base, 1),
            (1, MaterialColors.Mix(material.Base, material.Shade, 0.35), 1)));
    }
}

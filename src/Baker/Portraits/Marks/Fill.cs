namespace Baker.Portraits;

/// <summary>A colour without an outline, laid on wet so that it runs from light to shadow.</summary>
sealed class Fill : Mark
{
    public required Area Area { get; set; }
    public string Color { get; set; } = "ink";
    public double Opacity { get; set; } = 1;

    /// <summary>How far its edge fades: 1, 3, 5, 9 or 20.</summary>
    public int Soft { get; set; }

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer, (low, high)) = (sheet.Ink, sheet.Color(Color), Area.Bounds);
        if (Soft > 0) ink.Soft(Soft, () => ink.Fill(Area, lacquer.Color, Opacity));
        else if (Opacity < 1 || lacquer.Light == "") ink.Fill(Area, lacquer.Color, Opacity);
        else ink.Fill(Area, ink.Along(low, high, (0.1, Lacquer.Mix(lacquer.Color, lacquer.Light, 0.5), 1), (0.45, lacquer.Color, 1), (1, Lacquer.Mix(lacquer.Color, lacquer.Shade, 0.35), 1)));
    }
}

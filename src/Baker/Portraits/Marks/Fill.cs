namespace Baker.Portraits;

/// <summary>A colour without an outline.</summary>
sealed class Fill : Mark
{
    public required Area Area { get; set; }
    public string Color { get; set; } = "ink";
    public double Opacity { get; set; } = 1;

    public override Curve Outline => Area;

    public override void Draw(Sheet sheet) => sheet.Ink.Fill(Outline, sheet.Color(Color).Color, Opacity);
}

namespace Baker.Portraits;

/// <summary>A colour without an outline.</summary>
sealed class Fill : Mark
{
    public required Area Area { get; set; }
    public string Color { get; set; } = "ink";
    public double Opacity { get; set; } = 1;

    public override void Draw(Sheet sheet) => sheet.Ink.Fill(Area, sheet.Color(Color).Color, Opacity);
}

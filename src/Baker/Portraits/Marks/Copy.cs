namespace Baker.Portraits;

/// <summary>Draws the elements of a "Thing", which can be defined once and used in several places.</summary>
sealed class Copy : Mark
{
    public string Of { get; set; } = "";

    public override void Draw(Sheet sheet) => sheet.DrawThing(Of);
}

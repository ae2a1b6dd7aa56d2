namespace Baker.Portraits;

/// <summary>Draws the elements of a "Thing": a group of elements that a definition file contains once and uses in several places.</summary>
sealed class Copy : Mark
{
    public string Of { get; set; } = "";

    public override void Draw(Sheet sheet) => sheet.DrawThing(Of);
}

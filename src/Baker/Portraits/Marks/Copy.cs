namespace Baker.Portraits;

/// <summary>A thing that a page describes for all that show it.</summary>
sealed class Copy : Mark
{
    public string Of { get; set; } = "";

    public override void Draw(Sheet sheet) => sheet.DrawThing(Of);
}

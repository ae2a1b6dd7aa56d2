namespace Baker.Portraits;

/// <summary>A fold in the piece in which it stands. Its shadow lies on the side that is turned away from the moon.</summary>
sealed class Fold : Mark
{
    public required Curve Along { get; set; }
    public double Width { get; set; } = 18;

    /// <summary>Whether it opens toward its end, as folds do that come to a hem; others end in a point.</summary>
    public bool Open { get; set; }

    public override void Draw(Sheet sheet)
        => sheet.Ink.Pleat(Along, Ink.Darkness(Along.Normal(0.5)) > 0 ? Width : -Width, sheet.Ink.Drawn, 0.9 * sheet.Ink.Drawn.Depth, Open);
}

namespace Baker.Portraits;

/// <summary>Her neck and what a collar leaves bare below it, in the shadow of her head.</summary>
sealed class Neck : Mark
{
    public override void Draw(Sheet sheet)
    {
        var (ink, skin) = (sheet.Ink, sheet.Color("skin"));
        ink.Piece(Area.Parse("494,300! 496,370 478,410 520,480 566,410 548,370 548,290!"), skin, line: 3.4, around: skin.Line,
            on: () => ink.Fill(Area.Parse("480,330 500,352 528,356 560,392 560,280 480,280"), skin.Shade));
    }
}

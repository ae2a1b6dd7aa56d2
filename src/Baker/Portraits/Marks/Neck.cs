namespace Baker.Portraits;

/// <summary>Her neck, which widens into the shoulders, and what a collar leaves bare below it, in the shadow of her head.</summary>
sealed class Neck : Mark
{
    /// <summary>How wide it is beside that of others.</summary>
    public double Width { get; set; } = 1;

    public override void Draw(Sheet sheet)
    {
        var (ink, skin) = (sheet.Ink, sheet.Color("skin"));
        ink.Piece(Line(Area.Parse("486,300! 488,350 484,380 476,396 468,410! 490,470 520,500 550,470 578,406! 570,394 562,376 560,340 562,290!")), skin, line: 3.4, around: skin.Line, on: () =>
        {
            ink.Fill(Line(Area.Parse("460,330 488,392 506,408 530,404 548,418 566,426 620,430 620,280 460,280")), skin.Shade, 0.45);
            ink.Fill(Line(Area.Parse("460,330 487,384 506,397 530,392 547,406 566,414 620,418 620,280 460,280")), skin.Shade, 0.75);
            // From behind the ear to the pit of the throat, and the bones beside it.
            ink.Brush(Line("554,392 540,420 522,440"), 3, skin.SoftLine, 0.6, opacity: 0.8);
            ink.Brush(Line("508,446 490,438 466,436"), 3, skin.SoftLine, 0.2, opacity: 0.7);
            ink.Brush(Line("530,448 552,438 580,434"), 3, skin.SoftLine, 0.2, opacity: 0.7);
        });

        Curve Line(Curve usual) => usual.Map(point => new(522 + (point.X - 522) * Width * Math.Clamp(0.88 + (point.Y - 370) * 0.002, 0.88, 1), point.Y));
    }
}

namespace Baker.Portraits;

/// <summary>Her neck, which widens into the shoulders, and what a collar leaves bare below it, in the shadow of her head.</summary>
sealed class Neck : Mark
{
    /// <summary>How wide it is beside that of others.</summary>
    public double Width { get; set; } = 1;

    public override void Draw(Sheet sheet)
    {
        var (ink, skin) = (sheet.Ink, sheet.Color("skin"));
        ink.Piece(Line(Area.Parse("486,300! 488,350 484,380 476,396 468,410! 490,470 520,500 550,470 578,406! 570,394 562,376 560,340 562,290!")), skin, line: 2.4, around: skin.SoftLine, on: () =>
        {
            // The jaw throws a clear shadow, cool as the sky.
            var shadow = Line("460,330 487,384 506,396 530,390 550,402 566,416 640,424 640,280 460,280");
            ink.Soft(3, () => ink.Fill(shadow.Map(static point => point + new V(0, 6)), skin.Blood, 0.4));
            ink.Soft(1, () => ink.Fill(shadow, skin.Hollow, 0.72));
            ink.Soft(5, () =>
            {
                ink.Brush(Line("480,376 512,390 548,376 580,340"), 22, skin.Blood, 0.5, 0.3, 0.3, 0.35);
                // From behind the ear to the pit of the throat, and the bones beside it.
                ink.Brush(Line("558,392 546,420 524,442"), 9, skin.Shade, 0.6, opacity: 0.7);
                ink.Brush(Line("510,450 490,443 462,442"), 6, skin.Shade, 0.2, opacity: 0.8);
                ink.Brush(Line("530,452 552,443 584,440"), 6, skin.Shade, 0.2, opacity: 0.8);
            });
            ink.Soft(3, () => ink.Brush(Line("488,340 492,376 484,398"), 5, "#fff4e4", 0.6, opacity: 0.5));
        });

        Curve Line(Curve usual) => usual.Map(point => new(522 + (point.X - 522) * Width * 1.04, point.Y));
    }
}

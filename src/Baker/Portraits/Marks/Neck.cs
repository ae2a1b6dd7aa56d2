namespace Baker.Portraits;

/// <summary>The neck and the skin above the collar, in the shadow of the head.</summary>
sealed class Neck : Mark
{
    /// <summary>Width of the neck as a multiple of the usual width.</summary>
    public double Width { get; set; } = 1;

    public override void Draw(Sheet sheet)
    {
        var (svg, skin) = (sheet.Svg, sheet.Color("skin"));
        svg.Shape(Line(Area.Parse("486,300! 488,350 484,380 476,396 468,410! 490,470 520,500 550,470 578,406! 570,394 562,376 560,340 562,290!")), skin, outlineWidth: 2.4,
            outlineColor: skin.SkinLine, below: () =>
        {
            // Draw the shadow of the jaw on the neck. Its edge is sharp.
            var shadow = Line("460,330 487,384 506,396 530,390 550,402 566,416 640,424 640,280 460,280");
            svg.Blurred(3, () => svg.Fill(shadow.Map(static point => point + new V(0, 6)), skin.SkinShadowEdge, 0.4));
            svg.Blurred(1, () => svg.Fill(shadow, skin.SkinCastShadow, 0.72));
            svg.Blurred(5, () =>
            {
                svg.Brush(Line("480,376 512,390 548,376 580,340"), 22, skin.SkinShadowEdge, 0.5, 0.3, 0.3, 0.35);
                // Draw the muscle from the ear to the throat, and the collarbones.
                svg.Brush(Line("558,392 546,420 524,442"), 9, skin.Shade, 0.6, opacity: 0.7);
                svg.Brush(Line("510,450 490,443 462,442"), 6, skin.Shade, 0.2, opacity: 0.8);
                svg.Brush(Line("530,452 552,443 584,440"), 6, skin.Shade, 0.2, opacity: 0.8);
            });
            svg.Blurred(3, () => svg.Brush(Line("488,340 492,376 484,398"), 5, "#fff4e4", 0.6, opacity: 0.5));
        });

        Curve Line(Curve usual) => usual.Map(point => new(522 + (point.X - 522) * Width * 1.04, point.Y));
    }
}

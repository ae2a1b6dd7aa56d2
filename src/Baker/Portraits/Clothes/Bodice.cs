namespace Baker.Portraits;

/// <summary>Clothes on the upper body, from the shoulders to the waist.</summary>
sealed class Bodice : Mark
{
    static readonly Curve[] folds = ["428,462 462,478 494,520", "618,452 590,480 572,530", "446,650 472,606 476,556", "456,652 500,628 528,590", "604,640 574,600 570,548", "600,648 560,630 536,604"];

    public string Color { get; set; } = "robe";

    /// <summary>Width of the body as a multiple of the usual width.</summary>
    public double Build { get; set; } = 1;

    /// <summary>Opacity of the cloth pattern, from 0 to 1.</summary>
    public double Pattern { get; set; }

    public override Curve Outline => Fit(Area.Parse("432,410 424,446 420,496 430,550 446,600 452,664! 594,664! 598,600 607,548 612,500 613,446 606,410 520,380"));

    public override void Draw(Sheet sheet)
    {
        var (svg, material) = (sheet.Svg, sheet.Color(Color));
        svg.Shape(Outline, material, 20, below: () =>
        {
            if (Pattern > 0) svg.Fill(Outline, SvgPainter.ClothPattern, Pattern);
        }, above: () =>
        {
            foreach (var fold in folds) svg.Fold(Fit(fold), 19, material, 0.9);
            sheet.Draw(Children);
        });
    }

    /// <summary>Draws shadows over the upper body and all clothes on it, so that the body looks round.</summary>
    public void DrawShading(Sheet sheet)
    {
        var (svg, depth) = (sheet.Svg, sheet.Color(Color).ShadowStrength);
        svg.Clipped(Outline, () =>
        {
            svg.Blurred(5, () =>
            {
                Tint("424,452! 460,436 500,446 512,476 508,510 482,532 448,530 426,508!", MaterialColors.InLanternLight(SvgPainter.Gold, 0.7), 0.26);
                Tint("532,470 556,450 584,458 592,486 574,516 548,520 532,500", MaterialColors.InLanternLight(SvgPainter.Gold, 0.7), 0.18);
            });
            svg.Blurred(1, () =>
            {
                Tint("424,506! 440,530 474,540 506,524 520,500! 532,526 556,534 604,494! 600,560 560,566 530,552 486,566 452,558", SvgPainter.ShadowColor, 0.56 * depth);
                Tint("610,400! 596,450 596,500 578,550 552,610 566,700! 640,700! 640,400!", SvgPainter.ShadowColor, 0.46 * depth);
                Tint("420,556! 444,580 454,630 440,700! 400,700!", SvgPainter.ShadowColor, 0.3 * depth);
            });
        });

        void Tint(string area, string color, double opacity) => svg.Fill(Fit(Area.Parse(area)), color, opacity);
    }

    Curve Fit(Curve usual) => usual.Map(point => new(520 + (point.X - 520) * Build, point.Y));
}

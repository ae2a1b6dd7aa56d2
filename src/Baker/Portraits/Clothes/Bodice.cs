namespace Baker.Portraits;

/// <summary>What covers her from the shoulders to the waist, drawn together under the arms and above the belt.</summary>
sealed class Bodice : Mark
{
    static readonly Curve[] folds = ["428,462 462,478 494,520", "618,452 590,480 572,530", "446,650 472,606 476,556", "456,652 500,628 528,590", "604,640 574,600 570,548", "600,648 560,630 536,604"];

    public string Color { get; set; } = "robe";

    /// <summary>How broad she is beside others.</summary>
    public double Build { get; set; } = 1;

    /// <summary>How clearly one sees the pattern of her cloth on it.</summary>
    public double Pattern { get; set; }

    public override Curve Outline => Fit(Area.Parse("432,410 424,446 420,496 430,550 446,600 452,664! 594,664! 598,600 607,548 612,500 613,446 606,410 520,380"));

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer) = (sheet.Ink, sheet.Color(Color));
        ink.Piece(Outline, lacquer, 20, on: () =>
        {
            if (Pattern > 0) ink.Fill(Outline, Ink.Cloth, Pattern);
        }, over: () =>
        {
            foreach (var fold in folds) ink.Pleat(Fit(fold), 19, lacquer, 0.9);
            sheet.Draw(Inner);
        });
    }

    /// <summary>Makes her body round under all that she wears on it: the shadow of her chest ends in a point, and that of her far side bites into the waist.</summary>
    public void Model(Sheet sheet)
    {
        var (ink, depth) = (sheet.Ink, sheet.Color(Color).Depth);
        ink.Inside(Outline, () =>
        {
            ink.Soft(5, () =>
            {
                Tint("424,452! 460,436 500,446 512,476 508,510 482,532 448,530 426,508!", Lacquer.Warm(Ink.Gold, 0.7), 0.26);
                Tint("532,470 556,450 584,458 592,486 574,516 548,520 532,500", Lacquer.Warm(Ink.Gold, 0.7), 0.18);
            });
            ink.Soft(1, () =>
            {
                Tint("424,506! 440,530 474,540 506,524 520,500! 532,526 556,534 604,494! 600,560 560,566 530,552 486,566 452,558", Ink.Dusk, 0.56 * depth);
                Tint("610,400! 596,450 596,500 578,550 552,610 566,700! 640,700! 640,400!", Ink.Dusk, 0.46 * depth);
                Tint("420,556! 444,580 454,630 440,700! 400,700!", Ink.Dusk, 0.3 * depth);
            });
        });

        void Tint(string area, string color, double opacity) => ink.Fill(Fit(Area.Parse(area)), color, opacity);
    }

    Curve Fit(Curve usual) => usual.Map(point => new(520 + (point.X - 520) * Build, point.Y));
}

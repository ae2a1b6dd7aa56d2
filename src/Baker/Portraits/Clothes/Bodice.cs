namespace Baker.Portraits;

/// <summary>What covers her from the shoulders to the waist, drawn together under the arms and above the belt.</summary>
sealed class Bodice : Mark
{
    static readonly Curve[] folds = ["432,466 460,486 486,528", "616,456 592,484 580,530", "618,492 602,520 596,556", "452,640 462,606 456,572", "482,644 490,616 486,594", "600,636 588,600 592,566", "566,642 560,616 564,600"];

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
            foreach (var fold in folds) ink.Pleat(Fit(fold), 15, lacquer, 0.8);
            sheet.Draw(Inner);
        });
    }

    /// <summary>Makes her body round under all that she wears on it: her ribs keep the light from her waist, and one side is turned away from the moon.</summary>
    public void Model(Ink ink) => ink.Inside(Outline, () => ink.Soft(1, () =>
    {
        ink.Fill(Fit(Area.Parse("430,552! 478,572 520,574 590,552! 590,690! 430,690!")), Ink.Dusk, 0.14);
        ink.Fill(Fit(Area.Parse("604,400! 596,450 598,500 580,552 566,600 570,680! 640,680! 640,400!")), Ink.Dusk, 0.3);
    }));

    Curve Fit(Curve usual) => usual.Map(point => new(520 + (point.X - 520) * Build, point.Y));
}

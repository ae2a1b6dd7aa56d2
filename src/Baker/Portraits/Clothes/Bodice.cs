namespace Baker.Portraits;

/// <summary>What covers her from the shoulders to the waist, drawn together under the arms and above the belt.</summary>
sealed class Bodice : Mark
{
    static readonly Curve[] folds = ["430,462 456,480 478,514", "426,486 446,506 456,536", "614,462 590,484 572,522", "616,490 600,512 590,544",
        "446,612 468,588 474,548", "478,616 490,588 486,560", "604,612 582,590 572,552", "566,616 556,592 558,568"];

    public string Color { get; set; } = "robe";

    /// <summary>How broad she is beside others.</summary>
    public double Build { get; set; } = 1;

    /// <summary>How clearly one sees the pattern of her cloth on it.</summary>
    public double Pattern { get; set; }

    public override Curve Outline => Fit(Area.Parse("432,410 424,446 422,500 432,550 446,596 452,664! 602,664! 606,596 618,548 624,500 618,446 608,410 520,380"));

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer) = (sheet.Ink, sheet.Color(Color));
        ink.Piece(Outline, lacquer, 20, on: () =>
        {
            if (Pattern > 0) ink.Fill(Outline, Ink.Cloth, Pattern);
        }, over: () =>
        {
            foreach (var fold in folds.Select(Fit))
            {
                ink.Brush(fold.Map(static point => point + new V(4, 3)), 13, lacquer.Shade, 0.3, 0.4, opacity: 0.6);
                ink.Brush(fold, 4, full: 0.2, start: 0.4);
            }
            sheet.Draw(Inner);
        });
    }

    Curve Fit(Curve usual) => usual.Map(point => new(520 + (point.X - 520) * Build, point.Y));
}

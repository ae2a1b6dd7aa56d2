using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 715, the eyes at 530.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>The mask that lets her eyes and brows shine through what hangs over them.</summary>
    public const string Sight = "sight";

    /// <summary>From the far temple over the cheekbone and round the chin to the near ear.</summary>
    const string Jaw = "343,452 351,488 345,514 338,546 343,592 359,640 386,678 414,704 441,713 470,710 516,694 562,660 600,614 620,555";

    readonly Lacquer skin = her.Skin;

    /// <summary>Her skin where light lies on it.</summary>
    readonly string light = Lacquer.Warm(her.Skin.Color);

    Eye Near => new(ink, her, new(480 - 10 * (her.EyeWidth - 1) + 6 * her.EyesApart, 563), 119 * her.EyeWidth, 82 * her.EyeSize, 3 + 9 * her.EyeTilt, 0.47);

    Eye Far => new(ink, her, new(351 + FarWidth, 563), -FarWidth, 81 * her.EyeSize, 3 + 6 * her.EyeTilt, 0.42) { IsFar = true };

    double FarWidth => 75 * her.EyeWidth - 4 * her.EyesApart;

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 632,546 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and the hair over them refer to, in whichever drawing they stand.</summary>
    public void Share()
    {
        var (near, far) = (turn.Map(new(540, 496)), turn.Map(new(384, 496)));
        ink.Share($"<radialGradient id=\"dim\"><stop offset=\".6\" stop-opacity=\".3\"/><stop offset=\"1\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<mask id=\"{Sight}\" maskUnits=\"userSpaceOnUse\" x=\"0\" y=\"0\" width=\"1100\" height=\"1200\"><path d=\"M0 0H1100V1200H0Z\" fill=\"#fff\"/><ellipse cx=\"{near.X}\" cy=\"{near.Y}\" rx=\"80\" ry=\"74\" fill=\"url(#dim)\"/><ellipse cx=\"{far.X}\" cy=\"{far.Y}\" rx=\"48\" ry=\"74\" fill=\"url(#dim)\"/></mask>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".34\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".58\" stop-color=\"{her.Iris.Color}\"/><stop offset=\".95\" stop-color=\"{her.Iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Fill(Area.Parse("644,520 656,496 671,498 667,530 651,562 646,552"), skin.Blood, 0.9);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SoftLine, 0.5);
    }

    /// <summary>Modelled with light: warm from the moon's side, in shadow on the other one, and red where it goes through her.</summary>
    /// <param name="hair">That throws its shadow on her.</param>
    public void Skin(Curve[] hair)
    {
        // Her neck goes on behind the jaw.
        ink.Fill(Area.Parse("600,470 640,470 624,524 592,568 560,600"), Lacquer.Times(skin.Shade, "#fce6ee"));
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            ink.Glow(new(410, 500), 190, 220, light, 0.75);
            Model();
            Blush(0.28);
            Marks();
            ink.Soft(1, () =>
            {
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(11, 26)), skin.Blood, 0.4);
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(9, 21)), skin.Hollow);
            });
            ink.Soft(3, () => ink.Brush(On($"338,400 340,490 332,566 354,654 396,704 436,724"), 20, her.Glow, 0.5, opacity: 0.85));
        });
        ink.Brush(On($"346,370 338,420 {Jaw}"), 3.4, skin.SoftLine, 0.7, 0.3, opacity: 0.95);
        new Nose(ink, her, point => Shape(point) + new V(0.32 * turn.Side, -0.3 * turn.Up)).Draw();
        if (her.Years > 0) Near.Age();
    }

    /// <summary>The bones under her skin, in planes: the sockets of her eyes, the side of her face, into which the cheekbone cuts, and the hollow of the far cheek.</summary>
    void Model()
    {
        var full = 10 * her.Cheeks;
        Curve side = On($"660,400! 626,470 620,520 610,556 {586 + full},592 {564 + full},620 540,650 506,680 454,710! 480,760! 720,740! 720,400!");
        ink.Soft(20, () => ink.Fill(side, skin.Blood, 0.4));
        ink.Soft(1, () =>
        {
            // It glows where the light ends.
            ink.Fill(side.Map(static point => point - new V(9, 5)), skin.Blood, 0.4);
            ink.Fill(side, skin.Hollow, 0.85);
            ink.Fill(On($"330,596! {354 - full * 0.4},614 {366 - full * 0.4},640 388,674 426,712! 380,730 330,660"), skin.Hollow, 0.5);
        });
        ink.Soft(3, () =>
        {
            ink.Fill(On($"458,498! 484,474 540,466 610,492! 590,520 500,520 470,540!"), skin.Shade, 0.42);
            ink.Fill(On($"424,498! 400,474 366,474 344,496! 360,524 400,520 420,540!"), skin.Shade, 0.42);
            // Light on the cheekbone and on the chin.
            ink.Brush(On($"500,600 540,588 576,562"), 15, light, 0.5, opacity: 0.6);
            ink.Fill(Curve.Disc(Shape(new(430, 692)), 17, 8), light, 0.6);
        });
    }

    public void Eyes(Mood mood)
    {
        if (mood.Laughs)
        {
            Shut(mood);
            return;
        }
        Far.Draw(mood with { Open = mood.Open - mood.Squint, Cheek = mood.Cheek + mood.Squint });
        Near.Draw(mood);
    }

    public void Shut(Mood mood)
    {
        Far.Shut(mood.Cheek > 0.4);
        Near.Shut(mood.Cheek > 0.4);
    }

    /// <summary>With the blood that rises to her cheeks.</summary>
    public void Brows(Mood mood)
    {
        if (mood.Cheek > 0) ink.Inside(Outline, () => Blush(0.25 * mood.Cheek));
        var brow = new Brow(ink, her, mood);
        brow.Draw([474, 512, 560, 612], 14.5, 0.7 * mood.Crooked);
        brow.Draw([418, 394, 368, 346], 12.5, -0.4 * mood.Crooked);
    }

    public void Mouth(Mood mood)
    {
        // What opens becomes narrower.
        if (mood.Gape > 0.32) Of(mood with { Corners = mood.Corners * 0.8, Wide = mood.Wide * 0.82 }).Open(mood.Gape);
        else Of(mood).Close();
    }

    /// <summary>Her mouth while she speaks: smaller than it is when she is silent.</summary>
    public void Speak(Mood mood)
        => Of(mood with { Corners = mood.Corners * 0.4, Crooked = mood.Crooked * 0.4, Wide = 0.5 + 0.3 * mood.Wide }).Open(0.26 + 0.36 * mood.Gape);

    Mouth Of(Mood mood) => new(ink, her, mood, Shape);

    /// <summary>What is on her skin alone.</summary>
    public void Marks()
    {
        var dice = new Random(4);
        for (var i = 0; i < her.Freckles; i++)
        {
            var (across, down) = ((i + dice.NextDouble()) / her.Freckles, dice.NextDouble());
            Dot(new(346 + 232 * across, 568 + 36 * (i % 2 + down) / 2), 2.2 + 1.6 * dice.NextDouble(), 0.6);
        }
        if (her.Mole is { } mole) Dot(mole, 4.6, 1);
        foreach (var line in her.Scar)
        {
            ink.Brush(line.Map(static point => point + new V(3, 1)), 8, "#fff", 0.5, opacity: 0.4);
            ink.Brush(line, 5.5, skin.SoftLine, 0.5, opacity: 0.85);
        }
        foreach (var line in her.Paint) ink.Brush(line, 12, her.PaintColor, 0.5, 0.3, 0.3, 0.9);

        void Dot(V at, double radius, double opacity) => ink.Fill(Curve.Disc(at, radius, radius), skin.SoftLine, opacity);
    }

    void Blush(double strength)
    {
        ink.Soft(20, () =>
        {
            ink.Fill(Curve.Disc(new(546, 588), 54, 28), skin.Light, strength);
            ink.Fill(Curve.Disc(new(358, 588), 24, 28), skin.Light, strength);
        });
    }

    /// <summary>Where a point of a usual face lies in hers.</summary>
    V Shape(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = 0.1 * her.Cheeks * Math.Sin(Math.PI * Math.Pow(low, 0.8)) + 0.15 * her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.4)), 1.2);
        // What stands out from her face moves more than the rest when she turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.7 : 1) + 0.2 * turn.Side * low, point.Y + (18 * her.Chin - 9 * her.Youth + 6) * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

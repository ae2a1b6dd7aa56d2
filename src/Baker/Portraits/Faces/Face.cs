using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 750, the eyes at 510.</summary>
sealed class Face(Ink ink, Features her)
{
    readonly Lacquer skin = her.Skin;

    Eye Near => new(ink, her, new(474 - 16 * (her.EyeWidth - 1) + 7 * her.EyesApart, 529), 112 * her.EyeWidth, 45 * her.EyeHeight, 9 * her.EyeTilt, 0.46);

    Eye Far => new(ink, her, new(339 + FarWidth, 529), -FarWidth, 44 * her.EyeHeight, 7 * her.EyeTilt, 0.53);

    double FarWidth => 65 * her.EyeWidth - 3 * her.EyesApart;

    Curve Outline => Area.Parse("400,250 354,340 338,420 336,462 341,494 335,530 337,572 346,616 368,662 400,702 430,723 446,728 468,727 506,715 566,680 614,626 638,556 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and cheeks are filled with, in whichever drawing they stand.</summary>
    public void Share()
    {
        ink.Share($"<radialGradient id=\"blush\"><stop stop-color=\"{skin.Light}\" stop-opacity=\".4\"/><stop offset=\"1\" stop-color=\"{skin.Light}\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".2\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".62\" stop-color=\"{her.Iris.Color}\"/><stop offset=\".95\" stop-color=\"{her.Iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Fill(Area.Parse("640,520 654,494 672,496 668,530 650,566 642,556"), skin.Shade, 0.8);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SoftLine, 0.5);
    }

    /// <param name="shadows">Those that her hair throws.</param>
    public void Skin(Action shadows)
    {
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            ink.Fill(Area.Parse("670,430 640,540 610,590 566,638 512,684 468,706 430,716 440,760 700,780 720,400").Map(Shape), skin.Shade, 0.55);
            Marks();
            shadows();
            Blush(0.18);
        });
        ink.Brush(On($"346,370 338,420 336,462 341,494 335,530 337,572 346,616 368,662 400,702 430,723 446,728 468,727 506,715 566,680 614,626 636,560"), 4.8, skin.Line, 0.66, 0.35, 0.1);
        Nose();
        if (her.Years == 0) return;
        Near.Age();
        Far.Age();
        ink.Brush(On($"450,622 459,632 464,645"), 2.8, skin.SoftLine, 0.4, opacity: 0.6 * her.Years);
    }

    public void Eyes(Mood mood)
    {
        Far.Draw(mood);
        Near.Draw(mood);
    }

    public void Shut(Mood mood)
    {
        Far.Shut(mood.Cheek > 0.4);
        Near.Shut(mood.Cheek > 0.4);
    }

    /// <summary>With the blood that rises to her cheeks, and what the brows fold between them.</summary>
    public void Brows(Mood mood)
    {
        Blush(0.75 * mood.Cheek);
        var high = 8 * her.BrowHeight + 20 * (her.EyeHeight - 1);
        var (a, b, arch) = (Math.Min(25, mood.BrowIn - 5 * her.Kind - high), mood.BrowOut - 6 * her.BrowTilt - high, 7 * her.BrowArch);
        Brow([478, 512, 558, 608], 9.5, 1.25 * mood.Crooked);
        Brow([407, 388, 362, 340], 8.5, -0.5 * mood.Crooked);
        if (a > 16) ink.Brush(On($"452,{440 + a} 449,{449 + a} 452,{457 + a}"), 2.8, skin.SoftLine, 0.5);

        void Brow(int[] x, double width, double up)
        {
            var line = Text($"{x[0]},{455 + a - up} {x[1]},{449 + a * 0.6 + b * 0.4 - arch * 0.6 - up} {x[2]},{446 + b - arch - up} {x[3]},{461 + b + arch * 0.4 - up}");
            ink.Brush(line, width * her.BrowWidth, her.Brow, 0.34, 0.12 + 0.2 * Math.Max(0, her.BrowWidth - 1));
        }
    }

    public void Mouth(Mood mood)
    {
        if (mood.Gape > 0.32) Of(mood).Open(mood.Gape);
        else Of(mood).Close();
    }

    /// <summary>Her mouth while she speaks.</summary>
    public void Speak(Mood mood) => Of(mood).Open(Math.Max(0.38, mood.Gape));

    Mouth Of(Mood mood) => new(ink, her, mood, Shape);

    /// <summary>Its tip and the shadow under it, and no more of the bridge than she has.</summary>
    void Nose()
    {
        var (down, tip) = (8 * her.NoseLength, her.NoseTip);
        ink.Fill(On($"400,{609 + down} 412,{608 + down} {426 + 3 * tip},{605 + down} {420 + 2 * tip},{614 + down + tip} 409,{616 + down + tip}"), skin.Shade, 0.9);
        ink.Brush(On($"{407 + 13 * her.NoseBridge},{566 - 70 * her.NoseBridge} {407 + 3 * her.NoseBridge},{566 - 30 * her.NoseBridge} {404 - tip * 0.5},{574 + down * 0.6} {398 - tip},{588 + down + 2 * tip} {394 - 2.5 * tip},{599 + down + 3 * tip} {398 - tip},{607 + down + 2 * tip} 406,{610 + down + tip}"), 2.8 + 0.4 * Math.Max(0, tip), skin.SoftLine, 0.8, 0, 0.1);
        ink.Brush(On($"417,{609 + down} {422 + tip},{608 + down} {425 + 3 * tip},{605 + down}"), 2.3, skin.SoftLine, 0.4, 0.2);
        if (tip > 0) ink.Brush(On($"{428 + 2 * tip},{590 + down} {433 + 3 * tip},{598 + down} {429 + 3 * tip},{607 + down}"), 2.6, skin.SoftLine, 0.5, opacity: tip);
    }

    void Marks()
    {
        var dice = new Random(4);
        for (var i = 0; i < her.Freckles; i++)
        {
            var (across, down) = ((i + dice.NextDouble()) / her.Freckles, dice.NextDouble());
            ink.Raw($"<circle cx=\"{346 + 232 * across:0.#}\" cy=\"{562 + 36 * (i % 2 + down) / 2:0.#}\" r=\"{2.2 + 1.6 * dice.NextDouble():0.#}\" fill=\"{skin.SoftLine}\" opacity=\".55\"/>");
        }
        if (her.Mole is { } mole) ink.Raw($"<circle cx=\"{mole.X}\" cy=\"{mole.Y}\" r=\"4.6\" fill=\"{skin.Line}\"/>");
        foreach (var line in her.Scar)
        {
            ink.Brush(line.Map(static point => point + new V(3, 1)), 8, "#fff", 0.5, opacity: 0.4);
            ink.Brush(line, 5.5, skin.SoftLine, 0.5, opacity: 0.85);
        }
        foreach (var line in her.Paint) ink.Brush(line, 12, her.PaintColor, 0.5, 0.3, 0.3, 0.9);
    }

    void Blush(double strength)
    {
        if (strength > 0) ink.Raw($"<g opacity=\"{strength:0.##}\"><ellipse cx=\"532\" cy=\"582\" rx=\"66\" ry=\"34\" fill=\"url(#blush)\"/><ellipse cx=\"364\" cy=\"582\" rx=\"28\" ry=\"30\" fill=\"url(#blush)\"/></g>");
    }

    /// <summary>Where a point of a usual face lies in hers.</summary>
    V Shape(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = her.Cheeks * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 1.5)), 1.5) + her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.2)), 1.2);
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.07 : 0.13), point.Y + her.Chin * 16 * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 720, the eyes at 510.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>From the far temple round the chin.</summary>
    const string Jaw = "343,456 351,494 343,532 343,570 350,612 367,654 394,694 420,718 440,725 462,722 504,704 552,672 594,628 620,572";

    readonly Lacquer skin = her.Skin;

    Eye Near => new(ink, her, new(472 - 14 * (her.EyeWidth - 1) + 6 * her.EyesApart, 531), 113 * her.EyeWidth, 49 * EyeHeight, 7 + 7 * her.EyeTilt, 0.5);

    Eye Far => new(ink, her, new(350 + FarWidth, 531), -FarWidth, 48 * EyeHeight, 5 + 4 * her.EyeTilt, 0.45);

    double FarWidth => 70 * her.EyeWidth - 3 * her.EyesApart;

    /// <summary>Even the roundest are long rather than round.</summary>
    double EyeHeight => 0.5 + 0.5 * her.EyeHeight;

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 634,556 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and cheeks are filled with, in whichever drawing they stand.</summary>
    public void Share()
    {
        ink.Share($"<radialGradient id=\"blush\"><stop stop-color=\"{skin.Light}\" stop-opacity=\".5\"/><stop offset=\"1\" stop-color=\"{skin.Light}\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<radialGradient id=\"glow\"><stop stop-color=\"#ffdcb0\" stop-opacity=\".26\"/><stop offset=\"1\" stop-color=\"#ffdcb0\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".25\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".8\" stop-color=\"{her.Iris.Color}\"/><stop offset=\"1\" stop-color=\"{her.Iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Wash(Area.Parse("640,520 654,494 672,496 668,530 650,566 642,556"), skin.Shade, 4, 0.9);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SoftLine, 0.5);
    }

    /// <param name="hair">That throws its shadow on her.</param>
    public void Skin(Curve[] hair)
    {
        // Her neck goes on behind the jaw.
        ink.Fill(Area.Parse("600,470 656,470 650,530 624,584 590,630 560,600"), skin.Shade);
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            // One warm ground, warmer where the blood is near.
            ink.Fill(Outline, skin.Light, 0.045);
            ink.Wash(Curve.Disc(new(436, 712), 44, 20), skin.Light, 12, 0.16);
            Glow(new(400, 650), 100, 80);
            Glow(new(372, 560), 70, 80);
            Glow(new(450, 420), 130, 90);
            // Blood shines through where light ends.
            var away = Area.Parse("700,400 664,470 652,530 636,580 606,630 566,668 520,696 478,712 440,715 410,710 430,780 700,780 760,400").Map(Shape);
            ink.Wash(away.Map(static point => point - new V(14, 6)), skin.Light, 14, 0.2);
            ink.Wash(away, skin.Shade, 9, 0.8);
            Marks();
            ink.Wash(hair.Select(static strands => strands.Map(static point => point + new V(3, 14))), skin.Shade, 5, 0.85);
            // It grows out of the skin: there is no edge.
            ink.Wash(hair.Select(static strands => strands.Map(static point => point + new V(1, 3))), her.Brow, 3, 0.45);
            Blush(0.42);
        });
        ink.Brush(On($"346,370 338,420 {Jaw}"), 4.6, skin.Line, 0.5, 0.2);
        Nose();
        if (her.Years == 0) return;
        Near.Age();
        Far.Age();
        ink.Brush(On($"450,618 460,629 465,644"), 3, skin.SoftLine, 0.4, opacity: 0.55 * her.Years);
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
        Blush(0.34 * mood.Cheek);
        var high = 12 + 8 * her.BrowHeight + 26 * (her.EyeHeight - 1);
        var (a, b, arch) = (Math.Min(32, mood.BrowIn - 5 * her.Kind - high), mood.BrowOut - 6 * her.BrowTilt - high, 7 * her.BrowArch);
        Brow([468, 506, 558, 612], 10.5, 1.25 * mood.Crooked);
        Brow([410, 390, 366, 346], 9, -0.5 * mood.Crooked);
        if (a > 18) ink.Brush(On($"452,{440 + a} 449,{449 + a} 452,{457 + a}"), 2.8, skin.SoftLine, 0.5);

        void Brow(int[] x, double width, double up)
        {
            var line = Text($"{x[0]},{455 + a - up} {x[1]},{449 + a * 0.6 + b * 0.4 - arch * 0.6 - up} {x[2]},{446 + b - arch - up} {x[3]},{461 + b + arch * 0.4 - up}");
            // Single hairs, over a wash of the same ink.
            ink.Wash(Ink.Stroke(line, t => width * her.BrowWidth * 1.1 * Math.Sin(Math.PI * (0.2 + 0.8 * t))), her.Brow, 2, 0.5);
            ink.Brush(line, width * her.BrowWidth, her.Brow, 0.4, 0.1, opacity: 0.85);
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
        // The side that is turned away from the moon, and its tip, where the blood shows.
        ink.Wash(Line($"440,506! 430,544 {421 + tip},{574 + down} {428 + 3 * tip},{597 + down}! {415 + tip},{598 + down} 414,{572 + down} 424,534"), skin.Shade, 4, 0.45 + 0.3 * her.NoseBridge);
        ink.Wash(Curve.Disc(new(408, 588 + down), 15, 12), skin.Light, 6, 0.22);
        ink.Wash(Line($"400,{606 + down}! 412,{604 + down} {427 + 3 * tip},{599 + down}! {424 + 2 * tip},{611 + down + tip} 411,{615 + down + tip}"), skin.Shade, 2, 0.85);
        ink.Brush(Line($"{408 + 8 * her.NoseBridge},{548 - 50 * her.NoseBridge} {405 + 2 * her.NoseBridge},{566 - 20 * her.NoseBridge} {402 - tip * 0.5},{577 + down * 0.6} {397 - tip},{589 + down + 2 * tip} {395 - 2.5 * tip},{597 + down + 3 * tip} {400 - tip},{604 + down + 2 * tip} 408,{606 + down + tip}"), 3 + 0.4 * Math.Max(0, tip), skin.Line, 0.84, 0, 0.2, 0.9);
        ink.Brush(Line($"414,{606 + down} {421 + tip},{604 + down} {426 + 3 * tip},{599 + down}"), 3, skin.Line, 0.4, 0.2);
        if (tip > 0) ink.Brush(Line($"{429 + 2 * tip},{586 + down} {434 + 3 * tip},{594 + down} {430 + 3 * tip},{603 + down}"), 2.4, skin.SoftLine, 0.5, opacity: tip);
        ink.Wash(Line($"403,{582 + down} 408,{588 + down} 404,{596 + down} 399,{590 + down}"), "#fff", 1.5, 0.35);

        // Nothing stands out as far.
        Curve Line(FormattableString text) => On(text).Map(point => point + new V(0.32 * turn.Side, -0.3 * turn.Up));
    }

    void Marks()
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

    void Glow(V at, double across, double down) => ink.Fill(Curve.Disc(at, across, down), "url(#glow)");

    void Blush(double strength)
    {
        if (strength == 0) return;
        ink.Fill(Curve.Disc(new(538, 590), 84, 42), "url(#blush)", strength);
        ink.Fill(Curve.Disc(new(366, 590), 36, 38), "url(#blush)", strength);
    }

    /// <summary>Where a point of a usual face lies in hers.</summary>
    V Shape(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = her.Cheeks * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 1.5)), 1.5) + her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.2)), 1.2);
        // What stands out from her face moves more than the rest when she turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.06 : 0.09) + 0.2 * turn.Side * low, point.Y + her.Chin * 16 * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

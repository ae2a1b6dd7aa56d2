using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 720, the eyes at 510.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>From the far temple round the chin.</summary>
    const string Jaw = "343,452 351,492 343,530 343,568 351,610 372,654 401,692 423,713 441,719 464,716 508,698 556,662 596,614 618,562";

    readonly Lacquer skin = her.Skin;

    Eye Near => new(ink, her, new(470 - 14 * (her.EyeWidth - 1) + 6 * her.EyesApart, 555), 120 * her.EyeWidth, 74 * EyeHeight, 4 + 9 * her.EyeTilt, 0.5);

    Eye Far => new(ink, her, new(350 + FarWidth, 555), -FarWidth, 73 * EyeHeight, 3 + 5 * her.EyeTilt, 0.46);

    double FarWidth => 75 * her.EyeWidth - 3 * her.EyesApart;

    /// <summary>The young look with larger eyes.</summary>
    double EyeHeight => (0.2 + 0.8 * her.EyeHeight) * (0.92 + 0.12 * her.Youth);

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 632,546 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes are filled with, in whichever drawing they stand.</summary>
    public void Share()
    {
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".2\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".62\" stop-color=\"{her.Iris.Color}\"/><stop offset=\".95\" stop-color=\"{her.Iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Fill(Area.Parse("644,520 656,496 671,498 667,530 651,562 646,552"), skin.Shade, 0.8);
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
            // The warm light of the moon's side; blood shines through where it ends.
            ink.Glow(new(392, 570), 150, 190, "#ffd6a8", 0.4);
            ink.Fill(Outline, ink.Along(new(520, 560), new(640, 610), (0, skin.Light, 0), (0.4, skin.Light, 0.12), (0.55, skin.Shade, 0.4), (1, skin.Shade, 1)));
            ink.Glow(new(438, 716), 70, 26, skin.Light, 0.2);
            Marks();
            foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(4, 15)), skin.Shade, 0.8);
            Blush(0.2);
        });
        ink.Brush(On($"346,370 338,420 {Jaw}"), 4.6, skin.Line, 0.5, 0.2);
        Nose();
        if (her.Years == 0) return;
        Near.Age();
        Far.Age();
        ink.Brush(On($"452,616 463,628 468,644"), 3, skin.SoftLine, 0.4, opacity: 0.55 * her.Years);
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
        if (mood.Cheek > 0) ink.Inside(Outline, () => Blush(0.11 * mood.Cheek));
        var high = 20 + 8 * her.BrowHeight + 40 * (EyeHeight - 1);
        var (a, b, arch) = (Math.Min(32, mood.BrowIn - 5 * her.Kind - high), mood.BrowOut - 6 * her.BrowTilt - high, 7 * her.BrowArch);
        Brow([468, 506, 558, 612], 12, 1.25 * mood.Crooked);
        Brow([410, 390, 366, 346], 10.5, -0.5 * mood.Crooked);
        if (a > 18) ink.Brush(On($"452,{440 + a} 449,{449 + a} 452,{457 + a}"), 2.8, skin.SoftLine, 0.5);

        void Brow(int[] x, double width, double up)
        {
            var line = Text($"{x[0]},{455 + a - up} {x[1]},{449 + a * 0.6 + b * 0.4 - arch * 0.6 - up} {x[2]},{446 + b - arch - up} {x[3]},{461 + b + arch * 0.4 - up}");
            ink.Brush(line, width * her.BrowWidth, her.Brow, 0.35, 0.2, opacity: 0.92);
        }
    }

    public void Mouth(Mood mood)
    {
        if (mood.Gape > 0.32) Of(mood).Open(mood.Gape);
        else Of(mood).Close();
    }

    /// <summary>Her mouth while she speaks: smaller than it is when she is silent.</summary>
    public void Speak(Mood mood)
        => Of(mood with { Corners = mood.Corners * 0.4, Crooked = mood.Crooked * 0.4, Wide = 0.5 + 0.3 * mood.Wide }).Open(0.26 + 0.36 * mood.Gape);

    Mouth Of(Mood mood) => new(ink, her, mood, Shape);

    /// <summary>Its tip and the shadow under it, and no more of the bridge than she has.</summary>
    void Nose()
    {
        var (down, tip) = (8 * her.NoseLength - 4, her.NoseTip);
        if (her.NoseBridge > 0) ink.Fill(Line($"430,500! 424,544 {418 + tip},{580 + down} {408 + tip},{586 + down}! 412,548 416,520"), skin.Shade, 0.7 * her.NoseBridge);
        ink.Fill(Line($"402,{605 + down}! 413,{603 + down} {426 + 3 * tip},{597 + down}! {422 + 2 * tip},{609 + down + tip} 411,{612 + down + tip}"), skin.Shade, 0.95);
        ink.Brush(Line($"{403 - tip * 0.5},{578 + down * 0.6} {398 - tip},{589 + down + 2 * tip} {396 - 2.5 * tip},{597 + down + 3 * tip} {401 - tip},{604 + down + 2 * tip} 408,{606 + down + tip}"), 3.4 + 0.4 * Math.Max(0, tip), skin.Line, 0.7, 0, 0.2, 0.9);
        ink.Brush(Line($"415,{605 + down} {421 + tip},{603 + down} {426 + 3 * tip},{598 + down}"), 3, skin.Line, 0.4, 0.2, opacity: 0.8);
        ink.Fill(Line($"405,{581 + down} 410,{585 + down} 408,{593 + down} 403,{589 + down} 405,{581 + down}"), "#fff", 0.5);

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

    void Blush(double strength)
    {
        ink.Glow(new(538, 590), 84, 42, skin.Light, strength);
        ink.Glow(new(366, 590), 36, 38, skin.Light, strength);
    }

    /// <summary>Where a point of a usual face lies in hers.</summary>
    V Shape(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = her.Cheeks * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 1.5)), 1.5) + her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.2)), 1.2);
        // What stands out from her face moves more than the rest when she turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.06 : 0.09) + 0.2 * turn.Side * low, point.Y + (16 * her.Chin - 10 * her.Youth + 4) * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

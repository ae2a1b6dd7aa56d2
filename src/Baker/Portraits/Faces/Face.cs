using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 700, the eyes at 530.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>The mask that lets her brows shine through what hangs over them.</summary>
    public const string Sight = "sight";

    /// <summary>From the far temple over the cheekbone and round the chin to the near ear.</summary>
    const string Jaw = "345,452 351,486 346,512 338,542 339,572 350,610 372,647 404,682 434,699 460,696 508,671 560,631 601,588 620,540";

    readonly Lacquer skin = her.Skin;

    /// <summary>Her skin where light lies on it.</summary>
    readonly string light = Lacquer.Warm(her.Skin.Dull.Lit, 0.25);

    Eye Near => new(ink, her, new(480 - 6 * (her.EyeWidth - 1) + 5 * her.EyesApart, 578), 114 * her.EyeWidth, 100 * her.EyeSize, 1 + 9 * her.EyeTilt, 0.48);

    Eye Far => new(ink, her, new(390 + 0.5 * FarWidth, 578), -FarWidth, 98 * her.EyeSize, 1 + 7 * her.EyeTilt, 0.43) { IsFar = true };

    double FarWidth => 72 * her.EyeWidth - 3 * her.EyesApart;

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 628,510 638,460 650,390 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and the hair over them refer to, in whichever drawing they stand.</summary>
    public void Share()
    {
        var (near, far) = (turn.Map(new(548, 458)), turn.Map(new(384, 458)));
        ink.Share($"<radialGradient id=\"dim\"><stop offset=\".4\" stop-opacity=\".55\"/><stop offset=\"1\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<mask id=\"{Sight}\" maskUnits=\"userSpaceOnUse\" x=\"0\" y=\"0\" width=\"1100\" height=\"1200\"><path d=\"M0 0H1100V1200H0Z\" fill=\"#fff\"/><ellipse cx=\"{
            near.X}\" cy=\"{near.Y}\" rx=\"74\" ry=\"28\" fill=\"url(#dim)\"/><ellipse cx=\"{
            far.X}\" cy=\"{far.Y}\" rx=\"50\" ry=\"28\" fill=\"url(#dim)\"/></mask>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".2\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".56\" stop-color=\"{her.Iris.Color}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("590,520 616,476 668,468 686,490 680,540 660,580 640,590 606,562"), skin.Color);
        ink.Fill(Area.Parse("640,524 648,496 668,486! 660,506 664,524 654,548 642,566! 636,548"), skin.Blood, 0.8);
        ink.Brush("646,494 664,484 674,500 668,536 654,562", 4, skin.SoftLine, 0.4, opacity: 0.7);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SoftLine, 0.5);
    }

    /// <summary>Two soft tones, with blood in the cheeks and a warm edge where the light turns.</summary>
    /// <param name="hair">That throws its shadow on her.</param>
    public void Skin(Curve[] hair)
    {
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            ink.Glow(new(430, 540), 200, 200, light, 0.8);
            Curve side = On($"660,430! 624,500 612,546 582,592 536,634 484,676 436,699! 440,770! 720,740!");
            ink.Soft(1, () =>
            {
                ink.Fill(side, skin.Blood, 0.2);
                ink.Fill(side.Map(static point => point + new V(5, 4)), Shadow, 0.7);
            });
            Planes();
            Blush(0.24);
            Marks();
            ink.Soft(1, () =>
            {
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(8, 26)), skin.Blood, 0.22);
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(6, 21)), Shadow);
            });
            ink.Soft(1, () => ink.Brush(On($"338,400 340,490 334,560 347,622 390,681 436,705"), 9, her.Glow, 0.5, opacity: 0.9));
            // The sky lights her jaw from behind.
            ink.Soft(1, () => ink.Brush(On($"621,542 597,589 553,633 504,671 464,695"), 7, Lacquer.Mix(skin.Color, "#a0b8ff", 0.4), 0.5, opacity: 0.35));
        });
        ink.Brush(On($"346,370 340,420 {Jaw}"), 3.2, skin.SoftLine, 0.6, 0.3, opacity: 0.9);
        Nose();
    }

    /// <summary>What makes her face round: her cheek turns away toward the ear, her eyes lie deeper than her brow, and light runs down her nose.</summary>
    void Planes()
    {
        ink.Soft(9, () =>
        {
            ink.Fill(On($"690,400! 632,440 616,510 602,566 566,616 516,656 450,690! 480,760! 720,740!"), Shadow, 0.25);
        });
        ink.Soft(5, () => ink.Brush(On($"436,500 427,550 418,598"), 14, light, 0.7, opacity: 0.8));
    }

    string Shadow => Lacquer.Times(skin.Color, "#e8b8b8");

    /// <summary>Hardly there: a small shadow under its tip, and a spot of light on it. One sees the ridge of a long one.</summary>
    void Nose()
    {
        var at = Shape(new(428, 611 + 5 * her.Nose)) + new V(0.3 * turn.Side, -0.3 * turn.Up);
        ink.Soft(1, () =>
        {
            if (her.Nose > 0) ink.Brush(Curve.Through(at + new V(14, -62), at + new V(8, -36), at + new V(9, -9)), 5, skin.Blood, 0.6, opacity: 0.5 * her.Nose);
            ink.Fill(new Area(at + new V(-7, 0), at + new V(1, 2), new(at + new V(7, -7), true), at + new V(8, 0), at + new V(2, 5)), skin.Blood, 0.75);
            ink.Fill(Curve.Disc(at + new V(-3, -12), 2.6, 5), Lacquer.Mix(light, "#fffaf4", 0.6), 0.7);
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
        if (mood.Cheek > 0) ink.Inside(Outline, () => Blush(0.15 * mood.Cheek));
        var brow = new Brow(ink, her, mood);
        brow.Draw([482, 516, 560, 604], 9.5, 0.7 * mood.Crooked);
        brow.Draw([416, 394, 370, 348], 8, -0.4 * mood.Crooked);
    }

    public void Mouth(Mood mood)
    {
        // What opens becomes narrower.
        if (mood.Gape > 0.32) Of(mood with { Corners = mood.Corners * 0.8, Wide = mood.Wide * 0.82 }).Open(mood.Gape);
        else Of(mood).Close();
    }

    /// <summary>Her mouth while she speaks: smaller than it is when she is silent.</summary>
    public void Speak(Mood mood)
        => Of(mood with { Corners = mood.Corners > 0 ? 5 + mood.Corners * 0.7 : mood.Corners * 0.5, Crooked = mood.Crooked * 0.4, Wide = 0.5 + 0.3 * mood.Wide }).Open(0.26 + 0.36 * mood.Gape);

    Mouth Of(Mood mood) => new(ink, her, mood, Shape);

    /// <summary>What is on her skin alone.</summary>
    public void Marks()
    {
        var dice = new Random(4);
        for (var i = 0; i < her.Freckles; i++)
        {
            var (across, down) = ((i + dice.NextDouble()) / her.Freckles, dice.NextDouble());
            Dot(new(346 + 232 * across, 594 + 30 * (i % 2 + down) / 2), 2.2 + 1.6 * dice.NextDouble(), 0.6);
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
            ink.Fill(Curve.Disc(new(556, 606), 46, 22), skin.Light, strength);
            ink.Fill(Curve.Disc(new(364, 606), 24, 22), skin.Light, strength);
            ink.Fill(Curve.Disc(new(424, 600), 22, 9), skin.Light, strength * 0.9);
        });
    }

    /// <summary>Where a point of a usual face lies in hers.</summary>
    V Shape(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = 0.13 * her.Cheeks * Math.Sin(Math.PI * Math.Pow(low, 0.8)) + 0.15 * her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.4)), 1.2);
        // What stands out from her face moves more than the rest when she turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.7 : 1) + 0.2 * turn.Side * low, point.Y + (20 * her.Chin - 6 * her.Youth + 8 * her.Years + 3) * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

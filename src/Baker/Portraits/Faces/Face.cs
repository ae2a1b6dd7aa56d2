using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 715, the eyes at 530.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>The mask that lets her eyes and brows shine through what hangs over them.</summary>
    public const string Sight = "sight";

    /// <summary>From the far temple round the chin.</summary>
    const string Jaw = "343,452 351,491 342,527 341,562 348,604 367,646 396,682 421,703 442,709 465,707 507,687 552,650 591,604 616,555";

    readonly Lacquer skin = her.Skin;

    /// <summary>Her skin where light lies on it.</summary>
    readonly string light = Lacquer.Warm(her.Skin.Color);

    Eye Near => new(ink, her, new(476 - 14 * (her.EyeWidth - 1) + 6 * her.EyesApart, 569), 120 * her.EyeWidth, 79 * her.EyeSize, 2 + 8 * her.EyeTilt, 0.49);

    Eye Far => new(ink, her, new(349 + FarWidth, 569), -FarWidth, 78 * her.EyeSize, 2 + 5 * her.EyeTilt, 0.45) { IsFar = true };

    double FarWidth => 75 * her.EyeWidth - 3 * her.EyesApart;

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 632,546 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and the hair over them refer to, in whichever drawing they stand.</summary>
    public void Share()
    {
        var (near, far) = (turn.Map(new(534, 476)), turn.Map(new(388, 476)));
        ink.Share($"<radialGradient id=\"dim\"><stop offset=\".6\" stop-opacity=\".3\"/><stop offset=\"1\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<mask id=\"{Sight}\" maskUnits=\"userSpaceOnUse\" x=\"0\" y=\"0\" width=\"1100\" height=\"1200\"><path d=\"M0 0H1100V1200H0Z\" fill=\"#fff\"/><ellipse cx=\"{near.X}\" cy=\"{near.Y}\" rx=\"84\" ry=\"112\" fill=\"url(#dim)\"/><ellipse cx=\"{far.X}\" cy=\"{far.Y}\" rx=\"50\" ry=\"112\" fill=\"url(#dim)\"/></mask>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".34\" stop-color=\"{her.Iris.Shade}\"/><stop offset=\".58\" stop-color=\"{her.Iris.Color}\"/><stop offset=\".95\" stop-color=\"{her.Iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        ink.Fill(Area.Parse("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Fill(Area.Parse("644,520 656,496 671,498 667,530 651,562 646,552"), skin.Blood, 0.9);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SoftLine, 0.5);
    }

    /// <summary>Modelled with light alone: warm from the moon's side, in shadow on the other one, and red where it goes through her.</summary>
    /// <param name="hair">That throws its shadow on her.</param>
    public void Skin(Curve[] hair)
    {
        // Her neck goes on behind the jaw.
        ink.Fill(Area.Parse("600,470 640,470 624,524 592,568 560,600"), Lacquer.Times(skin.Shade, "#fce6ee"));
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            ink.Glow(new(410, 500), 190, 220, light, 0.75);
            // Where light ends on her, blood shines through; beyond that it is the sky that colours her.
            ink.Soft(9, () => ink.Fill(On($"650,400! 600,470 576,560 536,620 472,672 420,708! 470,760! 700,720!"), skin.Blood, 0.55));
            ink.Soft(3, () => ink.Fill(On($"660,400! 622,470 600,520 600,566 570,618 534,652 480,688 436,718! 470,770! 700,720!"), skin.Hollow, 0.7));
            Model();
            Blush(0.4);
            Marks();
            ink.Soft(3, () =>
            {
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(10, 30)), skin.Hollow);
            });
            ink.Soft(5, () =>
            {
                ink.Brush(On($"338,400 340,490 336,566 360,664 396,704 436,724"), 26, her.Glow, 0.5, opacity: 0.75);
                ink.Brush(On($"452,722 512,702 560,664 600,616 626,556"), 20, her.Glow, 0.6, opacity: 0.5);
            });
        });
        ink.Brush(On($"346,370 338,420 {Jaw}"), 2.8, skin.SoftLine, 0.7, 0.2, opacity: 0.85);
        if (her.Years == 0) return;
        Near.Age();
        ink.Brush(On($"452,616 463,628 468,644"), 3, skin.SoftLine, 0.4, opacity: 0.45 * her.Years);
    }

    /// <summary>The hollows of her eyes, her nose and what lies round her lips.</summary>
    void Model()
    {
        var (down, tip) = (8 * her.NoseLength - 6, her.NoseTip);
        ink.Soft(9, () =>
        {
            ink.Fill(On($"460,500! 504,484 562,488 606,512! 560,510 500,512 472,530!"), skin.Shade, 0.4);
            ink.Fill(On($"418,500! 392,488 362,490 346,512! 380,508 404,518 416,540!"), skin.Shade, 0.4);
            ink.Brush(On($"402,680 420,684 442,679"), 11, skin.Shade, 0.5, opacity: 0.6);
        });
        ink.Soft(5, () =>
        {
            ink.Fill(OnNose($"452,506! 440,540 428,574 {432 + 3 * tip},{602 + down}! 452,{592 + down} 460,546"), skin.Blood, 0.34 + 0.4 * her.NoseBridge);
            ink.Brush(OnNose($"428,520 420,556 406,{588 + down}"), 11, light, 0.8, 0.4, 0.4, 0.7);
        });
        ink.Soft(3, () => ink.Fill(OnNose($"402,{604 + down}! 414,{600 + down} {428 + 3 * tip},{597 + down}! {424 + 2 * tip},{610 + down} 411,{614 + down}"), Lacquer.Mix(skin.Blood, skin.Light, 0.25), 0.8));
        ink.Soft(1, () =>
        {
            ink.Brush(OnNose($"{399 - tip},{602 + down} {406 - tip},{606 + down} {417 + 2 * tip},{603 + down}"), 4.4, Lacquer.Times(skin.Shade, "#a05a5a"), 0.45, opacity: 0.85);
            ink.Fill(OnNose($"402,{588 + down} 406,{592 + down} 405,{598 + down} 400,{595 + down} 402,{588 + down}"), "#fff6ee", 0.85);
        });

        // Nothing stands out as far.
        Curve OnNose(FormattableString text) => On(text).Map(point => point + new V(0.32 * turn.Side, -0.3 * turn.Up));
    }

    public void Eyes(Mood mood)
    {
        if (mood.Laughs)
        {
            Shut(mood);
            return;
        }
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
        if (mood.Cheek > 0) ink.Inside(Outline, () => Blush(0.25 * mood.Cheek));
        var brow = new Brow(ink, her, mood);
        brow.Draw([468, 506, 558, 612], 12, 1.25 * mood.Crooked);
        brow.Draw([410, 390, 366, 346], 10.5, -0.5 * mood.Crooked);
        if (brow.Inner > 16) ink.Brush(On($"452,{440 + brow.Inner} 449,{449 + brow.Inner} 452,{457 + brow.Inner}"), 2.8, skin.SoftLine, 0.5);
    }

    public void Mouth(Mood mood)
    {
        // What opens becomes narrower.
        if (mood.Gape > 0.32) Of(mood with { Corners = mood.Corners * 0.7, Wide = mood.Wide * 0.75 }).Open(mood.Gape);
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
        var wide = her.Cheeks * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 1.5)), 1.5) + her.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.2)), 1.2);
        // What stands out from her face moves more than the rest when she turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.06 : 0.09) + 0.2 * turn.Side * low, point.Y + (16 * her.Chin - 10 * her.Youth + 4) * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(Shape);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

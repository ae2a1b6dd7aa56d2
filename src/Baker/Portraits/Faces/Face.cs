using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 720, the eyes at 510.</summary>
sealed class Face(Ink ink, Features her, Turn turn)
{
    /// <summary>From the far temple round the chin.</summary>
    const string Jaw = "343,452 350,490 341,528 341,566 347,613 365,659 395,697 420,715 442,719 465,717 510,699 557,661 596,612 618,561";

    readonly Lacquer skin = her.Skin;

    /// <summary>Her skin where light lies on it.</summary>
    readonly string light = Lacquer.Warm(her.Skin.Color);

    /// <summary>And where the sky does.</summary>
    readonly string cool = Engine.Color.Mix(Engine.Color.Parse(her.Skin.Color), Engine.Color.Parse("#8ea0ff"), 0.4f).ToText();

    Eye Near => new(ink, her, new(476 - 14 * (her.EyeWidth - 1) + 6 * her.EyesApart, 550), 116 * her.EyeWidth, 66 * EyeHeight, 3 + 7 * her.EyeTilt, 0.52);

    Eye Far => new(ink, her, new(352 + FarWidth, 550), -FarWidth, 65 * EyeHeight, 2 + 4 * her.EyeTilt, 0.43);

    double FarWidth => 74 * her.EyeWidth - 3 * her.EyesApart;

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

    /// <summary>Modelled with light alone: warm from the moon's side, cool from the other one, and red where it goes through her.</summary>
    /// <param name="hair">That throws its shadow on her.</param>
    public void Skin(Curve[] hair)
    {
        // Her neck goes on behind the jaw.
        ink.Fill(Area.Parse("600,470 640,470 624,524 592,568 560,600"), Lacquer.Times(skin.Shade, "#f4d8d4"));
        ink.Fill(Outline, skin.Color);
        ink.Inside(Outline, () =>
        {
            ink.Glow(new(400, 540), 170, 200, light, 0.4);
            ink.Soft(20, () =>
            {
                ink.Fill(On($"640,420! 588,470 592,560 552,626 486,676 430,708! 470,760! 700,720!"), skin.Light, 0.3);
                ink.Fill(On($"660,420! 612,480 606,570 570,640 500,692 440,722! 470,770! 700,720!"), skin.Shade);
            });
            Model();
            Blush(0.4);
            Marks();
            ink.Veil(0.3, () => ink.Soft(5, () =>
            {
                foreach (var strands in hair) ink.Fill(strands.Map(static point => point + new V(5, 17)), Lacquer.Times(skin.Shade, "#f4d0cc"));
            }));
            ink.Soft(5, () => ink.Brush(On($"338,400 340,490 336,566 360,664 396,704 436,724"), 13, "#ffd79c", 0.5, opacity: 0.6));
            ink.Soft(5, () => ink.Brush(On($"470,720 512,702 560,664 600,616 626,556"), 13, cool, 0.6, opacity: 0.6));
        });
        ink.Brush(On($"346,370 338,420 {Jaw}"), 2.8, skin.SoftLine, 0.7, 0.2, opacity: 0.85);
        if (her.Years == 0) return;
        Near.Age();
        Far.Age();
        ink.Brush(On($"452,616 463,628 468,644"), 3, skin.SoftLine, 0.4, opacity: 0.45 * her.Years);
    }

    /// <summary>The hollows of her eyes, her nose and what lies round her lips.</summary>
    void Model()
    {
        var (down, tip) = (8 * her.NoseLength - 4, her.NoseTip);
        ink.Soft(9, () =>
        {
            ink.Fill(On($"456,486! 500,470 560,474 606,500! 560,496 500,498 468,520!"), skin.Shade, 0.55);
            ink.Fill(On($"422,486! 396,474 364,476 346,500! 380,494 404,506 420,536!"), skin.Shade, 0.5);
            ink.Fill(Line($"446,480! 438,530 430,570 {440 + 3 * tip},{604 + down}! 462,{590 + down} 460,540"), skin.Shade, 0.55 + 0.35 * her.NoseBridge);
            ink.Brush(On($"398,682 420,687 446,681"), 15, skin.Shade, 0.5, opacity: 0.75);
        });
        ink.Soft(5, () =>
        {
            ink.Fill(Line($"400,{606 + down}! 412,{603 + down} {432 + 3 * tip},{598 + down}! {428 + 2 * tip},{614 + down} 410,{619 + down}"), Lacquer.Times(skin.Shade, "#f0b8b4"), 0.9);
            ink.Brush(Line($"398,{560 + down} {393 - tip},{588 + down} {395 - 2 * tip},{604 + down} 404,{611 + down}"), 6, skin.Shade, 0.7, opacity: 0.9);
            // Light on the bridge, the tip, the cheekbone, over the lips and on the chin.
            ink.Brush(Line($"424,490 416,530 410,566 406,{586 + down}"), 9, light, 0.7, opacity: 0.75);
            ink.Fill(Curve.Disc(new(434, 692), 13, 8).Map(Shape), light, 0.5);
            ink.Brush(On($"498,586 540,580 578,562"), 12, light, 0.5, opacity: 0.4);
        });
        ink.Fill(Curve.Disc(new(405, 590 + down), 4.5, 5).Map(OnNose), light, 0.9);
        ink.Soft(1, () =>
        {
            var red = Lacquer.Times(skin.Shade, "#a05a5a");
            ink.Brush(Line($"{413 + tip},{608 + down} {421 + 2 * tip},{605 + down} {429 + 3 * tip},{606 + down}"), 4.4, red, 0.4, 0.3, 0.2, 0.8);
            ink.Brush(Line($"{396 - 2 * tip},{596 + down} {397 - 2 * tip},{604 + down} {403 - tip},{608 + down} 410,{609 + down}"), 3, red, 0.5, opacity: 0.6);
        });

        Curve Line(FormattableString text) => ((Curve)Text(text)).Map(OnNose);

        // Nothing stands out as far.
        V OnNose(V point) => Shape(point) + new V(0.32 * turn.Side, -0.3 * turn.Up);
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
        if (mood.Cheek > 0) ink.Inside(Outline, () => Blush(0.25 * mood.Cheek));
        var high = 14 + 8 * her.BrowHeight + 40 * (EyeHeight - 1);
        var (a, b, arch) = (Math.Min(21, mood.BrowIn - 5 * her.Kind - high), mood.BrowOut - 6 * her.BrowTilt - high, 7 * her.BrowArch);
        Brow([468, 506, 558, 612], 12, 1.25 * mood.Crooked);
        Brow([410, 390, 366, 346], 10.5, -0.5 * mood.Crooked);
        if (a > 16) ink.Brush(On($"452,{440 + a} 449,{449 + a} 452,{457 + a}"), 2.8, skin.SoftLine, 0.5);

        void Brow(int[] x, double width, double up)
        {
            Curve line = Text($"{x[0]},{455 + a - up} {x[1]},{449 + a * 0.6 + b * 0.4 - arch * 0.6 - up} {x[2]},{446 + b - arch - up} {x[3]},{461 + b + arch * 0.4 - up}");
            // Where it begins, its hairs stand apart.
            ink.Soft(1, () => ink.Fill(Ink.Stroke(line, t => width * her.BrowWidth * (t < 0.4 ? Math.Min(0.3 + 6 * t, 0.75 + 0.6 * t) : Math.Cos((t - 0.4) / 0.6 * Math.PI / 2))), ink.Along(line.At(0), line.At(1), (0, her.Brow, 0.4), (0.3, her.Brow, 0.95), (1, her.Brow, 0.9))));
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
        ink.Soft(20, () =>
        {
            ink.Fill(Curve.Disc(new(546, 584), 50, 24), skin.Light, strength);
            ink.Fill(Curve.Disc(new(358, 584), 22, 24), skin.Light, strength);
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

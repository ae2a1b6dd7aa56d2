using System.Globalization;

namespace Baker.Portraits;

/// <summary>
/// Draws a head that is turned halfway to the side: it looks toward the left of the drawing, and the right half of the face is nearer to the viewer. The head
/// has its own coordinates: its top is at y = 150, the eyes are at 530, and the chin is at 700.
/// </summary>
sealed class Face(SvgPainter svg, Features features, HeadTurn turn)
{
    /// <summary>ID of the mask that makes hair transparent in front of the eyebrows, so that they are visible through the fringe.</summary>
    public const string BrowMask = "sight";

    /// <summary>Outline of the face, from the temple on the far side over the cheekbone and around the chin to the ear on the near side.</summary>
    const string Jaw = "345,452 351,486 346,512 338,542 339,572 350,610 372,647 404,682 434,699 460,696 508,671 560,631 601,588 620,540";

    readonly MaterialColors skin = features.Skin;

    /// <summary>Color of skin in bright light.</summary>
    readonly string light = MaterialColors.InLanternLight(features.Skin.WithoutHighlight.Lit, 0.25);

    Eye Near => new(svg, features, new(480 - 6 * (features.EyeWidth - 1) + 5 * features.EyesApart, 578), 114 * features.EyeWidth, 100 * features.EyeSize, 1 + 9 * features.EyeTilt, 0.48);

    Eye Far => new(svg, features, new(390 + 0.5 * FarWidth, 578), -FarWidth, 98 * features.EyeSize, 1 + 7 * features.EyeTilt, 0.43) { IsFar = true };

    double FarWidth => 72 * features.EyeWidth - 3 * features.EyesApart;

    Curve Outline => Area.Parse($"400,250 354,340 338,420 {Jaw} 628,510 638,460 650,390 620,270 500,220").Map(ToThisFace);

    /// <summary>Adds the definitions that eyes and hair refer to. Every drawing needs them.</summary>
    public void Define()
    {
        var (near, far) = (turn.Map(new(548, 458)), turn.Map(new(384, 458)));
        svg.Define($"<radialGradient id=\"dim\"><stop offset=\".4\" stop-opacity=\".55\"/><stop offset=\"1\" stop-opacity=\"0\"/></radialGradient>");
        svg.Define($"<mask id=\"{BrowMask}\" maskUnits=\"userSpaceOnUse\" x=\"0\" y=\"0\" width=\"1100\" height=\"1200\"><path d=\"M0 0H1100V1200H0Z\" fill=\"#fff\"/><ellipse cx=\"{
            near.X}\" cy=\"{near.Y}\" rx=\"74\" ry=\"28\" fill=\"url(#dim)\"/><ellipse cx=\"{
            far.X}\" cy=\"{far.Y}\" rx=\"50\" ry=\"28\" fill=\"url(#dim)\"/></mask>");
        svg.Define($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".2\" stop-color=\"{
            features.Iris.Shade}\"/><stop offset=\".56\" stop-color=\"{features.Iris.Base}\"/></linearGradient>");
    }

    public void DrawEar()
    {
        svg.Fill(Area.Parse("590,520 616,476 668,468 686,490 680,540 660,580 640,590 606,562"), skin.Base);
        svg.Fill(Area.Parse("640,524 648,496 668,486! 660,506 664,524 654,548 642,566! 636,548"), skin.SkinShadowEdge, 0.8);
        svg.Brush("646,494 664,484 674,500 668,536 654,562", 4, skin.SkinLine, 0.4, opacity: 0.7);
        svg.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, skin.SkinLine, 0.5);
    }

    /// <summary>Draws the skin with soft shadows, red cheeks and marks.</summary>
    /// <param name="hair">Outlines of the hair that casts a shadow on the face.</param>
    public void DrawSkin(Curve[] hair)
    {
        svg.Fill(Outline, skin.Base);
        svg.Clipped(Outline, () =>
        {
            svg.Glow(new(430, 540), 200, 200, light, 0.8);
            Curve side = On($"660,430! 624,500 612,546 582,592 536,634 484,676 436,699! 440,770! 720,740!");
            svg.Blurred(1, () =>
            {
                svg.Fill(side, skin.SkinShadowEdge, 0.2);
                svg.Fill(side.Map(static point => point + new V(5, 4)), Shadow, 0.7);
            });
            DrawShading();
            DrawBlush(0.24);
            DrawMarks();
            svg.Blurred(1, () =>
            {
                foreach (var strands in hair) svg.Fill(strands.Map(static point => point + new V(8, 26)), skin.SkinShadowEdge, 0.22);
                foreach (var strands in hair) svg.Fill(strands.Map(static point => point + new V(6, 21)), Shadow);
            });
            svg.Blurred(1, () => svg.Brush(On($"338,400 340,490 334,560 347,622 390,681 436,705"), 9, features.Glow, 0.5, opacity: 0.9));
            // Add bluish light along the jaw, as if a second lamp stood behind the character.
            svg.Blurred(1, () => svg.Brush(On($"621,542 597,589 553,633 504,671 464,695"), 7, MaterialColors.Mix(skin.Base, "#a0b8ff", 0.4), 0.5, opacity: 0.35));
        });
        svg.Brush(On($"346,370 340,420 {Jaw}"), 3.2, skin.SkinLine, 0.6, 0.3, opacity: 0.9);
        DrawNose();
    }

    /// <summary>Draws a shadow on the cheek near the ear and light on the nose, so that the face looks round.</summary>
    void DrawShading()
    {
        svg.Blurred(9, () =>
        {
            svg.Fill(On($"690,400! 632,440 616,510 602,566 566,616 516,656 450,690! 480,760! 720,740!"), Shadow, 0.25);
        });
        svg.Blurred(5, () => svg.Brush(On($"436,500 427,550 418,598"), 14, light, 0.7, opacity: 0.8));
    }

    string Shadow => MaterialColors.Multiply(skin.Base, "#e8b8b8");

    /// <summary>Draws a small shadow under the tip of the nose, and a spot of light on it. The ridge is visible only on a long nose.</summary>
    void DrawNose()
    {
        var at = ToThisFace(new(428, 611 + 5 * features.Nose)) + new V(0.3 * turn.Right, -0.3 * turn.Up);
        svg.Blurred(1, () =>
        {
            if (features.Nose > 0) svg.Brush(Curve.Through(at + new V(14, -62), at + new V(8, -36), at + new V(9, -9)), 5, skin.SkinShadowEdge, 0.6, opacity: 0.5 * features.Nose);
            svg.Fill(new Area(at + new V(-7, 0), at + new V(1, 2), new(at + new V(7, -7), true), at + new V(8, 0), at + new V(2, 5)), skin.SkinShadowEdge, 0.75);
            svg.Fill(Curve.Ellipse(at + new V(-3, -12), 2.6, 5), MaterialColors.Mix(light, "#fffaf4", 0.6), 0.7);
        });
    }

    public void DrawEyes(FacialExpression mood)
    {
        if (mood.Laughs)
        {
            DrawClosedEyes(mood);
            return;
        }
        Far.Draw(mood with { EyesOpen = mood.EyesOpen - mood.Squint, Cheek = mood.Cheek + mood.Squint });
        Near.Draw(mood);
    }

    public void DrawClosedEyes(FacialExpression mood)
    {
        Far.DrawClosed(mood.Cheek > 0.4);
        Near.DrawClosed(mood.Cheek > 0.4);
    }

    /// <summary>Draws the eyebrows, and red cheeks if the mood has them.</summary>
    public void DrawBrows(FacialExpression mood)
    {
        if (mood.Cheek > 0) svg.Clipped(Outline, () => DrawBlush(0.15 * mood.Cheek));
        var brow = new Brow(svg, features, mood);
        brow.Draw([482, 516, 560, 604], 9.5, 0.7 * mood.Asymmetry);
        brow.Draw([416, 394, 370, 348], 8, -0.4 * mood.Asymmetry);
    }

    public void DrawMouth(FacialExpression mood)
    {
        // Draw an open mouth narrower than a closed one.
        if (mood.MouthOpen > 0.32) Of(mood with { MouthCorners = mood.MouthCorners * 0.8, MouthWidth = mood.MouthWidth * 0.82 }).DrawOpen(mood.MouthOpen);
        else Of(mood).DrawClosed();
    }

    /// <summary>Draws the mouth while the character speaks. It is narrower than the closed mouth.</summary>
    public void DrawSpeakingMouth(FacialExpression mood)
        => Of(mood with { MouthCorners = mood.MouthCorners > 0 ? 5 + mood.MouthCorners * 0.7 : mood.MouthCorners * 0.5, Asymmetry = mood.Asymmetry * 0.4,
            MouthWidth = 0.5 + 0.3 * mood.MouthWidth }).DrawOpen(0.26 + 0.36 * mood.MouthOpen);

    Mouth Of(FacialExpression mood) => new(svg, features, mood, ToThisFace);

    /// <summary>Draws freckles, a mole, scars and face paint.</summary>
    public void DrawMarks()
    {
        var random = new Random(4);
        for (var i = 0; i < features.Freckles; i++)
        {
            var (across, down) = ((i + random.NextDouble()) / features.Freckles, random.NextDouble());
            Dot(new(346 + 232 * across, 594 + 30 * (i % 2 + down) / 2), 2.2 + 1.6 * random.NextDouble(), 0.6);
        }
        if (features.Mole is { } mole) Dot(mole, 4.6, 1);
        foreach (var line in features.Scar)
        {
            svg.Brush(line.Map(static point => point + new V(3, 1)), 8, "#fff", 0.5, opacity: 0.4);
            svg.Brush(line, 5.5, skin.SkinLine, 0.5, opacity: 0.85);
        }
        foreach (var line in features.Paint) svg.Brush(line, 12, features.PaintColor, 0.5, 0.3, 0.3, 0.9);

        void Dot(V at, double radius, double opacity) => svg.Fill(Curve.Ellipse(at, radius, radius), skin.SkinLine, opacity);
    }

    void DrawBlush(double strength)
    {
        svg.Blurred(20, () =>
        {
            svg.Fill(Curve.Ellipse(new(556, 606), 46, 22), skin.Light, strength);
            svg.Fill(Curve.Ellipse(new(364, 606), 24, 22), skin.Light, strength);
            svg.Fill(Curve.Ellipse(new(424, 600), 22, 9), skin.Light, strength * 0.9);
        });
    }

    /// <summary>Converts a point of the average face to its position in this face, in the coordinates of the head.</summary>
    V ToThisFace(V point)
    {
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        var wide = 0.13 * features.Cheeks * Math.Sin(Math.PI * Math.Pow(low, 0.8)) + 0.15 * features.Jaw * Math.Pow(Math.Sin(Math.PI * Math.Pow(low, 2.4)), 1.2);
        // Chin and mouth are closer to the viewer than the rest of the face, so they move farther when the head turns.
        return new(point.X + (point.X - 450) * wide * (point.X < 450 ? 0.7 : 1) + 0.2 * turn.Right * low, point.Y + (20 * features.Chin - 6 * features.Youth + 8 * features.AgeLength + 3) * low * low);
    }

    Curve On(FormattableString text) => ((Curve)Text(text)).Map(ToThisFace);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

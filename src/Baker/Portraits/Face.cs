/*
 * Paints a head as layered SVG shapes whose points are fixed coordinates, shifted by her features
 * and by the mood. Face outline and mouth points pass through Shape, while the eyes are laid out
 * in each Eye's own coordinates and mapped by its At and Line. Skin fills the face opaquely, so
 * Eyes, Brows and Mouth belong after it. Skin and Iris refer to gradients by the ids "blush" and
 * "iris", which Share defines, so a drawing needs Share as well.
 */
using System.Globalization;

namespace Baker.Portraits;

/// <summary>A head in three quarters, on a paper of its own: the crown at 150, the chin at 750, the eyes at 510.</summary>
sealed class Face(Ink ink, Features her)
{
    /// <summary>
    /// Fixed line colors, which don't follow her skin as the fills do.
    /// </summary>
    const string Soft = "#8a4a48", Edge = "#5a2f42", Lip = "#84404a";

    readonly Lacquer skin = Lacquer.Parse(her.Skin);

    /// <summary>
    /// The outer corner lies at x = 474 + 112 = 586; a positive tilt puts it higher than the inner
    /// one.
    /// </summary>
    Eye Near => new(new(474, 529), 112, 45 * her.EyeHeight, 9 * her.EyeTilt, 0.46);

    /// <summary>
    /// The negative width mirrors the eye: its outer corner lies at x = 404 - 65 = 339.
    /// </summary>
    Eye Far => new(new(404, 529), -65, 44 * her.EyeHeight, 7 * her.EyeTilt, 0.53);

    /// <summary>
    /// The points from 338,420 to 614,626 recur in the contour that Skin brushes; change both
    /// together, or the line leaves the edge of the fill.
    /// </summary>
    Curve Area => Curve.Closed("400,250 354,340 338,420 336,462 341,494 335,530 337,572 346,616 368,662 400,702 430,723 446,728 468,727 506,715 566,680 614,626 638,556 648,500 670,400 620,270 500,220").Map(Shape);

    /// <summary>What her eyes and cheeks are filled with, in whichever drawing they stand.</summary>
    public void Share()
    {
        var iris = Lacquer.Parse(her.Iris);
        ink.Share($"<radialGradient id=\"blush\"><stop stop-color=\"{skin.Light}\" stop-opacity=\".07\"/><stop offset=\"1\" stop-color=\"{skin.Light}\" stop-opacity=\"0\"/></radialGradient>");
        ink.Share($"<linearGradient id=\"iris\" x2=\"0\" y2=\"1\"><stop offset=\".2\" stop-color=\"{iris.Shade}\"/><stop offset=\".62\" stop-color=\"{iris.Color}\"/><stop offset=\".95\" stop-color=\"{iris.Light}\"/></linearGradient>");
    }

    public void Ear()
    {
        // These points bypass Shape, so the ear stays put however round the face is.
        ink.Fill(Curve.Closed("628,520 640,482 668,468 686,490 680,540 660,580 636,592 622,570"), skin.Color);
        ink.Fill(Curve.Closed("640,520 654,494 672,496 668,530 650,566 642,556"), skin.Shade, 0.8);
        ink.Brush("640,482 668,468 686,490 680,540 660,580 636,592", 5, Soft, 0.5);
    }

    /// <param name="shadows">Those that her hair throws.</param>
    public void Skin(Action shadows)
    {
        ink.Fill(Area, skin.Color);
        // The shade runs past the jaw, down to y = 780, and relies on this clipping. The hair's
        // shadows come before the blush, which therefore tints them too.
        ink.Inside(Area, () =>
        {
            ink.Fill(Curve.Closed("670,430 640,540 610,590 566,638 512,684 468,706 430,716 440,760 700,780 720,400"), skin.Shade, 0.55);
            shadows();
            ink.Raw($"<ellipse cx=\"530\" cy=\"578\" rx=\"64\" ry=\"34\" fill=\"url(#blush)\"/><ellipse cx=\"362\" cy=\"578\" rx=\"32\" ry=\"30\" fill=\"url(#blush)\"/>");
        });
        // Brushed outside the clipping, so that the line keeps its full width on both sides of the
        // edge.
        ink.Brush(On($"346,370 338,420 336,462 341,494 335,530 337,572 346,616 368,662 400,702 430,723 446,728 468,727 506,715 566,680 614,626 636,560"), 4.8, Edge, 0.66, 0.35, 0.1);
        // The nose is its tip and the shadow under it, no more.
        ink.Fill(Curve.Closed("400,609 412,608 426,605 420,614 409,616"), skin.Shade, 0.9);
        ink.Brush("407,566 398,588 394,599 398,607 406,610", 2.8, Soft, 0.8, 0, 0.1);
        ink.Brush("417,609 422,608 425,605", 2.3, Soft, 0.4, 0.2);
    }

    public void Eyes(Mood mood)
    {
        // Only exactly 0 gives laughing eyes; the smallest opening above it goes to Draw. A blink
        // needs a direct call of Shut.
        if (mood.Open == 0) Shut(up: true);
        else
            foreach (var eye in new[] { Far, Near }) Draw(eye, mood);
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up = false)
    {
        foreach (var eye in new[] { Far, Near })
        {
            // The laughing line arches up to 0.62 of the eye's height, the blinking one sags to
            // 0.26 below the inner corner's level.
            var lash = up ? eye.Line((-0.02, 0.1), (0.16, 0.42), (0.46, 0.62), (0.8, 0.44), (1.02, 0.06), (1.12, -0.02)) : eye.Line((-0.02, 0), (0.2, -0.16), (0.5, -0.26), (0.8, -0.1), (1.04, 0.2), (1.18, 0.3));
            ink.Brush(lash, eye.IsFar ? 8.6 : 10, Ink.Line, 0.62, 0.2);
            ink.Brush(up ? eye.Line((0.16, 0.86), (0.5, 1), (0.86, 0.84)) : eye.Line((0.1, 0.42), (0.4, 0.5), (0.8, 0.48), (1.06, 0.5)), 3.2, Soft, 0.5);
        }
    }

    public void Brows(Mood mood)
    {
        // Offsets in drawing units, where positive lowers the brow. The inner end takes all of a,
        // the next point half, and the outer two take b.
        var (a, b) = (mood.BrowIn - 6 * her.Kind, mood.BrowOut);
        ink.Brush(On($"478,{455 + a} 512,{449 + a * 0.5} 558,{445 + b} 608,{461 + b}", isShaped: false), 9.5 * her.BrowWidth, her.Brow, 0.34, 0.12);
        ink.Brush(On($"407,{455 + a} 388,{449 + a * 0.5} 362,{447 + b} 340,{460 + b}", isShaped: false), 8.5 * her.BrowWidth, her.Brow, 0.34, 0.12);
    }

    public void Mouth(Mood mood)
    {
        if (mood.Gape > 0)
        {
            Gape(mood, mood.Gape);
            return;
        }
        // A positive c lifts the corners and lowers the middle: at c = 10, the left end of the
        // line between the lips rises from 657 to 644, while its middle sinks from 659.8 to 661.8.
        var c = mood.Corners + 3 * her.Kind;
        ink.Fill(On($"397,{658 - c} 408,653 416,650.5 421,652 428,650 440,652 454,{657 - c} 438,660 421,661 408,660"), her.Lips, 0.62);
        ink.Fill(On($"402,{660 - c * 0.3} 420,661 445,{659 - c * 0.3} 439,667 430,672 420,673 409,669"), her.Lips, 0.45);
        ink.Fill(On($"413,666 420,667 427,665 420,669"), "#fff", 0.35);
        ink.Brush(On($"394,{657 - c * 1.3} 406,{659 - c * 0.2} 416,{658.4 + c * 0.2} 421,{659.8 + c * 0.2} 429,{658.2 + c * 0.2} 442,{658 - c * 0.2} 457,{656 - c * 1.4}"), 3.6, Lip, 0.5, 0.1);
        ink.Brush(On($"411,685 421,687 432,684"), 3, skin.Shade, 0.5);
    }

    /// <summary>Her mouth while she speaks.</summary>
    public void Speak(Mood mood) => Gape(mood, Math.Max(0.45, mood.Gape));

    void Gape(Mood mood, double open)
    {
        // The lower edge follows the opening: y is 675.3 at 0.45, the least that Speak uses, and
        // 694 at 1.
        var (c, low) = (mood.Corners * 1.1 + 2 * her.Kind, 660 + open * 34);
        // A broad smile widens the mouth by 6 on each side; drooping corners narrow it by as much,
        // unless the teeth show.
        var wide = mood.Corners > 6 ? 6 : mood.Corners < 0 && !mood.Teeth ? -6 : 0;
        var area = Curve.Closed(Text($"{400 - wide},{656 - c}! 411,{652 - c * 0.3} 422,{653 - c * 0.2} 432,{651 - c * 0.3} {448 + wide},{654 - c}! {443 + wide * 0.6},{low - 12} 425,{low} {405 - wide * 0.6},{low - 11}")).Map(Shape);
        ink.Fill(area, "#6a2434");
        // The upper shape drops by only 3 as open goes from 0 to 1, but the lower one moves with
        // low, so the dark gap between them grows. Both overshoot the mouth and need the clipping.
        ink.Inside(area, () =>
        {
            ink.Fill(On($"390,{640 - c} 460,{638 - c} 454,{656 - c * 0.6 + open * 3} 424,{660 - c * 0.2 + open * 3} 396,{658 - c * 0.6 + open * 3}"), "#fff6ee");
            ink.Fill(On($"404,{low - 4} 424,{low - 12} 446,{low - 5} 432,{low + 12} 412,{low + 12}"), "#c9626a");
        });
        ink.Outline(area, 4, "#7a3440");
        ink.Brush(On($"410,{low + 14} 424,{low + 17} 438,{low + 13}"), 3, skin.Shade, 0.5);
    }

    void Draw(Eye eye, Mood mood)
    {
        var (open, low, far) = (mood.Open, mood.Cheek * 0.2, eye.IsFar);
        // The end points ignore open, so the corners hold still while the lid between them moves.
        var upper = eye.Line((0, 0.16), (0.05, 0.46 * open), (0.19, 0.81 * open), (0.44, 1.0 * open), (0.74, 0.98 * open), (1, 0.54));
        // Starts and ends where the upper lid ends and starts, so that the two close into one
        // shape.
        var white = upper.Then(eye.Line((1, 0.54), (0.9, 0.18 + low), (0.66, -0.1 + low), (0.36, -0.15 + low), (0.12, -0.01), (0, 0.16)));
        // The constant added to each height keeps the fold above the lid even when the eye is
        // nearly closed.
        var fold = eye.Line((0.12, 0.84 * open + 0.12), (0.32, 1.14 * open + 0.16), (0.58, 1.24 * open + 0.2), (0.84, 1.14 * open + 0.2), (1.06, 0.9));
        ink.Fill(upper.Then(fold.Back()), skin.Shade, 0.42);
        // A touch of vermilion at the outer corner.
        ink.Brush(eye.Line((0.56, 1.22 * open), (0.8, 1.2 * open), (1, 0.96), (far ? 1.1 : 1.26, 1.06)), far ? 8 : 11, skin.Light, 0.55, 0, 0, her.Liner);
        ink.Fill(white, "#fffaf2");
        ink.Inside(white, () => Iris(eye, upper));
        ink.Brush(fold, 3, Soft, 0.6);
        ink.Brush(eye.Line((1, 0.52), (0.9, 0.16 + low), (0.66, -0.12 + low), (0.36, -0.17 + low)), 3.4, "#5a2c3e", 0.2, 0.4);
        var lash = eye.Line((-0.02, 0.1), (0.04, 0.48 * open), (0.18, 0.86 * open), (0.44, 1.09 * open), (0.74, 1.09 * open), (0.97, 0.6 + 0.14 * her.Lashes), (far ? 1.07 : 1.08 + 0.12 * her.Lashes, 0.42 + 0.42 * her.Lashes));
        // The stroke swells from 14 % at the inner end to its full value at t = 0.68, then tapers
        // to 0. Both formulas give 1 at 0.68, so there is no step. For the near eye: 2.1 at t = 0,
        // about 7.5 at 0.34, 15 at 0.68.
        ink.Fill(Ink.Stroke(lash, t => (far ? 12 : 15) * (t < 0.68 ? 0.14 + 0.86 * Math.Pow(t / 0.68, 1.25) : Math.Pow((1 - t) / 0.32, 0.8))), Ink.Line);
    }

    void Iris(Eye eye, Curve lid)
    {
        var (corner, at) = (eye.At(0.02, 0.1), eye.At(eye.Gaze, 0.4));
        // Fixed radii, independent of the eye's height. At a height of 45 the iris reaches beyond
        // both lids, so it must be drawn inside the clipping that Draw sets up.
        var (rx, ry) = (eye.IsFar ? 24 : 32, 36);
        ink.Raw($"<circle cx=\"{corner.X:0.#}\" cy=\"{corner.Y:0.#}\" r=\"7\" fill=\"{skin.Light}\" opacity=\".25\"/>");
        ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx}\" ry=\"{ry}\" fill=\"{Lacquer.Parse(her.Iris).Shade}\"/>");
        ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx - 3.5}\" ry=\"{ry - 4}\" fill=\"url(#iris)\"/>");
        ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx * 0.36:0.#}\" ry=\"{ry * 0.42:0.#}\" fill=\"#0f1030\"/>");
        // The lid and its copy 12 units lower enclose the lid's shadow. It goes over the iris but
        // under the highlights, which stay bright.
        ink.Fill(lid.Then(lid.Map(static point => point + new V(3, 12)).Back()), "#23204a", 0.45);
        ink.Raw($"<ellipse cx=\"{at.X - rx * 0.4:0.#}\" cy=\"{at.Y - 8:0.#}\" rx=\"{rx * 0.22:0.#}\" ry=\"7\" fill=\"#fff\"/><circle cx=\"{at.X + rx * 0.4:0.#}\" cy=\"{at.Y + 16:0.#}\" r=\"3\" fill=\"#fff\" opacity=\".85\"/>");
    }

    /// <summary>A round face is wider below the eyes and shorter in the chin.</summary>
    V Shape(V point)
    {
        // 0 down to y = 470, so brows and forehead keep their place, and 1 from y = 720. With
        // Round = 1, the cheek point 346,616 moves to about 337.7,610.5, and the chin rises by 16.
        // The sine peaks near y = 615 and is still about 0.43 at the chin.
        var low = Math.Clamp((point.Y - 470) / 250, 0, 1);
        return new(point.X + (point.X - 450) * her.Round * (point.X < 450 ? 0.08 : 0.17) * Math.Sin(low * Math.PI * 0.86), point.Y - her.Round * 16 * low * low);
    }

    /// <summary>
    /// Takes a FormattableString so that the numbers are not yet formatted on arrival; a plain
    /// string would already have used the current culture, whose decimal comma could split a
    /// coordinate.
    /// </summary>
    Curve On(FormattableString text, bool isShaped = true) => isShaped ? ((Curve)Text(text)).Map(Shape) : Text(text);

    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}

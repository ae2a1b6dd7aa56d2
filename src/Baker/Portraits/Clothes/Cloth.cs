namespace Baker.Portraits;

/// <summary>
/// Cloth that hangs between two edges, such as a skirt or a cape. Hem, folds, pattern and border are calculated from the edges. Child elements are embroidered
/// on the cloth.
/// </summary>
sealed class Cloth : Mark
{
    /// <summary>Left edge, from the top to the hem.</summary>
    public required Curve Left { get; set; }

    /// <summary>Right edge, from the top to the hem.</summary>
    public required Curve Right { get; set; }
    public string Color { get; set; } = "robe";
    public int Folds { get; set; } = 4;

    /// <summary>Seed for the shape of the folds. Another number gives other folds.</summary>
    public double Sway { get; set; }

    /// <summary>Height of the waves in the hem, in drawing units; 0 for an even hem.</summary>
    public double Wave { get; set; } = 10;

    /// <summary>Height of the border at the hem, in drawing units; 0 for none.</summary>
    public double Border { get; set; } = 13;

    /// <summary>Color of the border at the hem.</summary>
    public string Edged { get; set; } = "gold";

    /// <summary>Color of a band above the border, with golden diamonds on it; empty for none.</summary>
    public string Woven { get; set; } = "";

    /// <summary>Height of the cloth pattern above the hem, as a fraction (0 to 1) of the length of the cloth.</summary>
    public double Pattern { get; set; } = 0.3;

    /// <summary>Width of the shadow on the side that is away from the light, in drawing units.</summary>
    public double Deep { get; set; } = 26;

    /// <summary>True to add a border to the right edge.</summary>
    public bool TrimRight { get; set; }

    /// <summary>True to add a border to the left edge.</summary>
    public bool TrimLeft { get; set; }

    /// <summary>Color of a fur hem; empty for none.</summary>
    public string Fur { get; set; } = "";

    /// <summary>Transparency of the cloth, from 0 (opaque) to 1.</summary>
    public double Sheer { get; set; }

    public override Curve Outline => Left.Part(0, HemPosition(0)).Then(Along(0)).Then(Right.Part(0, HemPosition(1)).Reversed());

    double Length => (Left.Length + Right.Length) / 2;

    /// <summary>Returns a line parallel to the hem.</summary>
    /// <param name="up">Distance above the hem, in drawing units.</param>
    public Curve Along(double up)
        => new(Enumerable.Range(0, 61).Select(i => i / 60.0).Select(u => V.Mix(Left.At(HemPosition(u) - up / Length), Right.At(HemPosition(u) - up / Length), u)));

    public override void Draw(Sheet sheet)
    {
        if (Sheer == 0)
        {
            DrawOpaque(sheet);
            return;
        }
        var svg = sheet.Svg;
        svg.Transparent(Sheer, () => DrawOpaque(sheet));
        // Draw the border again. Unlike the cloth, the border is never transparent.
        svg.Clipped(Outline, () => DrawBorder(svg, sheet.Color(Edged).Base));
    }

    void DrawOpaque(Sheet sheet)
    {
        var (svg, material) = (sheet.Svg, sheet.Color(Color));
        // Draw the back of the cloth. It is visible below the hem, where waves lift the front.
        if (Wave > 0 && Folds > 1 && Fur == "") svg.Shape(Along(50).Part(0.04, 0.96)
            .Then(new Curve(Enumerable.Range(2, 27).Select(i => At(i / 30.0, EvenHemPosition(i / 30.0) - 0.9 * Wave / Length))).Reversed()),
                new MaterialColors(material.Shade, SvgPainter.ShadowColor, ""), 8, 4);
        svg.Shape(Outline, material, Deep, lightWidth: 4, below: () =>
        {
            if (Pattern > 0) DrawPattern(svg);
        }, above: () =>
        {
            svg.Highlight(fraction => FoldLine(fraction * Folds, 0), 3 * Folds, 0.34, 0.24 * HemWidth / Folds, material, Fur != "");
            DrawFolds(svg, material, 1);
            foreach (var leg in sheet.Legs) DrawLegBelow(svg, material, leg);
            if (Children.Length > 0)
            {
                DrawEmbroidery(sheet);
                DrawFolds(svg, new MaterialColors(SvgPainter.ShadowColor, SvgPainter.ShadowColor, ""), 0.2);
            }
            DrawBorder(svg, sheet.Color(Edged).Base);
            if (Woven != "") DrawWovenBand(svg, sheet.Color(Woven));
        });
        if (Fur != "") Portraits.Fur.Draw(svg, Along(40), Along(-10), 22, sheet.Color(Fur));
    }

    /// <summary>Draws the cloth pattern from the hem up to a wavy line. The cloth between two folds is tilted, and the pattern is tilted with it.</summary>
    void DrawPattern(SvgPainter svg)
    {
        var top = new Curve(Enumerable.Range(0, 61).Select(i => At(i / 60.0, 1 - Pattern - 0.05 * Math.Sin(i * 0.16 + Sway * 2) - 0.1 * i / 60)));
        svg.Clipped(Along(0).Then(top.Reversed()), () =>
        {
            for (var i = 0; i < Folds; i++)
            {
                var (from, to) = (i == 0 ? Left : FoldLine(i, 0), i == Folds - 1 ? Right : FoldLine(i + 1, 0));
                var (high, low) = (Middle(0.6), Middle(1));
                var turn = Math.Atan2(high.X - low.X, low.Y - high.Y) * 180 / Math.PI;
                svg.Clipped(from.Part(0, 1.2).Then(to.Part(0, 1.2).Reversed()), () => svg.Transformed(low, turn, () => svg.Fill(Curve.Ellipse(default, 1500, 1500), SvgPainter.ClothPattern)));

                V Middle(double down) => svg.Warp(V.Mix(from.At(down), to.At(down), 0.5));
            }
        });
    }

    /// <summary>Draws the child elements as embroidery. The folds move its points up and down.</summary>
    void DrawEmbroidery(Sheet sheet)
    {
        var (svg, body) = (sheet.Svg, sheet.Svg.Warp);
        foreach (var mark in Children)
        {
            // Elements inside of a <see cref="Place"/> keep their shape: folds and body move them only as a whole. All other elements bend with the folds.
            var place = mark as Place;
            svg.Warp = place is null
                ? point => body(point) + OffsetByFolds(point)
                : point => body(place.At) + place.ToOuter(point) - place.At + OffsetByFolds(place.ToOuter(point));
            sheet.Draw(place?.Children ?? [mark]);
        }
        svg.Warp = body;
    }

    /// <summary>Returns how far the folds move a point of the embroidery, in drawing units.</summary>
    V OffsetByFolds(V point)
    {
        var (above, below) = (0.0, 1.2);
        for (var i = 0; i < 12; i++)
        {
            var middle = (above + below) / 2;
            var (left, across) = (Left.At(middle), Right.At(middle) - Left.At(middle));
            if ((point - left).X * across.Y - (point - left).Y * across.X < 0) above = middle;
            else below = middle;
        }
        var (from, way) = (Left.At(above), Right.At(above) - Left.At(above));
        var u = Math.Clamp(((point - from).X * way.X + (point - from).Y * way.Y) / Math.Max(1, way.Length * way.Length), 0, 1);
        return new V(0, 1.5 * (HemPosition(u) - EvenHemPosition(u)) * Length * above);
    }

    /// <summary>Makes the leg under the cloth visible: with light along the thigh, a fold behind the leg, and loose cloth below the knee.</summary>
    void DrawLegBelow(SvgPainter svg, MaterialColors material, Leg leg)
    {
        var (hip, knee, half) = (leg.Hip, leg.Knee, leg.Width / 2);
        var aside = (knee - hip).Unit.TurnedLeft * -half;
        svg.Blurred(1, () => svg.Brush(Curve.Through(V.Mix(hip, knee, 0.1) - aside * 0.2, V.Mix(hip, knee, 0.6) - aside * 0.1, knee, knee + new V(0, 120)), half * 0.9, material.Lit, 0.5,
            opacity: 0.55));
        svg.Fold(Curve.Through(V.Mix(hip, knee, 0.15) - aside, V.Mix(hip, knee, 0.6) - aside, knee - aside * 0.8, knee - aside * 0.9 + new V(0, 240)), 46, material, isOpen: true);
    }

    /// <summary>
    /// Draws large folds from the hips to the hem, small folds between them at the hem, and gathered cloth at the top. The folds have different lengths, and
    /// some areas stay smooth.
    /// </summary>
    /// <param name="strength">Opacity of the folds, from 0 to 1.</param>
    void DrawFolds(SvgPainter svg, MaterialColors material, double strength)
    {
        for (var i = 1; i < Folds; i++)
        {
            var (top, wide, strengthFactor) = i % 2 == 0 ? (0.76, 0.34, 0.5) : i % 4 == 1 ? (0.02, 1.3, 1) : (0.3, 0.9, 0.9);
            svg.Fold(FoldLine(i, top), wide * HemWidth / Folds, material, material.ShadowStrength * strength * strengthFactor, isOpen: true);
        }
        var gathered = 0.4 * (Left.At(0) - Right.At(0)).Length / Folds;
        for (var i = 1.5; i < Folds; i += 2) svg.Brush(FoldLine(i, 0).Part(0, 0.14 + 0.4 * Math.Abs(FoldShift(i))), gathered, material.DarkestShadow, 0.1, 0.8,
            opacity: 0.6 * material.ShadowStrength * strength);
    }

    /// <summary>Width of the cloth at the hem, in drawing units.</summary>
    double HemWidth => (Left.At(1) - Right.At(1)).Length;

    /// <summary>Returns the line of a fold from the top to the hem. At the top, all folds come close to one point, as if the cloth was pulled there.</summary>
    /// <param name="fold">Number of the fold, from 0 at the left edge.</param>
    /// <param name="top">Start of the line as a fraction of the cloth's length; 0 is the top.</param>
    Curve FoldLine(double fold, double top)
    {
        var pull = 0.5 + 0.3 * Math.Sin(Sway * 2);
        return new(Enumerable.Range(0, 31).Select(k => top + (1 - top) * k / 30)
            .Select(v => At(pull + (FoldPosition(fold) - pull) * (0.35 + 0.65 * Math.Sqrt(v)) + 0.05 * Math.Sin(Math.PI * v) * Math.Sin(4 * v + 2 * fold), v)));
    }

    void DrawBorder(SvgPainter svg, string color)
    {
        foreach (var edge in new[] { TrimLeft ? Left : null, TrimRight ? Right : null }.OfType<Curve>())
        {
            svg.Band(edge, 20, color);
            foreach (var side in new[] { -11, 11 }) svg.Band(edge.Beside(_ => side), 2.5, MaterialColors.Gold.Outline);
        }
        if (Border == 0) return;
        svg.Fill(Along(-30).Then(Along(Border).Reversed()), color);
        svg.Band(Along(Border * 0.5), Border, color);
        svg.Band(Along(Border + 9), 3, SvgPainter.Gold);
        svg.Band(Along(Border), 3, MaterialColors.Gold.Outline);
    }

    void DrawWovenBand(SvgPainter svg, MaterialColors material)
    {
        var (low, high, middle) = (Along(Border + 18), Along(Border + 50), Along(Border + 34));
        svg.Fill(low.Then(high.Reversed()), material.Base);
        foreach (var edge in new[] { low, high }) svg.Band(edge, 3, MaterialColors.Gold.Outline);
        var rhombs = (int)(middle.Length / 26);
        for (var i = 0; i < rhombs; i++)
        {
            var (at, up) = (middle.At((i + 0.5) / rhombs), middle.Normal((i + 0.5) / rhombs) * 10);
            svg.Fill(new([at + up, at + up.TurnedLeft * 0.8, at - up, at - up.TurnedLeft * 0.8, at + up]), SvgPainter.Gold);
        }
    }

    /// <summary>Returns a point of the cloth, in drawing units.</summary>
    /// <param name="u">0 is the left edge, 1 the right one.</param>
    /// <param name="v">0 is the top, 1 the lower end of the edges.</param>
    V At(double u, double v) => V.Mix(Left.At(v), Right.At(v), u);

    /// <summary>Returns the position of a fold between the left edge (0) and the right one (1). The distances between folds differ.</summary>
    double FoldPosition(double fold) => (fold + FoldShift(fold)) / Folds;

    double FoldShift(double fold) => 0.34 * Math.Sin(fold * 2.2 + Sway * 3);

    /// <summary>Returns how far the hem is below the top of the cloth, as a fraction of the cloth's length. Large folds lift the hem.</summary>
    /// <param name="u">0 is the left edge, 1 the right one.</param>
    double HemPosition(double u)
    {
        var fold = u * Folds;
        for (var i = 0; i < 4; i++) fold = u * Folds - FoldShift(fold);
        var past = (fold + 1) / 2 % 1;
        var high = Wave == 0 ? 0 : past < 0.2 ? Math.Sin(past / 0.2 * Math.PI / 2) : Math.Cos((past - 0.2) / 0.8 * Math.PI / 2);
        return EvenHemPosition(u) - 2.2 * Wave * high * high / Length;
    }

    /// <summary>
    /// Returns how far the hem would be below the top of the cloth if it had no waves, as a fraction of the cloth's length. The hem is lower in the middle,
    /// because the viewer looks down on it.
    /// </summary>
    double EvenHemPosition(double u) => 1 + 0.24 * HemWidth * u * (1 - u) / Length;
}

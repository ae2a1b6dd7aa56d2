namespace Baker.Portraits;

/// <summary>
/// Draws a mouth. Its parts have horizontal coordinates of their own: -1 is the corner on the far side of the face, 1 the corner on the near side.
/// </summary>
/// <param name="shape">Converts a point of the average face to its position in this face.</param>
sealed class Mouth(SvgPainter svg, Features features, FacialExpression mood, Func<V, V> shape)
{
    public const double Middle = 438;
    const double Height = 645;

    readonly double farCornerHeight = Corners(mood) + 1.5 * features.Kind - mood.Asymmetry * 0.2, nearCornerHeight = Corners(mood) + 1.5 * features.Kind + mood.Asymmetry * 0.5;

    /// <summary>Width as a multiple of the average. The limit keeps a wide smile from reaching the cheeks.</summary>
    readonly double wide = Math.Min(1.6, (1.3 * features.MouthWidth - 0.52) * mood.MouthWidth);
    readonly string lineColor = MaterialColors.Multiply(features.Lips, "#94505c");

    /// <summary>Returns how far the corners of the mouth are raised. Lowered corners move less than raised ones.</summary>
    static double Corners(FacialExpression mood) => mood.MouthCorners * (mood.MouthCorners < 0 ? 0.4 : 0.6);

    public void DrawClosed()
    {
        var sag = 1 + Math.Max(0, (farCornerHeight + nearCornerHeight) * 0.2);
        var below = sag + 8 + 11 * features.LipHeight;
        svg.Blurred(1, () => svg.Brush(Line((-0.4, below - 2), (0, below), (0.4, below - 2)), 6, features.Skin.SkinShadowEdge, 0.5, opacity: 0.5));
        var lips = Line((-1, -farCornerHeight), (-0.6, sag * 0.7 - farCornerHeight * 0.36), (-0.15, sag), (0.15, sag), (0.6, sag * 0.7 - nearCornerHeight * 0.36), (1, -nearCornerHeight));
        // The upper lip has a notch in its middle, and the lower lip is fuller.
        var red = lips.Beside(t => 4 * features.LipHeight * Fullness(t) * (1 - 0.4 * Math.Exp(-Math.Pow((t - 0.46) / 0.07,
            2)))).Then(lips.Beside(t => -11 * features.LipHeight * Fullness(t)).Reversed());
        svg.Blurred(1, () => svg.Fill(red, features.Lips, 0.42 + 0.4 * features.Rouge));
        svg.Blurred(1, () => svg.Brush(Line((-0.3, 6 + sag), (0, 7 + sag), (0.3, 6 + sag)), 3.4, "#fff0e8", 0.5, opacity: 0.5 + 0.3 * features.Rouge));
        svg.Brush(lips, 3.8, lineColor, 0.5, 0.5, 0.5);
    }

    /// <summary>Returns the fullness of the lips, from 0 to 1. They are full in the middle and end before the corners.</summary>
    static double Fullness(double t) => Math.Pow(Math.Max(0, Math.Sin(Math.PI * Math.Clamp((t - 0.1) / 0.8, 0, 1))), 1.2);

    /// <summary>Draws the open mouth.</summary>
    /// <param name="open">How far it is open: 0 is closed, 1 is a shout.</param>
    public void DrawOpen(double open)
    {
        var smile = Math.Max(0, (farCornerHeight + nearCornerHeight) / 2);
        var (top, low) = (-1 - open * 5 + smile * 0.36, 4 + open * 25 + smile * 0.3);
        var (left, right) = (-farCornerHeight, -nearCornerHeight);
        // The opening of a smiling mouth is shaped like a bowl. Without a smile, the opening is round.
        var isBowl = smile > 5;
        var (side, round) = isBowl ? (0.44, 0.86) : (0.74, 0.96);
        var area = new Area(
            new(PointAt(-1, left), isBowl), PointAt(-0.5, top + (left - top) * 0.24 - 1), PointAt(0, top + 1), PointAt(0.5, top + (right - top) * 0.24 - 1),
            new(PointAt(1, right), isBowl), PointAt(0.8, right + (low - right) * side), PointAt(0.42, right + (low - right) * round),
                PointAt(0, low), PointAt(-0.42, left + (low - left) * round), PointAt(-0.8, left + (low - left) * side)).Map(shape);
        svg.Blurred(1, () => svg.Brush(Line((-0.4, low + 11), (0, low + 13), (0.4, low + 11)), 6, features.Skin.SkinShadowEdge, 0.5, opacity: 0.5));
        if (features.Rouge > 0) svg.Blurred(1, () => svg.Append($"<path d=\"{area}\" fill=\"none\" stroke=\"{features.Lips}\" stroke-width=\"7\" stroke-opacity=\"{0.7 * features.Rouge}\"/>"));
        svg.Fill(area, "#a8424a");
        svg.Clipped(area, () =>
        {
            svg.Fill(Line((-0.6, low - 3), (-0.2, low - 11 * open - 3), (0.15, low - 12 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#f09a90");
            // The upper teeth follow the upper lip. They are hidden in a small mouth.
            var teeth = top + 4 + 5 * open;
            if (wide > 0.45) svg.Fill(Line((-0.7, -60), (0.7, -60), (0.7, top + (right - top) * 0.44), (0.4, teeth + (right - top) * 0.16),
                (0, teeth + 1), (-0.4, teeth + (left - top) * 0.16), (-0.7, top + (left - top) * 0.44)), "#fff6ee");
            if (features.Fang) svg.Fill(new Area(new(PointAt(0.36, teeth - 4), true), new(PointAt(0.54, teeth + 9), true), new(PointAt(0.7, teeth - 12), true)).Map(shape), "#fff6ee");
            svg.Blurred(1, () => svg.Brush(Line((-1, left), (-0.5, top + (left - top) * 0.24), (0, top + 2), (0.5, top + (right - top) * 0.24), (1, right)), 5, lineColor, 0.5, 0.6, 0.6, 0.5));
        });
        svg.Outline(area, 2.6, lineColor);
    }

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)PointAt(point.Across, point.Down))).Map(shape);

    V PointAt(double across, double down) => new(Middle + across * HalfWidth(across), Height + down);

    /// <summary>Returns the distance from the middle of the mouth to one of its corners, in the coordinates of the head.</summary>
    /// <param name="side">Negative for the corner on the far side, positive for the one on the near side.</param>
    double HalfWidth(double side) => side < 0 ? 8 + 18 * wide : 37 * wide;
}

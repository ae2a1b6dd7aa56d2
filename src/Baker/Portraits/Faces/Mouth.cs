namespace Baker.Portraits;

/// <summary>A mouth with measures of its own: -1 is the corner that is farther away, 1 the near one.</summary>
/// <param name="shape">Where a point of a usual face lies in hers.</param>
sealed class Mouth(Ink ink, Features her, Mood mood, Func<V, V> shape)
{
    public const double Middle = 425;
    const double Height = 652;

    readonly double far = 2 + Corners(mood) + 2 * her.Kind - mood.Crooked * 0.4, near = 2 + Corners(mood) + 2 * her.Kind + mood.Crooked * 0.8;
    readonly double wide = (1.6 * her.MouthWidth - 0.5) * mood.Wide;
    readonly double full = 0.95 + 0.3 * her.Full;
    readonly string line = Lacquer.Times(her.Lips, "#8a4a5c");

    /// <summary>They hang less than they rise.</summary>
    static double Corners(Mood mood) => mood.Corners * (mood.Corners < 0 ? 0.6 : 0.9);

    public void Close()
    {
        var (far, near) = (Math.Min(this.far, 0.4 * Across(-1)), Math.Min(this.near, 0.36 * Across(1)));
        // A smile draws the lips thin and lets their middle hang.
        var (smile, thick) = ((far + near) / 2, full * (1 - 0.012 * Math.Clamp((far + near) / 2, 0, 20)));
        var sag = Math.Max(0, smile * 0.18);
        ink.Soft(1, () => ink.Brush(Line((-0.5, 19 * thick + 3), (0, 22 * thick + 3), (0.5, 18 * thick + 3)), 9, her.Skin.Shade, 0.5, opacity: 0.6));
        ink.Soft(1, () =>
        {
            ink.Fill(Line((-0.98, -far), (-0.5, -5 * thick - far * 0.34), (-0.16, -9.5 * thick), (-0.02, -7.5 * thick), (0.14, -10 * thick), (0.5, -6.5 * thick - near * 0.34), (0.98, -near), (0.5, 3 + sag - near * 0.3), (0, 4 + sag), (-0.5, 3 + sag - far * 0.3)), Lacquer.Times(her.Lips, "#e4b0b4"), 0.62 + 0.35 * her.Rouge);
            ink.Fill(Line((-0.88, 1 - far * 0.78), (0, 2 + sag), (0.88, 1 - near * 0.78), (0.58, 9.5 * thick + sag - near * 0.2), (0.2, 14.5 * thick + sag), (-0.08, 14.5 * thick + sag), (-0.5, 9.5 * thick + sag - far * 0.2)), her.Lips, 0.62 + 0.3 * her.Rouge);
            ink.Fill(Line((-0.34, 6 * thick + sag), (-0.05, 7 * thick + sag), (0.26, 5.6 * thick + sag), (0.16, 9.6 * thick + sag), (-0.18, 10 * thick + sag)), "#fff0e8", 0.45 + 0.45 * her.Rouge);
        });
        ink.Brush(Line((-1.06, -far - 1), (-0.6, 1 + sag * 0.5 - far * 0.42), (-0.2, sag), (0, 2.4 + sag), (0.2, sag - 0.4), (0.6, 1 + sag * 0.5 - near * 0.42), (1.05, -near - 1.5)), 5.2, line, 0.5, 0.45, 0.4);
    }

    /// <param name="open">How far; 1 is a cry.</param>
    public void Open(double open)
    {
        var smile = Math.Max(0, (far + near) / 2);
        var (top, low) = (-1 - open * 7 + smile * 0.36, 5 + open * 31 + smile * 0.3);
        var (left, right) = (-far, -near);
        // Where the corners hang, the mouth is round; where they rise, it is a bowl.
        var isBowl = smile > 5;
        var side = isBowl ? 0.62 : 0.74;
        var area = new Area(
            new(Place(-1, left), isBowl), Place(-0.5, top + (left - top) * 0.24 - 1), Place(0, top + 1), Place(0.5, top + (right - top) * 0.24 - 1),
            new(Place(1, right), isBowl), Place(0.84, right + (low - right) * side), Place(0.42, low - 2), Place(0, low), Place(-0.46, low - 2), Place(-0.86, left + (low - left) * side)).Map(shape);
        ink.Soft(1, () => ink.Brush(Line((-0.5, low + 15 * full), (0, low + 18 * full), (0.5, low + 14 * full)), 8, her.Skin.Shade, 0.5, opacity: 0.6));
        ink.Soft(1, () =>
        {
            ink.Fill(Line((-0.78, low - 9), (0, low - 2), (0.76, low - 9), (0.42, low + 8 * full), (0, low + 11 * full), (-0.42, low + 8 * full)), her.Lips, 0.6 + 0.3 * her.Rouge);
            ink.Fill(Line((-1, left), (-0.5, top + (left - top) * 0.3 - 7 * full), (-0.14, top - 8 * full), (0, top - 6 * full), (0.14, top - 8.5 * full), (0.5, top + (right - top) * 0.3 - 7 * full), (1, right), (0, top + 4)), Lacquer.Times(her.Lips, "#e4b0b4"), 0.62 + 0.35 * her.Rouge);
        });
        ink.Fill(area, "#6e2433");
        ink.Inside(area, () =>
        {
            ink.Fill(Line((-0.6, low - 3), (-0.2, low - 11 * open - 3), (0.15, low - 12 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#c9606a");
            // The upper row follows the lip.
            var teeth = top + 2 + 10 * open + smile * 0.4;
            ink.Fill(Line((-1, -60), (1, -60), (0.94, Math.Min(right + 5, teeth - 2)), (0.5, teeth + Math.Min(0, right - top) * 0.22), (0, teeth + 1), (-0.5, teeth + Math.Min(0, left - top) * 0.22), (-0.94, Math.Min(left + 5, teeth - 2))), "#fffaf4");
            if (her.Fang) ink.Fill(Line((0.36, teeth - 18), (0.42, teeth - 3), (0.56, teeth + 9), (0.68, teeth - 5), (0.72, teeth - 18)), "#fffaf4");
            ink.Soft(1, () => ink.Brush(Line((-1, left), (-0.5, top + (left - top) * 0.24), (0, top + 2), (0.5, top + (right - top) * 0.24), (1, right)), 5, line, 0.5, 0.6, 0.6, 0.5));
        });
        ink.Outline(area, 3.6, line);
    }

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, place => (Knot)Place(place.Across, place.Down))).Map(shape);

    V Place(double across, double down) => new(Middle + across * Across(across), Height + down);

    /// <summary>How far its corner on that side is from its middle.</summary>
    double Across(double side) => side < 0 ? 10 + 19 * wide : 45 * wide;
}

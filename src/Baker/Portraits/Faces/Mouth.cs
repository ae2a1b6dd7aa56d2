namespace Baker.Portraits;

/// <summary>A mouth with measures of its own: -1 is the corner that is farther away, 1 the near one.</summary>
/// <param name="shape">Where a point of a usual face lies in hers.</param>
sealed class Mouth(Ink ink, Features her, Mood mood, Func<V, V> shape)
{
    public const double Middle = 425;
    const double Height = 648;

    readonly double far = 3 + Corners(mood) + 1.5 * her.Kind - mood.Crooked * 0.2, near = 3 + Corners(mood) + 1.5 * her.Kind + mood.Crooked * 0.5;
    readonly double wide = (1.6 * her.MouthWidth - 0.5) * mood.Wide;
    readonly string line = Lacquer.Times(her.Lips, "#8a4a5c");

    /// <summary>They hang less than they rise.</summary>
    static double Corners(Mood mood) => mood.Corners * (mood.Corners < 0 ? 0.4 : 0.6);

    public void Close()
    {
        var sag = 2 + Math.Max(0, (far + near) * 0.16);
        ink.Soft(1, () => ink.Brush(Line((-0.4, 17 + sag), (0, 19 + sag), (0.4, 17 + sag)), 6, her.Skin.Blood, 0.5, opacity: 0.5));
        if (her.Rouge > 0)
        {
            ink.Fill(Line((-0.94, -far), (-0.4, -4 - far * 0.2), (-0.1, -7), (0.02, -5.5), (0.16, -7), (0.5, -4 - near * 0.2), (0.94, -near), (0.56, 8 + sag), (0.1, 12 + sag), (-0.5, 8 + sag)), her.Lips, 0.9 * her.Rouge);
            ink.Soft(1, () => ink.Brush(Line((-0.3, 6 + sag), (0, 7 + sag), (0.3, 6 + sag)), 4, "#fff0e8", 0.5, opacity: 0.7 * her.Rouge));
        }
        var lips = Line((-1, -far), (-0.6, sag * 0.7 - far * 0.36), (-0.15, sag), (0.15, sag), (0.6, sag * 0.7 - near * 0.36), (1, -near));
        ink.Brush(lips, 3.2, line, 0.5, 0.7, 0.7);
        ink.Brush(lips.Part(0.34, 0.68), 5, line, 0.5);
        ink.Brush(lips.Part(0.86, 1), 5.4, line, 0.6);
    }

    /// <param name="open">How far; 1 is a cry.</param>
    public void Open(double open)
    {
        var smile = Math.Max(0, (far + near) / 2);
        var (top, low) = (-1 - open * 5 + smile * 0.36, 4 + open * 25 + smile * 0.3);
        var (left, right) = (-far, -near);
        // Where the corners hang, the mouth is round; where they rise, it is a bowl.
        var isBowl = smile > 5;
        var side = isBowl ? 0.62 : 0.74;
        var area = new Area(
            new(Place(-1, left), isBowl), Place(-0.5, top + (left - top) * 0.24 - 1), Place(0, top + 1), Place(0.5, top + (right - top) * 0.24 - 1),
            new(Place(1, right), isBowl), Place(0.84, right + (low - right) * side), Place(0.42, low - 2), Place(0, low), Place(-0.46, low - 2), Place(-0.86, left + (low - left) * side)).Map(shape);
        ink.Soft(1, () => ink.Brush(Line((-0.4, low + 11), (0, low + 13), (0.4, low + 11)), 6, her.Skin.Blood, 0.5, opacity: 0.5));
        if (her.Rouge > 0) ink.Soft(1, () => ink.Raw($"<path d=\"{area}\" fill=\"none\" stroke=\"{her.Lips}\" stroke-width=\"11\" stroke-opacity=\"{0.8 * her.Rouge}\"/>"));
        ink.Fill(area, "#9c3c44");
        ink.Inside(area, () =>
        {
            ink.Fill(Line((-0.6, low - 3), (-0.2, low - 11 * open - 3), (0.15, low - 12 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#ec8c88");
            // The upper row follows the lip.
            var teeth = top + 2 + 10 * open + smile * 0.4;
            ink.Fill(Line((-1, -60), (1, -60), (0.94, Math.Min(right + 5, teeth - 2)), (0.5, teeth + Math.Min(0, right - top) * 0.22), (0, teeth + 1), (-0.5, teeth + Math.Min(0, left - top) * 0.22), (-0.94, Math.Min(left + 5, teeth - 2))), "#fffaf4");
            if (her.Fang) ink.Fill(Line((0.36, teeth - 18), (0.42, teeth - 3), (0.56, teeth + 9), (0.68, teeth - 5), (0.72, teeth - 18)), "#fffaf4");
            ink.Soft(1, () => ink.Brush(Line((-1, left), (-0.5, top + (left - top) * 0.24), (0, top + 2), (0.5, top + (right - top) * 0.24), (1, right)), 5, line, 0.5, 0.6, 0.6, 0.5));
        });
        ink.Outline(area, 3.4, line);
    }

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, place => (Knot)Place(place.Across, place.Down))).Map(shape);

    V Place(double across, double down) => new(Middle + across * Across(across), Height + down);

    /// <summary>How far its corner on that side is from its middle.</summary>
    double Across(double side) => side < 0 ? 6 + 16 * wide : 32 * wide;
}

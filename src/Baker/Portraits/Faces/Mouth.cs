namespace Baker.Portraits;

/// <summary>A mouth with measures of its own: -1 is the corner that is farther away, 1 the near one.</summary>
/// <param name="shape">Where a point of a usual face lies in hers.</param>
sealed class Mouth(Ink ink, Features her, Mood mood, Func<V, V> shape)
{
    public const double Middle = 438;
    const double Height = 645;

    readonly double far = Corners(mood) + 1.5 * her.Kind - mood.Crooked * 0.2, near = Corners(mood) + 1.5 * her.Kind + mood.Crooked * 0.5;

    /// <summary>The widest smile ends before her cheeks.</summary>
    readonly double wide = Math.Min(1.6, (1.3 * her.MouthWidth - 0.52) * mood.Wide);
    readonly string line = Lacquer.Times(her.Lips, "#94505c");

    /// <summary>They hang less than they rise.</summary>
    static double Corners(Mood mood) => mood.Corners * (mood.Corners < 0 ? 0.4 : 0.6);

    public void Close()
    {
        var sag = 1 + Math.Max(0, (far + near) * 0.2);
        var below = sag + 8 + 11 * her.LipHeight;
        ink.Soft(1, () => ink.Brush(Line((-0.4, below - 2), (0, below), (0.4, below - 2)), 6, her.Skin.Blood, 0.5, opacity: 0.5));
        var lips = Line((-1, -far), (-0.6, sag * 0.7 - far * 0.36), (-0.15, sag), (0.15, sag), (0.6, sag * 0.7 - near * 0.36), (1, -near));
        // A bow above, and the fuller lip below.
        var red = lips.Beside(t => 4 * her.LipHeight * Full(t) * (1 - 0.4 * Math.Exp(-Math.Pow((t - 0.46) / 0.07, 2)))).Then(lips.Beside(t => -11 * her.LipHeight * Full(t)).Back());
        ink.Soft(1, () => ink.Fill(red, her.Lips, 0.42 + 0.4 * her.Rouge));
        ink.Soft(1, () => ink.Brush(Line((-0.3, 6 + sag), (0, 7 + sag), (0.3, 6 + sag)), 3.4, "#fff0e8", 0.5, opacity: 0.5 + 0.3 * her.Rouge));
        ink.Brush(lips, 3.8, line, 0.5, 0.5, 0.5);
    }

    /// <summary>Lips are full in the middle and end before the corners.</summary>
    static double Full(double t) => Math.Pow(Math.Max(0, Math.Sin(Math.PI * Math.Clamp((t - 0.1) / 0.8, 0, 1))), 1.2);

    /// <param name="open">How far; 1 is a cry.</param>
    public void Open(double open)
    {
        var smile = Math.Max(0, (far + near) / 2);
        var (top, low) = (-1 - open * 5 + smile * 0.36, 4 + open * 25 + smile * 0.3);
        var (left, right) = (-far, -near);
        // Where the corners hang, the mouth is round; where they rise, it is a bowl.
        var isBowl = smile > 5;
        var (side, round) = isBowl ? (0.44, 0.86) : (0.74, 0.96);
        var area = new Area(
            new(Place(-1, left), isBowl), Place(-0.5, top + (left - top) * 0.24 - 1), Place(0, top + 1), Place(0.5, top + (right - top) * 0.24 - 1),
            new(Place(1, right), isBowl), Place(0.8, right + (low - right) * side), Place(0.42, right + (low - right) * round),
                Place(0, low), Place(-0.42, left + (low - left) * round), Place(-0.8, left + (low - left) * side)).Map(shape);
        ink.Soft(1, () => ink.Brush(Line((-0.4, low + 11), (0, low + 13), (0.4, low + 11)), 6, her.Skin.Blood, 0.5, opacity: 0.5));
        if (her.Rouge > 0) ink.Soft(1, () => ink.Raw($"<path d=\"{area}\" fill=\"none\" stroke=\"{her.Lips}\" stroke-width=\"7\" stroke-opacity=\"{0.7 * her.Rouge}\"/>"));
        ink.Fill(area, "#a8424a");
        ink.Inside(area, () =>
        {
            ink.Fill(Line((-0.6, low - 3), (-0.2, low - 11 * open - 3), (0.15, low - 12 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#f09a90");
            // A hint of the upper row, which follows the lip. Small mouths hide it.
            var teeth = top + 4 + 5 * open;
            if (wide > 0.45) ink.Fill(Line((-0.7, -60), (0.7, -60), (0.7, top + (right - top) * 0.44), (0.4, teeth + (right - top) * 0.16),
                (0, teeth + 1), (-0.4, teeth + (left - top) * 0.16), (-0.7, top + (left - top) * 0.44)), "#fff6ee");
            if (her.Fang) ink.Fill(new Area(new(Place(0.36, teeth - 4), true), new(Place(0.54, teeth + 9), true), new(Place(0.7, teeth - 12), true)).Map(shape), "#fff6ee");
            ink.Soft(1, () => ink.Brush(Line((-1, left), (-0.5, top + (left - top) * 0.24), (0, top + 2), (0.5, top + (right - top) * 0.24), (1, right)), 5, line, 0.5, 0.6, 0.6, 0.5));
        });
        ink.Outline(area, 2.6, line);
    }

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, place => (Knot)Place(place.Across, place.Down))).Map(shape);

    V Place(double across, double down) => new(Middle + across * Across(across), Height + down);

    /// <summary>How far its corner on that side is from its middle.</summary>
    double Across(double side) => side < 0 ? 8 + 18 * wide : 37 * wide;
}

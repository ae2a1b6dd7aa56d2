namespace Baker.Portraits;

/// <summary>A mouth with measures of its own: -1 is the corner that is farther away, 1 the near one.</summary>
/// <param name="shape">Where a point of a usual face lies in hers.</param>
sealed class Mouth(Ink ink, Features her, Mood mood, Func<V, V> shape)
{
    const double Middle = 430, Height = 652;

    readonly double far = 5 + Corners(mood) + 3 * her.Kind - mood.Crooked * 0.5, near = 5.5 + Corners(mood) + 3 * her.Kind + mood.Crooked;
    readonly double wide = her.MouthWidth * mood.Wide;
    readonly double full = 0.94 + 0.26 * her.Full;
    readonly string line = Lacquer.Times(her.Lips, "#94566a");

    /// <summary>They hang less than they rise.</summary>
    static double Corners(Mood mood) => mood.Corners * (mood.Corners < 0 ? 0.6 : 1);

    public void Close()
    {
        // A smile is wide before it is deep.
        var (far, near) = (Math.Min(this.far, 0.36 * Across(-1)), Math.Min(this.near, 0.36 * Across(1)));
        var smile = (far + near) / 2;
        ink.Soft(1, () =>
        {
            ink.Fill(Line((-0.94, 1 - far), (-0.42, -5 * full - far * 0.3), (-0.14, -9 * full), (0.02, -7 * full), (0.2, -9.5 * full), (0.52, -6 * full - near * 0.3), (0.96, -near), (0.5, 3 - near * 0.3), (0, 4), (-0.4, 3 - far * 0.3)), Lacquer.Times(her.Lips, "#e8b4b8"), 0.32 + 0.5 * her.Rouge);
            ink.Fill(Line((-0.72, 2 - far * 0.45), (0, 3), (0.72, 1 - near * 0.45), (0.5, 9 * full), (0.2, 14 * full), (-0.04, 14.5 * full), (-0.4, 10 * full)), her.Lips, 0.42 + 0.4 * her.Rouge);
            ink.Fill(Line((-0.26, 6 * full), (0, 6.6 * full), (0.24, 5.4 * full), (0.16, 9.5 * full), (-0.16, 10 * full)), "#fff3ec", 0.7);
        });
        ink.Brush(Line((-1.04, -far), (-0.6, 1 - far * 0.4), (-0.2, 0.8 + smile * 0.22), (0, 2.2 + smile * 0.22), (0.24, 0.6 + smile * 0.22), (0.6, 0.4 - near * 0.4), (1.04, -1 - near)), 4.6 + 0.4 * her.Full, line, 0.5, 0.3, 0.2);
    }

    /// <param name="open">How far; 1 is a cry.</param>
    public void Open(double open)
    {
        var (top, low) = (-2 - open * 10, 6 + open * 32);
        // Where the corners hang, the mouth is round; where they rise, it is a bowl.
        var (left, right) = (-far * 0.95 - 1, -near * 0.95 - 2);
        var sag = Math.Max(0, (far + near) / 2) * 0.16;
        var side = (low + Math.Max(left, right)) / 2;
        var isBowl = far + near >= 28;
        var area = new Area(
            new(Place(-1, left), isBowl), Place(-0.5, top + sag - 1), Place(0, top + sag + 1), Place(0.5, top + sag - 2),
            new(Place(1, right), isBowl), Place(0.8, side + (low - side) * 0.12), Place(0.4, low - 2), Place(0, low), Place(-0.42, low - 2), Place(-0.82, side + (low - side) * 0.1)).Map(shape);
        ink.Fill(Line((-0.62, low - 5), (0, low - 2), (0.6, low - 5), (0.34, low + 7 * full), (0, low + 8 * full), (-0.34, low + 7 * full)), her.Lips, 0.25 + 0.35 * her.Rouge);
        ink.Brush(Line((-0.9, left - 2), (-0.4, top + sag - 4 * full), (0, top + sag - 2.5 * full), (0.42, top + sag - 4.5 * full), (0.92, right - 2)), 7 * full, her.Lips, 0.5, opacity: 0.2 + 0.5 * her.Rouge);
        ink.Fill(area, "#7c2c3a");
        ink.Inside(area, () =>
        {
            ink.Fill(Line((-0.6, low - 3), (-0.2, low - 12 * open - 3), (0.15, low - 13 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#cf6a70");
            // Of the upper row one sees but its edge, which follows the lip.
            var teeth = top + sag + 7 + 4 * open;
            ink.Fill(Line((-1, -50), (1, -50), (0.84, (teeth + right) / 2), (0.5, teeth - 1), (0, teeth + 1), (-0.5, teeth - 1), (-0.84, (teeth + left) / 2)), "#fdf3ee");
            // The lip throws its shadow on them.
            ink.Soft(3, () => ink.Brush(Line((-1, left), (-0.5, top + sag), (0, top + sag + 2), (0.5, top + sag), (1, right)), 6, line, 0.5, 0.6, 0.6, 0.5));
        });
        ink.Outline(area, 3.6, line);
    }

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, place => (Knot)Place(place.Across, place.Down))).Map(shape);

    V Place(double across, double down) => new(Middle + across * Across(across), Height + down);

    /// <summary>How far its corner on that side is from its middle.</summary>
    double Across(double side) => side < 0 ? 13 + 14 * wide : 35 * wide;
}

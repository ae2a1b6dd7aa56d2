namespace Baker.Portraits;

/// <summary>A mouth with measures of its own: -1 is the corner that is farther away, 1 the near one.</summary>
/// <param name="shape">Where a point of a usual face lies in hers.</param>
sealed class Mouth(Ink ink, Features her, Mood mood, Func<V, V> shape)
{
    const double Middle = 420, Height = 654;

    readonly double far = 7 + mood.Corners + 3 * her.Kind - mood.Crooked * 0.5, near = 7 + mood.Corners + 3 * her.Kind + mood.Crooked;
    readonly double wide = her.MouthWidth * mood.Wide;
    readonly double full = 0.92 + 0.24 * her.Full;
    readonly string line = Lacquer.Times(her.Lips, "#94566a");

    public void Close()
    {
        var smile = (far + near) / 2;
        ink.Fill(Line((-0.9, 1 - far), (-0.42, -4 * full - far * 0.3), (-0.12, -7.5 * full), (0.02, -6 * full), (0.2, -8 * full), (0.52, -5 * full - near * 0.3), (0.95, -near), (0.5, 2 - near * 0.3), (0, 3), (-0.4, 2 - far * 0.3)), her.Lips, 0.75);
        ink.Fill(Line((-0.7, 2 - far * 0.45), (0, 3), (0.7, 1 - near * 0.45), (0.5, 9 * full), (0.22, 13.5 * full), (-0.04, 14 * full), (-0.4, 10 * full)), her.Lips, 0.55);
        ink.Fill(Line((-0.22, 7.5 * full), (0, 8.5 * full), (0.2, 7 * full), (0, 11 * full)), "#fff", 0.5);
        ink.Brush(Line((-1.04, -2 - far * 1.2), (-0.6, 1 - far * 0.42), (-0.18, 0.4 + smile * 0.25), (0, 2 + smile * 0.25), (0.22, 0.2 + smile * 0.25), (0.6, -near * 0.42), (1.04, -3 - near * 1.2)), 5.4 + 0.5 * her.Full, line, 0.5, 0.25, 0.2);
        if (near > 12 && her.Years == 0) ink.Brush(Line((1.08, -8 - near * 1.2), (1.15, -2 - near * 1.2), (1.09, 4 - near * 1.1)), 3, her.Skin.SoftLine, 0.5, opacity: 0.8);
        Under(24 + 2 * her.Full);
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
        ink.Fill(Line((-0.62, low - 5), (0, low - 2), (0.6, low - 5), (0.34, low + 7 * full), (0, low + 8 * full), (-0.34, low + 7 * full)), her.Lips, 0.5);
        ink.Brush(Line((-0.9, left - 2), (-0.4, top + sag - 4 * full), (0, top + sag - 2.5 * full), (0.42, top + sag - 4.5 * full), (0.92, right - 2)), 7 * full, her.Lips, 0.5, opacity: 0.6);
        ink.Fill(area, "#7c2c3a");
        ink.Inside(area, () =>
        {
            ink.Fill(Line((-0.6, low - 3), (-0.2, low - 12 * open - 3), (0.15, low - 13 * open - 3), (0.66, low - 3), (0.4, low + 14), (-0.4, low + 14)), "#cf6a70");
            // The upper row, of which one sees little while she only talks, and both in a grin.
            var teeth = open < 0.65 && far > 15 ? 40 : top + sag + (open < 0.55 ? 5 : 6 + 12 * open) * Math.Min(1, mood.Wide * 1.6 - 0.6);
            ink.Fill(Line((-1.2, -50), (1.2, -50), (0.96, Math.Min(teeth, right + 10)), (0.5, teeth), (-0.5, teeth), (-0.96, Math.Min(teeth, left + 10))), "#fff8f0");
        });
        ink.Outline(area, 4.4, line);
        if (open < 0.7) Under(low + 17);
    }

    void Under(double down) => ink.Brush(Line((-0.32, down), (0, down + 2), (0.34, down - 1)), 4, her.Skin.Shade, 0.5);

    Curve Line(params (double Across, double Down)[] at)
        => Curve.Through(Array.ConvertAll(at, place => (Knot)Place(place.Across, place.Down))).Map(shape);

    V Place(double across, double down) => new(Middle + across * (across < 0 ? 12 + 15 * wide : 36 * wide), Height + down);
}

using System.Globalization;

namespace Baker.Sounds;

/// <summary>A value that changes over time, written as text. "300>900>500" starts at 300, is 900 in the middle, and ends at 500, with smooth changes.</summary>
sealed class Curve(string text)
{
    readonly double[] points = [.. text.Split('>').Select(point => Math.Log(double.Parse(point, NumberStyles.Float, CultureInfo.InvariantCulture)))];

    /// <summary>Returns the value at a moment.</summary>
    /// <param name="fraction">Time as a fraction: 0 is the start, 1 the end.</param>
    public double At(double fraction)
    {
        var at = Math.Clamp(fraction, 0, 1) * (points.Length - 1);
        var left = Math.Min((int)at, Math.Max(0, points.Length - 2));
        var right = Math.Min(left + 1, points.Length - 1);
        var (t, span) = (at - left, points[right] - points[left]);
        // Between two values, the curve is a straight line that is bent to match the slopes at both values.
        return Math.Exp(points[left] + span * t + t * (1 - t) * ((1 - t) * (Slope(left) - span) - t * (Slope(right) - span)));
    }

    /// <summary>
    /// Returns the slope of the curve at value number <paramref name="i"/>. At a maximum or minimum, the slope is 0, so that the curve doesn't go beyond the
    /// value.
    /// </summary>
    double Slope(int i)
    {
        var before = points[i] - points[Math.Max(0, i - 1)];
        var after = points[Math.Min(i + 1, points.Length - 1)] - points[i];
        if (i == 0) return after;
        if (i == points.Length - 1) return before;
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}

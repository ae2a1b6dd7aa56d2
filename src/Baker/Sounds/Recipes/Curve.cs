using System.Globalization;

namespace Baker.Sounds;

/// <summary>A value that moves: 300>900>500 passes through the three, evenly spaced, and turns softly.</summary>
sealed class Curve(string text)
{
    readonly double[] points = [.. text.Split('>').Select(point => Math.Log(double.Parse(point, CultureInfo.InvariantCulture)))];

    /// <param name="way">From 0 to 1.</param>
    public double At(double way)
    {
        var at = Math.Clamp(way, 0, 1) * (points.Length - 1);
        var left = Math.Min((int)at, Math.Max(0, points.Length - 2));
        var right = Math.Min(left + 1, points.Length - 1);
        var (t, span) = (at - left, points[right] - points[left]);
        // The straight line, bent towards how steep it is at both ends.
        return Math.Exp(points[left] + span * t + t * (1 - t) * ((1 - t) * (Slope(left) - span) - t * (Slope(right) - span)));
    }

    /// <summary>Level where it turns round, so that it never goes beyond its points.</summary>
    double Slope(int i)
    {
        var before = points[i] - points[Math.Max(0, i - 1)];
        var after = points[Math.Min(i + 1, points.Length - 1)] - points[i];
        if (i == 0) return after;
        if (i == points.Length - 1) return before;
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}

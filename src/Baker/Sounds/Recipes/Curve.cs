using System.Globalization;

namespace Baker.Sounds;

/// <summary>A value that moves: 300>900>500 passes through the three, evenly spaced.</summary>
sealed class Curve(string text)
{
    readonly double[] points = [.. text.Split('>').Select(point => double.Parse(point, CultureInfo.InvariantCulture))];

    /// <param name="way">From 0 to 1.</param>
    public double At(double way)
    {
        var at = Math.Clamp(way, 0, 1) * (points.Length - 1);
        var left = Math.Min((int)at, points.Length - 1);
        var right = Math.Min(left + 1, points.Length - 1);
        return points[left] * Math.Pow(points[right] / points[left], at - left);
    }
}

using System.Globalization;

namespace Baker.Portraits;

/// <summary>A brow as her mood bends it.</summary>
sealed class Brow(Ink ink, Features her, Mood mood)
{
    readonly double high = 14 + 8 * her.BrowHeight + 40 * (her.EyeSize - 1);

    /// <summary>How far the inner end is lowered.</summary>
    public double Inner => Math.Min(32, mood.BrowIn - 5 * her.Kind - high);

    /// <param name="x">Where it begins, two places on its way, and its end.</param>
    public void Draw(ReadOnlySpan<double> x, double width, double up)
    {
        var (a, b, arch) = (Inner, mood.BrowOut - 6 * her.BrowTilt - high, 7 * her.BrowArch);
        Curve line = string.Create(CultureInfo.InvariantCulture, $"{x[0]},{455 + a - up} {x[1]},{449 + a * 0.6 + b * 0.4 - arch * 0.6 - up} {x[2]},{446 + b - arch - up} {x[3]},{461 + b + arch * 0.4 - up}");
        // Where it begins, its hairs stand apart.
        ink.Soft(1, () => ink.Fill(Ink.Stroke(line, t => width * her.BrowWidth * (t < 0.4 ? Math.Min(0.3 + 6 * t, 0.75 + 0.6 * t) : Math.Cos((t - 0.4) / 0.6 * Math.PI / 2))), ink.Along(line.At(0), line.At(1), (0, her.Brow, 0.4), (0.3, her.Brow, 0.95), (1, her.Brow, 0.9))));
    }
}

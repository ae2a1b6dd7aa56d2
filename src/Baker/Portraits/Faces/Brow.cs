using System.Globalization;

namespace Baker.Portraits;

/// <summary>A brow as her mood bends it.</summary>
sealed class Brow(Ink ink, Features her, Mood mood)
{
    readonly double high = 7 * her.BrowHeight + 60 * (her.EyeSize - 1);

    public string Color { get; init; } = Lacquer.Mix(her.Brow, her.Skin.Shade, 0.2);

    /// <summary>How much of what is her own in it one sees: small brows need more.</summary>
    public double Own { get; init; } = 1;

    /// <param name="x">Where it begins, two places on its way, and its end.</param>
    public void Draw(ReadOnlySpan<double> x, double width, double up)
    {
        up -= 26 * mood.Glare;
        // The inner end never reaches the lid.
        var (a, b, arch) = (Math.Min(22 + 14 * mood.Glare, 0.8 * mood.BrowIn - 3 * her.Kind - high), Math.Min(14, 0.8 * mood.BrowOut - 10 * Own * her.BrowTilt - high), 12 * Own * her.BrowArch);
        Curve line = string.Create(CultureInfo.InvariantCulture,
            $"{x[0]},{462 + a - up * 0.7} {x[1]},{454 + a * 0.6 + b * 0.4 - arch * 0.5 - up} {x[2]},{449 + b - arch - up} {x[3]},{462 + b + arch * 0.5 - up}");
        line = line.Part(0.3 * (1 - her.BrowLength), 0.3 + 0.7 * her.BrowLength);
        // It begins blunt, is fullest soon after, and thins out where it turns down.
        ink.Fill(Ink.Stroke(line, t => width * her.BrowWidth
            * (t < 0.3 ? 0.3 + 0.7 * Math.Pow(Math.Sin(t / 0.3 * Math.PI / 2), 0.6) : Math.Pow(Math.Cos((t - 0.3) / 0.7 * Math.PI / 2), 0.8))),
            ink.Along(line.At(0), line.At(1), (0, Color, 0.6), (0.25, Color, 1), (1, Color, 1)));
    }
}

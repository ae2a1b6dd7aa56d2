using System.Globalization;

namespace Baker.Portraits;

/// <summary>Draws an eyebrow in a given mood.</summary>
sealed class Brow(SvgPainter svg, Features features, FacialExpression mood)
{
    readonly double raised = 7 * features.BrowHeight + 60 * (features.EyeSize - 1);

    public string Color { get; init; } = MaterialColors.Mix(features.Brow, features.Skin.Shade, 0.2);

    /// <summary>
    /// Factor that exaggerates the arch and the tilt of the eyebrow: 1 draws them as in the portrait. More makes them easier to recognize in small drawings.
    /// </summary>
    public double Individuality { get; init; } = 1;

    /// <summary>Draws the eyebrow. All values are in the coordinates of the head.</summary>
    /// <param name="x">X coordinates of the start, of two points in between, and of the end.</param>
    /// <param name="width">Largest width of the eyebrow.</param>
    /// <param name="up">How far the middle of the eyebrow is raised.</param>
    public void Draw(ReadOnlySpan<double> x, double width, double up)
    {
        up -= 26 * mood.Frown;
        // Limit how far the eyebrow is lowered, so that its inner end stays above the eyelid.
        var (a, b, arch) = (Math.Min(22 + 14 * mood.Frown, 0.8 * mood.InnerBrows - 3 * features.Kind - raised),
            Math.Min(14, 0.8 * mood.OuterBrows - 10 * Individuality * features.BrowTilt - raised), 12 * Individuality * features.BrowArch);
        Curve line = string.Create(CultureInfo.InvariantCulture,
            $"{x[0]},{462 + a - up * 0.7} {x[1]},{454 + a * 0.6 + b * 0.4 - arch * 0.5 - up} {x[2]},{449 + b - arch - up} {x[3]},{462 + b + arch * 0.5 - up}");
        line = line.Part(0.3 * (1 - features.BrowLength), 0.3 + 0.7 * features.BrowLength);
        // The eyebrow is blunt at its start, widest at 30 % of its length, and thin at its end.
        svg.Fill(SvgPainter.StripShape(line, t => width * features.BrowWidth
            * (t < 0.3 ? 0.3 + 0.7 * Math.Pow(Math.Sin(t / 0.3 * Math.PI / 2), 0.6) : Math.Pow(Math.Cos((t - 0.3) / 0.7 * Math.PI / 2), 0.8))),
            svg.LinearGradient(line.At(0), line.At(1), (0, Color, 0.6), (0.25, Color, 1), (1, Color, 1)));
    }
}

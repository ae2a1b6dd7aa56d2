/*
 * Animates widget properties over time. The fades, the color and the fill give Tweens.Drive a
 * getter and a setter for one property, while CountTo runs a fraction from 0 to 1 and works out
 * the number itself. It subtracts in double, so a wide range cannot overflow int; from 10 to 20,
 * the fraction 0.5 shows 15.
 */
using System.Globalization;

namespace Engine;

public static class WidgetTweens
{
    /// <summary>
    /// The caller gives only the end value; the getter gives access to the current alpha.
    /// </summary>
    public static Tween FadeTo(this Group group, float alpha, float seconds)
        => Tweens.Drive(group, "alpha", () => group.Alpha, v => group.Alpha = v, alpha, seconds);

    public static Tween FadeTo(this Graphic graphic, float alpha, float seconds)
        => Tweens.Drive(graphic, "alpha", () => graphic.Alpha, v => graphic.Alpha = v, alpha, seconds);

    public static Tween ColorTo(this Graphic graphic, Color color, float seconds)
        => Tweens.Drive(graphic, "color", () => graphic.Color, v => graphic.Color = v, color, seconds);

    public static Tween FillTo(this Image image, float amount, float seconds)
        => Tweens.Drive(image, "fill", () => image.FillAmount, v => image.FillAmount = v, amount, seconds);

    /// <summary>Shows a number that counts up or down from one value to another. Only whole numbers appear.</summary>
    /// <param name="format">Text with "{0}" for the number.</param>
    public static Tween CountTo(this Text text, int from, int to, float seconds, string format = "{0}")
        => Tweens.Value(0, 1, seconds, fraction => text.Value = string.Format(CultureInfo.InvariantCulture, format, from + (int)Math.Round((to - (double)from) * fraction))).For(text);
}

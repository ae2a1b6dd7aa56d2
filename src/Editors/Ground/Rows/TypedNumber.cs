using System.Globalization;

namespace Kelto.Editors;

/// <summary>Reads numbers that a content author types. A wrong input changes nothing, and the status line of the tool shows the reason.</summary>
public static class TypedNumber
{
    /// <summary>Largest number that an author can type if a value has no limits of its own. It is small enough for an int.</summary>
    const float Largest = 1e9f;

    /// <summary>Returns null if the text is not a number, or if the number is outside the limits.</summary>
    /// <param name="label">Name of the value, as the tool shows it.</param>
    public static float? Read(string text, string label, float min = -Largest, float max = Largest)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || !float.IsFinite(value))
            Tell(text.Trim() == "" ? $"{label}不能空著，維持原來的值。" : $"「{text}」不是數字，{label}維持原來的值。");
        else if (value < min || value > max) Tell($"{label}要在 {Say(min)} 到 {Say(max)} 之間，沒有採用 {text}。");
        else return value;
        return null;

        static string Say(float limit) => limit.ToString("0.##", CultureInfo.InvariantCulture);
    }

    static void Tell(string why) => Scenes.Find<Tool>()?.foot?.Say(why);
}

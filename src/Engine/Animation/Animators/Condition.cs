using System.Globalization;

namespace Engine;

public enum Comparison { TriggerIsSet, Is, IsNot, Above, Below }

/// <summary>Condition of a transition: a trigger that must be set, or a comparison with a parameter.</summary>
public readonly record struct Condition(string Parameter, Comparison Comparison = Comparison.TriggerIsSet, float Value = 0)
{
    /// <summary>Parses a condition such as "go", "speed above 0.5", "chair is 2" or "armed isnot 1". Returns null if the text is not a condition.</summary>
    public static Condition? Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 1) return new Condition(words[0]);
        return words.Length == 3 && Enum.TryParse<Comparison>(words[1], true, out var comparison) && float.TryParse(words[2], NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? new Condition(words[0], comparison, value)
            : null;
    }

    internal bool IsMet(float value) => Comparison switch
    {
        Comparison.Is => value == Value,
        Comparison.IsNot => value != Value,
        Comparison.Above => value > Value,
        Comparison.Below => value < Value,
        _ => false,
    };
}

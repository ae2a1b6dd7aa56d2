namespace Engine;

/// <summary>A color that changes over time or along a line. The time ranges from 0 to 1.</summary>
public sealed class Gradient(params (float Time, Color Color)[] keys)
{
    public static Gradient White { get; } = Color.White;

    public static implicit operator Gradient(Color color) => new((0, color));

    public override string ToString() => TimeKeys.Write(keys, static color => color.ToText());

    public Color At(float time) => TimeKeys.At(keys, time, Color.Mix);

    /// <summary>
    /// Parses a color such as "#FF8800", or times with colors such as "0 #FFFFFF00, 0.2 #FFFFFF, 1 #FF8800". Returns null if the text is neither.
    /// </summary>
    public static Gradient? Parse(string text)
        => TimeKeys.Parse<Color>(text, static word => Color.TryParse(word, out var color) ? color : null) is { } keys ? new Gradient(keys) : null;
}

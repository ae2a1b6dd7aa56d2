namespace Engine;

/// <summary>A colour that changes over time or along a line, from 0 to 1.</summary>
public sealed class Gradient(params (float Time, Color Color)[] keys)
{
    public static Gradient White { get; } = Color.White;

    public static implicit operator Gradient(Color color) => new((0, color));

    public override string ToString() => TimeKeys.Write(keys, static color => color.ToText());

    public Color At(float time) => TimeKeys.At(keys, time, Color.Mix);

    /// <summary>"#FF8800" or times with their colours, "0 #FFFFFF00, 0.2 #FFFFFF, 1 #FF8800"; null where the text says neither.</summary>
    public static Gradient? Parse(string text)
        => TimeKeys.Parse<Color>(text, static word => Color.TryParse(word, out var color) ? color : null) is { } keys ? new Gradient(keys) : null;
}

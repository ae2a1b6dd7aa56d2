using System.Globalization;

namespace Engine;

/// <summary>A number that changes over time or along a line. The time ranges from 0 to 1. Between its keys, the number changes evenly.</summary>
public sealed class Graph(params (float Time, float Value)[] keys)
{
    public static implicit operator Graph(float value) => new((0, value));

    public override string ToString() => TimeKeys.Write(keys, static value => value.ToString(CultureInfo.InvariantCulture));

    public float At(float time) => TimeKeys.At(keys, time, float.Lerp);

    /// <summary>Parses a number such as "1", or times with numbers such as "0 0, 0.2 1, 1 0". Returns null if the text is neither.</summary>
    public static Graph? Parse(string text)
        => TimeKeys.Parse<float>(text, static word => float.TryParse(word, CultureInfo.InvariantCulture, out var value) ? value : null) is { } keys ? new Graph(keys) : null;
}

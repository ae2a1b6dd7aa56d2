using System.Globalization;

namespace Engine;

/// <summary>A number that changes over time or along a line, from 0 to 1, straight from key to key.</summary>
public sealed class Graph
{
    readonly (float Time, float Value)[] keys;

    public Graph(params (float Time, float Value)[] keys) => this.keys = keys.Length > 0 ? keys : [(0, 0)];

    public static implicit operator Graph(float value) => new((0, value));

    public float At(float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        if (next == keys.Length) return keys[^1].Value;
        var (a, b) = (keys[next - 1], keys[next]);
        return float.Lerp(a.Value, b.Value, (time - a.Time) / (b.Time - a.Time));
    }

    /// <summary>"1" or times with their numbers, "0 0, 0.2 1, 1 0"; null where the text says neither.</summary>
    public static Graph? Parse(string text)
    {
        var keys = new List<(float, float)>();
        foreach (var part in text.Split(','))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var time = 0f;
            if (words.Length is < 1 or > 2 || words.Length == 2 && !float.TryParse(words[0], CultureInfo.InvariantCulture, out time)) return null;
            if (!float.TryParse(words[^1], CultureInfo.InvariantCulture, out var value)) return null;
            keys.Add((time, value));
        }
        return new Graph([.. keys]);
    }
}

using System.Globalization;

namespace Engine;

/// <summary>A colour that changes over time or along a line, from 0 to 1.</summary>
public sealed class Gradient
{
    readonly (float Time, Color Color)[] keys;

    public Gradient(params (float Time, Color Color)[] keys) => this.keys = keys.Length > 0 ? keys : [(0, Color.White)];

    public static Gradient White { get; } = new();

    public static implicit operator Gradient(Color color) => new((0, color));

    public IReadOnlyList<(float Time, Color Color)> Keys => keys;

    public Color At(float time)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Color;
        if (next == keys.Length) return keys[^1].Color;
        var (a, b) = (keys[next - 1], keys[next]);
        return Color.Mix(a.Color, b.Color, (time - a.Time) / (b.Time - a.Time));
    }

    /// <summary>"#FF8800" or times with their colours, "0 #FFFFFF00, 0.2 #FFFFFF, 1 #FF8800"; null where the text says neither.</summary>
    public static Gradient? Parse(string text)
    {
        var keys = new List<(float, Color)>();
        foreach (var part in text.Split(','))
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var time = 0f;
            if (words.Length is < 1 or > 2 || words.Length == 2 && !float.TryParse(words[0], CultureInfo.InvariantCulture, out time)) return null;
            if (!Color.TryParse(words[^1], out var color)) return null;
            keys.Add((time, color));
        }
        return new Gradient([.. keys]);
    }
}

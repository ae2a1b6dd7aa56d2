using System.Globalization;

namespace Engine;

/// <summary>Interpolates values between times. Before the first and after the last time, the value is constant.</summary>
static class TimeKeys
{
    public static T At<T>((float Time, T Value)[] keys, float time, Func<T, T, float, T> mix)
    {
        var next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == 0) return keys[0].Value;
        if (next == keys.Length) return keys[^1].Value;
        var (a, b) = (keys[next - 1], keys[next]);
        return mix(a.Value, b.Value, (time - a.Time) / (b.Time - a.Time));
    }

    public static string Write<T>((float Time, T Value)[] keys, Func<T, string> write) => keys is [(0, var only)]
        ? write(only) : string.Join(", ", keys.Select(key => $"{key.Time.ToString(CultureInfo.InvariantCulture)} {write(key.Value)}"));

    /// <summary>Parses "VALUE" or "TIME VALUE, TIME VALUE". Returns null if the text is neither.</summary>
    public static (float Time, T Value)[]? Parse<T>(string text, Func<string, T?> read) where T : struct
    {
        var keys = new List<(float, T)>();
        var parts = text.Split(',');
        foreach (var part in parts)
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var time = 0f;
            // Only a single value needs no time. Otherwise, "0,5" would be two values.
            if (words.Length == 2 ? !float.TryParse(words[0], CultureInfo.InvariantCulture, out time) : (parts.Length, words.Length) != (1, 1)) return null;
            if (read(words[^1]) is not { } value) return null;
            keys.Add((time, value));
        }
        return [.. keys];
    }
}

namespace Engine;

/// <summary>Interpolates up to four numbers over time. The curve is smooth and never exceeds the values of its keys.</summary>
sealed class Curve
{
    readonly float[] times;
    readonly Vector4[] values;
    readonly Vector4[] slopes;
    readonly Ease?[] eases;

    /// <param name="keys">Times in seconds with their values. The easing applies between the previous key and this one; null is a smooth curve.</param>
    public Curve(IReadOnlyList<(float Time, Vector4 Value, Ease? Ease)> keys, bool loops)
    {
        times = [.. keys.Select(key => key.Time)];
        values = [.. keys.Select(key => key.Value)];
        eases = [.. keys.Select(key => key.Ease)];
        slopes = FindSlopes(loops && values.Length > 2 && values[0] == values[^1]);
    }

    public Vector4 At(float time)
    {
        var next = 0;
        while (next < times.Length && times[next] <= time) next++;
        if (next == 0) return values[0];
        if (next == times.Length) return values[^1];

        var length = times[next] - times[next - 1];
        var t = (time - times[next - 1]) / length;
        var (a, b) = (values[next - 1], values[next]);
        if (eases[next] is { } ease) return a + (b - a) * ease.At(t);

        var (t2, t3) = (t * t, t * t * t);
        return a + (b - a) * (3 * t2 - 2 * t3) + (slopes[next - 1] * (t3 - 2 * t2 + t) + slopes[next] * (t3 - t2)) * length;
    }

    /// <summary>Calculates the slope at each key: 0 at a minimum or maximum, otherwise the harmonic mean of the slopes before and after.</summary>
    Vector4[] FindSlopes(bool closes)
    {
        var slopes = new Vector4[values.Length];
        for (var i = closes ? 0 : 1; i < values.Length - 1; i++)
        {
            var before = i > 0 ? Slope(i - 1) : Slope(values.Length - 2);
            var after = Slope(i);
            for (var n = 0; n < 4; n++)
                if (before[n] * after[n] > 0) slopes[i][n] = 2 * before[n] * after[n] / (before[n] + after[n]);
        }
        if (closes) slopes[^1] = slopes[0];
        return slopes;

        Vector4 Slope(int i) => (values[i + 1] - values[i]) / MathF.Max(times[i + 1] - times[i], 1e-5f);
    }
}

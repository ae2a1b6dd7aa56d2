namespace Baker.Sounds;

/// <summary>Measures loudness in LUFS, a unit like dB that is adapted to human hearing. The standard ITU-R BS.1770 defines it.</summary>
static class Loudness
{
    /// <summary>Returns the loudness of a piece of music, in LUFS (dB, adapted to human hearing). Quiet passages don't count.</summary>
    public static double OfMusic(Wave wave)
    {
        var blocks = Windows(PowerOfSegments(wave, 0.1), 4).Where(power => ToLufs(power) > -70).ToList();
        if (blocks.Count == 0) return -70;
        var gate = ToLufs(blocks.Average()) - 10;
        return ToLufs(blocks.Where(power => ToLufs(power) > gate).Average());
    }

    /// <summary>
    /// Returns the loudness of a short sound, in LUFS (dB, adapted to human hearing). This is the larger of two values: the loudness of the loudest 0.2
    /// seconds, and that of the loudest 0.6 seconds plus 3 dB, because longer sounds seem louder.
    /// </summary>
    public static double OfEffect(Wave wave)
    {
        var course = PowerOfSegments(wave, 0.02);
        return Math.Max(ToLufs(Windows(course, 10).Max()), ToLufs(Windows(course, 30).Max()) + 3);
    }

    /// <summary>Returns the power of each segment of a recording, weighted like human hearing.</summary>
    /// <param name="seconds">Length of a segment.</param>
    public static List<double> PowerOfSegments(Wave wave, double seconds)
    {
        var ear = new HearingFilter();
        var size = Wave.Samples(seconds);
        var course = new List<double>(wave.Length / size + 1);
        var before = false;
        for (var start = 0; start < wave.Length; start += size)
        {
            var length = Math.Min(size, wave.Length - start);
            var left = wave.Left.AsSpan(start, length);
            var right = wave.Right.AsSpan(start, length);
            // Don't filter silence, which saves time: most instruments pause half of the time.
            var sounds = left.ContainsAnyExcept(0) || right.ContainsAnyExcept(0);
            course.Add(sounds || before ? ear.SumOfSquares(left, right) / size : 0);
            before = sounds;
        }
        return course;
    }

    public static double ToLufs(double power) => -0.691 + 10 * Math.Log10(Math.Max(power, 1e-12));

    static IEnumerable<double> Windows(List<double> course, int count)
    {
        if (course.Count < count) return [course.Sum() / count];
        return Enumerable.Range(0, course.Count - count + 1).Select(start =>
        {
            var sum = 0.0;
            for (var i = start; i < start + count; i++) sum += course[i];
            return sum / count;
        });
    }
}

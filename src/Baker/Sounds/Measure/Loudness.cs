namespace Baker.Sounds;

/// <summary>Loudness in LUFS after ITU-R BS.1770.</summary>
static class Loudness
{
    /// <summary>Of a whole piece; quiet stretches do not count.</summary>
    public static double Whole(Wave wave)
    {
        var blocks = Windows(Course(wave, 0.1), 4).Where(power => ToLufs(power) > -70).ToList();
        if (blocks.Count == 0) return -70;
        var gate = ToLufs(blocks.Average()) - 10;
        return ToLufs(blocks.Where(power => ToLufs(power) > gate).Average());
    }

    /// <summary>Of a short sound: its loudest fifth of a second, or what lasts longer and seems louder for it.</summary>
    public static double Short(Wave wave)
    {
        var course = Course(wave, 0.02);
        return Math.Max(ToLufs(Windows(course, 10).Max()), ToLufs(Windows(course, 30).Max()) + 3);
    }

    /// <summary>Power as the ear weighs it, one stretch after the other.</summary>
    public static List<double> Course(Wave wave, double seconds)
    {
        var ear = new Ear();
        var size = Wave.Samples(seconds);
        var course = new List<double>(wave.Length / size + 1);
        var before = false;
        for (var start = 0; start < wave.Length; start += size)
        {
            var length = Math.Min(size, wave.Length - start);
            var left = wave.Left.AsSpan(start, length);
            var right = wave.Right.AsSpan(start, length);
            // Most instruments rest half of the time.
            var sounds = left.ContainsAnyExcept(0) || right.ContainsAnyExcept(0);
            course.Add(sounds || before ? ear.Power(left, right) / size : 0);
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

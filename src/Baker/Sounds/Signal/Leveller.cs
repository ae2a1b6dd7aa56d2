namespace Baker.Sounds;

/// <summary>Rides the fader: slowly raises quiet stretches of a loop and lowers loud ones, half of the way.</summary>
static class Leveller
{
    const double Window = 4, Hop = 0.5, Most = 5;

    public static void Ride(Wave loop)
    {
        var whole = Loudness.Whole(loop);
        var course = Loudness.Course(loop, Hop);
        var reach = (int)(Window / Hop / 2);
        var gains = course.Select((_, i) =>
        {
            var power = Enumerable.Range(i - reach, 2 * reach + 1).Average(at => course[(at + course.Count) % course.Count]);
            return Decibel.ToGain(Math.Clamp((whole - Loudness.ToLufs(power)) / 2, -Most, Most));
        }).ToArray();

        for (var i = 0; i < loop.Length; i++)
        {
            var at = (double)i * gains.Length / loop.Length;
            var (from, to) = (gains[(int)at], gains[((int)at + 1) % gains.Length]);
            var gain = (float)(from + (to - from) * (at - (int)at));
            loop.Left[i] *= gain;
            loop.Right[i] *= gain;
        }
    }
}

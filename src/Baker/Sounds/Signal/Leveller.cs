namespace Baker.Sounds;

/// <summary>
/// Makes the volume of a piece of music more even: the difference between the volume of a passage and that of the whole piece becomes half as large.
/// </summary>
static class Leveller
{
    /// <summary>Length of the passages whose volume is compared with that of the whole piece, in seconds.</summary>
    const double WindowLength = 4;

    /// <summary>Time from one measurement of the volume to the next, in seconds.</summary>
    const double SegmentLength = 0.5;

    /// <summary>Maximum change of the volume, in dB.</summary>
    const double MaxCorrection = 5;

    public static void Level(Wave loop)
    {
        var whole = Loudness.OfMusic(loop);
        var course = Loudness.PowerOfSegments(loop, SegmentLength);
        var reach = (int)(WindowLength / SegmentLength / 2);
        var gains = course.Select((_, i) =>
        {
            var power = Enumerable.Range(i - reach, 2 * reach + 1).Average(at => course[(at + course.Count) % course.Count]);
            return Decibel.ToGain(Math.Clamp((whole - Loudness.ToLufs(power)) / 2, -MaxCorrection, MaxCorrection));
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

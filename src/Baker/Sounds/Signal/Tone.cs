namespace Baker.Sounds;

/// <summary>
/// A continuous tone that consists of harmonics, which are sine waves with multiples of its frequency. The level of each harmonic can change.
/// </summary>
sealed class Tone(int overtones)
{
    readonly double[] levels = new double[overtones];
    double phase;
    bool started;

    /// <summary>Adds a short segment of the tone to a sound.</summary>
    /// <param name="sound">The part of the sound that receives the segment. Its length must be a multiple of eight samples.</param>
    /// <param name="fromHz">Frequency at the start of the segment.</param>
    /// <param name="toHz">Frequency at the end of the segment.</param>
    /// <param name="next">Levels of the harmonics at the end of the segment. At its start, they are those of the previous segment.</param>
    public void Add(Span<float> sound, double fromHz, double toHz, ReadOnlySpan<double> next)
    {
        if (!started) next.CopyTo(levels);
        started = true;

        // Skip the silent harmonics at the end. High notes have few audible ones.
        var count = overtones;
        while (count > 0 && levels[count - 1] == 0 && next[count - 1] == 0) count--;

        Span<double> change = stackalloc double[count];
        for (var k = 0; k < count; k++) change[k] = (next[k] - levels[k]) / sound.Length;
        Span<double> sines = stackalloc double[sound.Length], cosines = stackalloc double[sound.Length], phases = stackalloc double[sound.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            phase += (fromHz + (toHz - fromHz) * i / sound.Length) / Wave.Rate;
            phase -= Math.Floor(phase);
            (sines[i], cosines[i]) = Math.SinCos(2 * Math.PI * phase);
            phases[i] = i;
        }

        // Calculate as many samples at once as the processor can.
        for (var i = 0; i < sound.Length; i += Vector<double>.Count)
        {
            // Calculate each harmonic from the two before it: sin((k+1)x) = 2 cos(x) sin(kx) - sin((k-1)x).
            var (last, now, twice) = (Vector<double>.Zero, new Vector<double>(sines[i..]), new Vector<double>(cosines[i..]) * 2);
            var (sum, drift) = (Vector<double>.Zero, Vector<double>.Zero);
            for (var k = 0; k < count; k++)
            {
                sum += now * levels[k];
                drift += now * change[k];
                (last, now) = (now, twice * now - last);
            }
            sum += drift * new Vector<double>(phases[i..]);
            for (var j = 0; j < Vector<double>.Count; j++) sound[i + j] += (float)sum[j];
        }
        next.CopyTo(levels);
    }
}

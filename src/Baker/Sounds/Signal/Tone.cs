namespace Baker.Sounds;

/// <summary>A running tone made of overtones whose levels may change all the time.</summary>
sealed class Tone(int overtones)
{
    readonly double[] levels = new double[overtones];
    double turn;
    bool started;

    /// <summary>Fills a short stretch, a multiple of eight samples long; levels glide from those of the stretch before to <paramref name="next"/>.</summary>
    public void Add(Span<float> sound, double fromHz, double toHz, ReadOnlySpan<double> next)
    {
        if (!started) next.CopyTo(levels);
        started = true;

        // High notes have few overtones that are heard at all.
        var count = overtones;
        while (count > 0 && levels[count - 1] == 0 && next[count - 1] == 0) count--;

        Span<double> change = stackalloc double[count];
        for (var k = 0; k < count; k++) change[k] = (next[k] - levels[k]) / sound.Length;
        Span<double> sines = stackalloc double[sound.Length], cosines = stackalloc double[sound.Length], places = stackalloc double[sound.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            turn += (fromHz + (toHz - fromHz) * i / sound.Length) / Wave.Rate;
            turn -= Math.Floor(turn);
            (sines[i], cosines[i]) = Math.SinCos(2 * Math.PI * turn);
            places[i] = i;
        }

        // As many samples side by side as the processor takes.
        for (var i = 0; i < sound.Length; i += Vector<double>.Count)
        {
            // sin((k+1)x) = 2 cos(x) sin(kx) - sin((k-1)x)
            var (last, now, twice) = (Vector<double>.Zero, new Vector<double>(sines[i..]), new Vector<double>(cosines[i..]) * 2);
            var (sum, drift) = (Vector<double>.Zero, Vector<double>.Zero);
            for (var k = 0; k < count; k++)
            {
                sum += now * levels[k];
                drift += now * change[k];
                (last, now) = (now, twice * now - last);
            }
            sum += drift * new Vector<double>(places[i..]);
            for (var j = 0; j < Vector<double>.Count; j++) sound[i + j] += (float)sum[j];
        }
        next.CopyTo(levels);
    }
}

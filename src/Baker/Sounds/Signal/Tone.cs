namespace Baker.Sounds;

/// <summary>A running tone made of overtones whose levels may change all the time.</summary>
sealed class Tone(int overtones)
{
    readonly double[] levels = new double[overtones];
    double turn;
    bool started;

    /// <summary>Fills a short stretch; levels glide from those of the stretch before to <paramref name="next"/>.</summary>
    public void Add(Span<float> sound, double fromHz, double toHz, ReadOnlySpan<double> next)
    {
        if (!started) next.CopyTo(levels);
        started = true;

        // High notes have few overtones that are heard at all.
        var count = overtones;
        while (count > 0 && levels[count - 1] == 0 && next[count - 1] == 0) count--;

        Span<double> change = stackalloc double[count];
        for (var k = 0; k < count; k++) change[k] = (next[k] - levels[k]) / sound.Length;
        for (var i = 0; i < sound.Length; i++)
        {
            turn += (fromHz + (toHz - fromHz) * i / sound.Length) / Wave.Rate;
            turn -= Math.Floor(turn);
            var (sin, cos) = Math.SinCos(2 * Math.PI * turn);
            // sin((k+1)x) = 2 cos(x) sin(kx) - sin((k-1)x)
            double last = 0, now = sin, sum = 0;
            for (var k = 0; k < count; k++)
            {
                sum += levels[k] * now;
                levels[k] += change[k];
                (last, now) = (now, 2 * cos * now - last);
            }
            sound[i] += (float)sum;
        }
        next.CopyTo(levels);
    }
}

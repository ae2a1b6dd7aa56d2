namespace Baker.Sounds;

/// <summary>A fiddle of two strings, or a shawm: a full row of overtones through a small body that sings like a voice.</summary>
sealed class Fiddle : Sung
{
    /// <summary>Loudness of the bow, or of the breath.</summary>
    public required double Bow;

    /// <summary>Where it sings like a voice: frequency, width in octaves and dB.</summary>
    public required (double Hz, double Width, double Level)[] Throat;

    protected override void Timbre(double hz, double force, double fresh, Span<double> levels)
    {
        levels.Clear();
        for (var k = 1; k <= Overtones && k * hz < 14000; k++)
        {
            var decibel = -20 * Math.Log10(k) * (1.25 - 0.35 * force);
            foreach (var (peak, width, level) in Throat)
            {
                var away = Math.Log2(k * hz / peak) / width;
                decibel += level / (1 + away * away);
            }
            var over = k * hz / 5600;
            levels[k - 1] = 0.16 * Decibel.ToGain(decibel) / (1 + over * over);
        }
    }

    protected override void Rub(Span<float> sound, Filter[] filters, double hz, double level, double fresh, Chance chance)
    {
        ref var filter = ref filters[0];
        filter.Tune(3800 - 1800 * fresh, 0.4);
        var loud = Bow * level * (1 + 5 * fresh);
        foreach (ref var sample in sound)
        {
            filter.Step(chance.Even());
            sample += (float)(filter.Band * loud);
        }
    }
}

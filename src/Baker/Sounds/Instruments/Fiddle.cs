namespace Baker.Sounds;

/// <summary>A fiddle of two strings, or a shawm: a full row of overtones through a small body that sings like a voice.</summary>
sealed class Fiddle : Sung
{
    /// <summary>Loudness of the bow, or of the breath.</summary>
    public required double Bow;

    /// <summary>Where the body sings along: frequency, width in octaves and dB.</summary>
    public required (double Hz, double Width, double Level)[] Body;

    protected override void Colour(double hz, double force, Span<double> levels)
    {
        levels.Clear();
        for (var k = 1; k <= Overtones && k * hz < 14000; k++)
        {
            var decibel = -20 * Math.Log10(k) * (1.25 - 0.35 * force);
            foreach (var (peak, width, level) in Body)
            {
                var away = Math.Log2(k * hz / peak) / width;
                decibel += level / (1 + away * away);
            }
            var over = k * hz / 5600;
            levels[k - 1] = 0.16 * Decibel.ToGain(decibel) / (1 + over * over);
        }
    }

    protected override void Rub(Span<float> sound, ref Filter filter, double hz, double level, double fresh, Chance chance)
    {
        filter.Tune(3800, 0.4);
        var loud = Bow * level * (1 + 3 * fresh);
        foreach (ref var sample in sound)
        {
            filter.Step(chance.Even());
            sample += (float)(filter.Band * loud);
        }
    }
}

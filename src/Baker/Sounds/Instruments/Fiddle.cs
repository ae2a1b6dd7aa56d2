namespace Baker.Sounds;

/// <summary>A fiddle or a shawm, which is a kind of oboe. It has many harmonics and resonates like a voice.</summary>
sealed class Fiddle : SustainedInstrument
{
    /// <summary>Volume of the noise from the bow or the breath, as a fraction of the tone's volume.</summary>
    public required double NoiseVolume;

    /// <summary>Frequencies at which the instrument resonates like a human mouth: frequency in Hz, width in octaves, and gain in dB.</summary>
    public required (double Hz, double Width, double Level)[] VoiceResonances;

    protected override void CalculateHarmonics(double hz, double force, double fresh, Span<double> levels)
    {
        levels.Clear();
        for (var k = 1; k <= HarmonicCount && k * hz < 14000; k++)
        {
            var decibel = -20 * Math.Log10(k) * (1.25 - 0.35 * force);
            foreach (var (peak, width, level) in VoiceResonances)
            {
                var away = Math.Log2(k * hz / peak) / width;
                decibel += level / (1 + away * away);
            }
            var over = k * hz / 5600;
            levels[k - 1] = 0.16 * Decibel.ToGain(decibel) / (1 + over * over);
        }
    }

    protected override void AddNoise(Span<float> sound, Filter[] filters, double hz, double level, double fresh, RepeatableRandom random)
    {
        ref var filter = ref filters[0];
        filter.Tune(3800 - 1800 * fresh, 0.4);
        var volume = NoiseVolume * level * (1 + 5 * fresh);
        foreach (ref var sample in sound)
        {
            filter.Step(random.Uniform());
            sample += (float)(filter.Band * volume);
        }
    }
}

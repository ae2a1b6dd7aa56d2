namespace Baker.Sounds;

/// <summary>A bamboo flute. It has few harmonics, more of them in loud notes, and the player's breath is audible.</summary>
sealed class Flute : SustainedInstrument
{
    static readonly double[] harmonicLevels = [0, -8, -12, -19, -23, -28, -32, -35, -38, -41, -44, -47];

    public required double BreathVolume;

    protected override void CalculateHarmonics(double hz, double force, double fresh, Span<double> levels)
    {
        levels.Clear();
        var low = Math.Clamp(Math.Log2(900 / hz), -0.5, 1.3);
        for (var k = 0; k < harmonicLevels.Length && (k + 1) * hz < 14000; k++)
            levels[k] = 0.3 * Decibel.ToGain(harmonicLevels[k] + k * (force - 0.65) * 7 + Math.Min(k, 5) * low * 1.8 - (k == 0 ? low * 1.5 : 0));
        // At the start of a note, the tone an octave above it is louder than the tone of the note itself.
        levels[0] *= 1 - 0.6 * fresh;
        levels[1] *= 1 + 2 * fresh;
        levels[2] *= 1 + fresh;
    }

    protected override void AddNoise(Span<float> sound, Filter[] filters, double hz, double level, double fresh, RepeatableRandom random)
    {
        ref var air = ref filters[0];
        ref var pipe = ref filters[1];
        air.Tune(Math.Clamp(hz * 4, 2500, 5500), 0.4);
        pipe.Tune(hz * 2, 5);
        var volume = BreathVolume * (level * (0.4 + 2.4 * fresh) + 0.02 * fresh);
        foreach (ref var sample in sound)
        {
            var breath = random.Uniform();
            air.Step(breath);
            // The tube of the flute also amplifies the noise of the breath.
            pipe.Step(breath);
            sample += (float)((air.Band + 1.5 * pipe.Band) * volume);
        }
    }
}

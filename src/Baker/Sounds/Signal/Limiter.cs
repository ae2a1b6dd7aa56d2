namespace Baker.Sounds;

/// <summary>Keeps samples below a maximum.</summary>
static class Limiter
{
    /// <summary>Number of samples before and after a peak whose volume is lowered with it.</summary>
    const int PeakMargin = Wave.Rate / 63;

    /// <summary>Compresses samples above half of the maximum. This makes a loud sound fuller instead of quieter.</summary>
    /// <param name="ceiling">Maximum of a sample, from 0 to 1.</param>
    public static void Compress(Wave wave, double ceiling)
    {
        // Lower the volume around the highest peaks first. Compressing these peaks would distort the sound.
        LowerPeaks(wave, ceiling * 1.6);
        var half = ceiling / 2;
        foreach (var side in (float[][])[wave.Left, wave.Right])
        {
            for (var i = 0; i < side.Length; i++)
            {
                var over = Math.Abs(side[i]) / half - 1;
                if (over > 0) side[i] = (float)(Math.Sign(side[i]) * half * (1 + Math.Tanh(over)));
            }
        }
    }

    /// <summary>Lowers the volume before and after peaks above the maximum. The end of the recording continues at its start, as in a loop.</summary>
    static void LowerPeaks(Wave wave, double ceiling)
    {
        var length = wave.Length;
        if (GainsAroundPeaks(wave, ceiling) is not { } least) return;

        double sum = 0;
        for (var i = -PeakMargin; i <= PeakMargin; i++) sum += least[Wrap(i, length)];
        for (var i = 0; i < length; i++)
        {
            var gain = (float)(sum / (2 * PeakMargin + 1));
            wave.Left[i] *= gain;
            wave.Right[i] *= gain;
            sum += least[Wrap(i + PeakMargin + 1, length)] - least[Wrap(i - PeakMargin, length)];
        }
    }

    /// <summary>Returns a gain for each sample, low enough for the highest peak nearby. Null if no peak is above the maximum.</summary>
    static float[]? GainsAroundPeaks(Wave wave, double ceiling)
    {
        float[]? least = null;
        for (var i = 0; i < wave.Length; i++)
        {
            var peak = Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i]));
            if (peak <= ceiling) continue;
            if (least is null) Array.Fill(least = new float[wave.Length], 1);
            var need = (float)(ceiling / peak);
            for (var j = i - PeakMargin; j <= i + PeakMargin; j++)
            {
                var at = Wrap(j, wave.Length);
                if (need < least[at]) least[at] = need;
            }
        }
        return least;
    }

    static int Wrap(int i, int length) => (i % length + length) % length;
}

namespace Baker.Sounds;

/// <summary>Keeps all samples of a sound below a maximum.</summary>
static class Limiter
{
    /// <summary>Number of samples before and after a peak that are made quieter together with the peak.</summary>
    const int PeakMargin = Wave.Rate / 63;

    /// <summary>Makes samples above half of the maximum smaller, so that none is above the maximum. A loud sound then sounds fuller, not quieter.</summary>
    /// <param name="ceiling">Highest allowed value of a sample. Samples are between -1 and 1.</param>
    public static void Compress(Wave wave, double ceiling)
    {
        // Lower the volume around the highest peaks first. Compressing these peaks would distort the sound.
        LowerPeaks(wave, ceiling * 1.6);
        var threshold = ceiling / 2;
        foreach (var side in (float[][])[wave.Left, wave.Right])
        {
            for (var i = 0; i < side.Length; i++)
            {
                var excess = Math.Abs(side[i]) / threshold - 1;
                if (excess > 0) side[i] = (float)(Math.Sign(side[i]) * threshold * (1 + Math.Tanh(excess)));
            }
        }
    }

    /// <summary>
    /// Makes peaks above the maximum quieter, together with the sound before and after them. The recording is treated as a loop: after its end comes its start.
    /// </summary>
    static void LowerPeaks(Wave wave, double ceiling)
    {
        var length = wave.Length;
        if (GainsAroundPeaks(wave, ceiling) is not { } gains) return;

        double sum = 0;
        for (var i = -PeakMargin; i <= PeakMargin; i++) sum += gains[Wrap(i, length)];
        for (var i = 0; i < length; i++)
        {
            var gain = (float)(sum / (2 * PeakMargin + 1));
            wave.Left[i] *= gain;
            wave.Right[i] *= gain;
            sum += gains[Wrap(i + PeakMargin + 1, length)] - gains[Wrap(i - PeakMargin, length)];
        }
    }

    /// <summary>
    /// Returns a factor for the volume of each sample, which is low enough for the highest peak nearby. Null if no peak is above the maximum.
    /// </summary>
    static float[]? GainsAroundPeaks(Wave wave, double ceiling)
    {
        float[]? gains = null;
        for (var i = 0; i < wave.Length; i++)
        {
            var peak = Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i]));
            if (peak <= ceiling) continue;
            if (gains is null) Array.Fill(gains = new float[wave.Length], 1);
            var need = (float)(ceiling / peak);
            for (var j = i - PeakMargin; j <= i + PeakMargin; j++)
            {
                var at = Wrap(j, wave.Length);
                if (need < gains[at]) gains[at] = need;
            }
        }
        return gains;
    }

    static int Wrap(int i, int length) => (i % length + length) % length;
}

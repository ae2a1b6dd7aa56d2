namespace Baker.Sounds;

/// <summary>Keeps peaks under a ceiling.</summary>
static class Limiter
{
    const int Reach = Wave.Rate / 63;

    /// <summary>Rounds what is higher than half the ceiling, as tape does: a blow keeps its first moment and grows denser.</summary>
    public static void Press(Wave wave, double ceiling)
    {
        // What is higher still would grate.
        Hold(wave, ceiling * 1.6);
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

    /// <summary>Lowers the sound around a peak, looking ahead and round the end so that a loop stays one.</summary>
    static void Hold(Wave wave, double ceiling)
    {
        var length = wave.Length;
        if (LeastAround(wave, ceiling) is not { } least) return;

        double sum = 0;
        for (var i = -Reach; i <= Reach; i++) sum += least[Wrap(i, length)];
        for (var i = 0; i < length; i++)
        {
            var gain = (float)(sum / (2 * Reach + 1));
            wave.Left[i] *= gain;
            wave.Right[i] *= gain;
            sum += least[Wrap(i + Reach + 1, length)] - least[Wrap(i - Reach, length)];
        }
    }

    /// <summary>How far the sound has to be lowered for the highest peak nearby. Null where nothing is too high.</summary>
    static float[]? LeastAround(Wave wave, double ceiling)
    {
        float[]? least = null;
        for (var i = 0; i < wave.Length; i++)
        {
            var peak = Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i]));
            if (peak <= ceiling) continue;
            if (least is null) Array.Fill(least = new float[wave.Length], 1);
            var need = (float)(ceiling / peak);
            for (var j = i - Reach; j <= i + Reach; j++)
            {
                var at = Wrap(j, wave.Length);
                if (need < least[at]) least[at] = need;
            }
        }
        return least;
    }

    static int Wrap(int i, int length) => (i % length + length) % length;
}

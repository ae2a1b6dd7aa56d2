namespace Baker.Sounds;

/// <summary>Bends peaks under a ceiling, looking ahead and round the end so that a loop stays one.</summary>
static class Limiter
{
    const int Reach = Wave.Rate / 63;

    public static void Hold(Wave wave, double ceiling)
    {
        var length = wave.Length;
        var need = new float[length];
        var quiet = true;
        for (var i = 0; i < length; i++)
        {
            var peak = Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i]));
            need[i] = peak > ceiling ? (float)(ceiling / peak) : 1;
            quiet &= need[i] == 1;
        }
        if (quiet) return;

        var least = LeastAround(need);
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

    static float[] LeastAround(float[] need)
    {
        var least = new float[need.Length];
        Array.Fill(least, 1);
        for (var i = 0; i < need.Length; i++)
        {
            if (need[i] == 1) continue;
            for (var j = i - Reach; j <= i + Reach; j++)
            {
                var at = Wrap(j, need.Length);
                if (need[i] < least[at]) least[at] = need[i];
            }
        }
        return least;
    }

    static int Wrap(int i, int length) => (i % length + length) % length;
}

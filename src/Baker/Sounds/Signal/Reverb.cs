namespace Baker.Sounds;

/// <summary>A space: first what the walls throw back, then sixteen echoes that feed each other, the treble dying first.</summary>
sealed class Reverb(double ringing, double metres, double wait)
{
    public static Reverb Room => new(0.55, 5, 0.004);
    public static Reverb Hall => new(2.4, 13, 0.014);

    const int Lines = 16;

    /// <summary>The way by each wall, as a part of the space, how much returns, and from which side.</summary>
    static readonly (double Way, double Gain, double Pan)[] walls = [(0.31, 0.42, -0.8), (0.43, 0.38, 0.9), (0.67, 0.32, 0.3), (0.79, 0.28, -0.5), (1.13, 0.23, 0.7), (1.39, 0.2, -0.9), (1.73, 0.16, -0.2), (2.09, 0.13, 0.6)];

    /// <summary>Makes the answer to a held sound, with what the walls throw back, as loud as the sound.</summary>
    const float Gain = 0.3f;

    /// <summary>Puts in place of a sound what the space gives back of it.</summary>
    public void Answer(Wave sound)
    {
        const int ring = 16384;
        var echoes = new float[ring * Lines];
        var (delay, gain, pole, muffled) = (new int[Lines], new float[Lines], new float[Lines], new float[Lines]);
        for (var i = 0; i < Lines; i++)
        {
            var seconds = metres / 343 * Math.Pow(5, (i + 0.37 * Math.Sin(i * 2.1)) / Lines);
            var damping = new Damping(seconds, 400, ringing, 5000, ringing * 0.35);
            (delay[i], gain[i], pole[i]) = (Wave.Samples(seconds) | 1, (float)damping.Gain, (float)damping.Pole);
        }

        Biquad.LowCut(sound, 160);
        Biquad.HighCut(sound, 6500);
        var early = new Wave(sound.Length);
        foreach (var (way, part, pan) in walls) early.Add(pan < 0 ? sound.Left : sound.Right, metres / 343 * way, part, pan);
        Spread(sound.Left, 1);
        Spread(sound.Right, 1.07);
        var waiting = new (float Left, float Right)[Wave.Samples(wait)];
        for (var t = 0; t < sound.Length; t++)
        {
            var (inLeft, inRight) = waiting[t % waiting.Length];
            waiting[t % waiting.Length] = (sound.Left[t], sound.Right[t]);

            float sum = 0, outLeft = 0, outRight = 0;
            for (var i = 0; i < Lines; i += 2)
            {
                var even = echoes[(t - delay[i] & ring - 1) * Lines + i] * gain[i];
                var odd = echoes[(t - delay[i + 1] & ring - 1) * Lines + i + 1] * gain[i + 1];
                muffled[i] = even += pole[i] * (muffled[i] - even);
                muffled[i + 1] = odd += pole[i + 1] * (muffled[i + 1] - odd);
                sum += even + odd;
                outLeft += (i & 2) == 0 ? even : -even;
                outRight += (i & 4) == 0 ? odd : -odd;
            }
            sound.Left[t] = early.Left[t] + outLeft * Gain;
            sound.Right[t] = early.Right[t] + outRight * Gain;

            // Every echo feeds all the others, half of them upside down.
            sum *= 2f / Lines;
            var next = echoes.AsSpan((t & ring - 1) * Lines, Lines);
            for (var i = 0; i < Lines / 2; i += 2)
            {
                next[i] = muffled[i] - sum + inLeft;
                next[i + 1] = muffled[i + 1] - sum + inRight;
                next[i + 8] = muffled[i + 8] - sum - inLeft;
                next[i + 9] = muffled[i + 9] - sum - inRight;
            }
        }
    }

    /// <summary>Smears a click into many small ones, so that the first echoes are not heard one by one.</summary>
    void Spread(float[] sound, double stretch)
    {
        foreach (var part in (double[])[0.21, 0.33, 0.47, 0.71])
        {
            var line = new float[Wave.Samples(metres / 343 * part * stretch) | 1];
            for (int t = 0, place = 0; t < sound.Length; t++)
            {
                var late = line[place];
                var now = sound[t] + 0.62f * late;
                line[place] = now;
                sound[t] = late - 0.62f * now;
                if (++place == line.Length) place = 0;
            }
        }
    }
}

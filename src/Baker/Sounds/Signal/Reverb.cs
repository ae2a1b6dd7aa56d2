using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>A space: first what the walls throw back, then sixteen echoes that feed each other, the treble dying first.</summary>
sealed class Reverb(double ringing, double metres, double wait)
{
    public static Reverb Room => new(0.55, 5, 0.004);
    public static Reverb Hall => new(2.4, 13, 0.014);

    const int Lines = 16;

    /// <summary>The way by each wall, as a part of the space, how much returns, and from which side.</summary>
    static readonly (double Way, double Gain, double Pan)[] walls = [(0.31, 0.42, -0.8), (0.43, 0.38, 0.9), (0.67, 0.32, 0.3),
        (0.79, 0.28, -0.5), (1.13, 0.23, 0.7), (1.39, 0.2, -0.9), (1.73, 0.16, -0.2), (2.09, 0.13, 0.6)];

    /// <summary>Makes the answer to a held sound, with what the walls throw back, as loud as the sound.</summary>
    const float Gain = 0.3f;

    /// <summary>Puts in place of a sound what the space gives back of it.</summary>
    public void Answer(Wave sound)
    {
        const int ring = 16384;
        var echoes = new float[ring * Lines];
        var (delay, gain, pole) = (new int[Lines], new float[Lines], new float[Lines]);
        for (var i = 0; i < Lines; i++)
        {
            var seconds = metres / 343 * Math.Pow(5, (i + 0.37 * Math.Sin(i * 2.1)) / Lines);
            var damping = new Damping(seconds, 400, ringing, 5000, ringing * 0.35);
            (delay[i], gain[i], pole[i]) = (Wave.Samples(seconds) | 1, (float)damping.Gain, (float)damping.Pole);
        }

        Biquad.LowCut(sound, 100);
        Biquad.HighCut(sound, 6500);
        // Rough walls throw back a little cloud instead of a copy.
        Spread(sound.Left, 0.2);
        Spread(sound.Right, 0.23);
        var early = new Wave(sound.Length);
        foreach (var (way, part, pan) in walls) early.Add(pan < 0 ? sound.Left : sound.Right, metres / 343 * way, part, pan);
        Spread(sound.Left, 1);
        Spread(sound.Right, 1.07);
        var waiting = new (float Left, float Right)[Wave.Samples(wait)];
        // Eight lines side by side, the first half and the second.
        var (firstGain, secondGain) = (Vector256.Create(gain), Vector256.Create(gain, 8));
        var (firstPole, secondPole) = (Vector256.Create(pole), Vector256.Create(pole, 8));
        var (first, second) = (Vector256<float>.Zero, Vector256<float>.Zero);
        var toLeft = Vector256.Create(Gain, 0, -Gain, 0, Gain, 0, -Gain, 0);
        var toRight = Vector256.Create(0, Gain, 0, Gain, 0, -Gain, 0, -Gain);
        Span<float> back = stackalloc float[Lines];
        for (var t = 0; t < sound.Length; t++)
        {
            var (inLeft, inRight) = waiting[t % waiting.Length];
            waiting[t % waiting.Length] = (sound.Left[t], sound.Right[t]);

            for (var i = 0; i < Lines; i++) back[i] = echoes[(t - delay[i] & ring - 1) * Lines + i];
            var (firstBack, secondBack) = (Vector256.Create<float>(back) * firstGain, Vector256.Create<float>(back[8..]) * secondGain);
            first = firstBack + firstPole * (first - firstBack);
            second = secondBack + secondPole * (second - secondBack);
            sound.Left[t] = early.Left[t] + Vector256.Dot(first + second, toLeft);
            sound.Right[t] = early.Right[t] + Vector256.Dot(first + second, toRight);

            // Every echo feeds all the others, half of them upside down.
            var sum = Vector256.Create(Vector256.Sum(first + second) * 2 / Lines);
            var fresh = Vector256.Create(inLeft, inRight, inLeft, inRight, inLeft, inRight, inLeft, inRight);
            var next = echoes.AsSpan((t & ring - 1) * Lines, Lines);
            (first - sum + fresh).CopyTo(next);
            (second - sum - fresh).CopyTo(next[8..]);
        }
    }

    /// <summary>Smears a click into many small ones, so that the first echoes are not heard one by one.</summary>
    void Spread(float[] sound, double width)
    {
        const float strength = 0.62f;
        foreach (var part in (double[])[0.21, 0.33, 0.47, 0.71])
        {
            // Nothing returns before the line is full, so that each length of it can be done at once.
            var line = new float[Wave.Samples(metres / 343 * part * width) | 1];
            for (var start = 0; start < sound.Length; start += line.Length)
            {
                var stretch = sound.AsSpan(start, Math.Min(line.Length, sound.Length - start));
                var i = 0;
                for (; i <= stretch.Length - Vector<float>.Count; i += Vector<float>.Count)
                {
                    var late = new Vector<float>(line, i);
                    var now = new Vector<float>(stretch[i..]) + strength * late;
                    now.CopyTo(line, i);
                    (late - strength * now).CopyTo(stretch[i..]);
                }
                for (; i < stretch.Length; i++)
                {
                    var late = line[i];
                    line[i] = stretch[i] + strength * late;
                    stretch[i] = late - strength * line[i];
                }
            }
        }
    }
}

using System.Runtime.Intrinsics;

namespace Baker.Sounds;

/// <summary>The reverb of a room: first single reflections from the walls, then sixteen echoes that repeat and mix. High frequencies decay first.</summary>
/// <param name="decayTime">Time in which the echoes become 60 dB quieter, in seconds.</param>
/// <param name="size">Size of the room, in meters.</param>
/// <param name="preDelay">Time before the first of the sixteen echoes, in seconds.</param>
sealed class Reverb(double decayTime, double size, double preDelay)
{
    public static Reverb Room => new(0.55, 5, 0.004);
    public static Reverb Hall => new(2.4, 13, 0.014);

    const int EchoCount = 16;

    /// <summary>
    /// Reflections from the walls. For each: length of the path from the sound over the wall to the listener, as a multiple of the room's size; volume, as a
    /// factor; and direction from -1 (left) to 1 (right).
    /// </summary>
    static readonly (double Way, double Gain, double Pan)[] reflections = [(0.31, 0.42, -0.8), (0.43, 0.38, 0.9), (0.67, 0.32, 0.3),
        (0.79, 0.28, -0.5), (1.13, 0.23, 0.7), (1.39, 0.2, -0.9), (1.73, 0.16, -0.2), (2.09, 0.13, 0.6)];

    /// <summary>Factor for the volume of the echoes. With this value, the reverb of a continuous sound is as loud as the sound.</summary>
    const float EchoVolume = 0.3f;

    /// <summary>Replaces a sound by its reverb.</summary>
    public void Apply(Wave sound)
    {
        const int ring = 16384;
        var echoes = new float[ring * EchoCount];
        var (delay, gain, pole) = (new int[EchoCount], new float[EchoCount], new float[EchoCount]);
        for (var i = 0; i < EchoCount; i++)
        {
            var seconds = size / 343 * Math.Pow(5, (i + 0.37 * Math.Sin(i * 2.1)) / EchoCount);
            var damping = new Damping(seconds, 400, decayTime, 5000, decayTime * 0.35);
            (delay[i], gain[i], pole[i]) = (Wave.Samples(seconds) | 1, (float)damping.Gain, (float)damping.Pole);
        }

        Biquad.LowCut(sound, 100);
        Biquad.HighCut(sound, 6500);
        // A rough wall blurs the sound that it reflects.
        Blur(sound.Left, 0.2);
        Blur(sound.Right, 0.23);
        var early = new Wave(sound.Length);
        foreach (var (distance, part, pan) in reflections) early.Add(pan < 0 ? sound.Left : sound.Right, size / 343 * distance, part, pan);
        Blur(sound.Left, 1);
        Blur(sound.Right, 1.07);
        var waiting = new (float Left, float Right)[Wave.Samples(preDelay)];
        // Each vector contains eight of the sixteen echoes.
        var (firstGain, secondGain) = (Vector256.Create(gain), Vector256.Create(gain, 8));
        var (firstPole, secondPole) = (Vector256.Create(pole), Vector256.Create(pole, 8));
        var (first, second) = (Vector256<float>.Zero, Vector256<float>.Zero);
        var toLeft = Vector256.Create(EchoVolume, 0, -EchoVolume, 0, EchoVolume, 0, -EchoVolume, 0);
        var toRight = Vector256.Create(0, EchoVolume, 0, EchoVolume, 0, -EchoVolume, 0, -EchoVolume);
        Span<float> back = stackalloc float[EchoCount];
        for (var t = 0; t < sound.Length; t++)
        {
            var (inLeft, inRight) = waiting[t % waiting.Length];
            waiting[t % waiting.Length] = (sound.Left[t], sound.Right[t]);

            for (var i = 0; i < EchoCount; i++) back[i] = echoes[(t - delay[i] & ring - 1) * EchoCount + i];
            var (firstBack, secondBack) = (Vector256.Create<float>(back) * firstGain, Vector256.Create<float>(back[8..]) * secondGain);
            first = firstBack + firstPole * (first - firstBack);
            second = secondBack + secondPole * (second - secondBack);
            sound.Left[t] = early.Left[t] + Vector256.Dot(first + second, toLeft);
            sound.Right[t] = early.Right[t] + Vector256.Dot(first + second, toRight);

            // Each echo is added to all the others. Half of the echoes receive the new sound inverted.
            var sum = Vector256.Create(Vector256.Sum(first + second) * 2 / EchoCount);
            var newSound = Vector256.Create(inLeft, inRight, inLeft, inRight, inLeft, inRight, inLeft, inRight);
            var next = echoes.AsSpan((t & ring - 1) * EchoCount, EchoCount);
            (first - sum + newSound).CopyTo(next);
            (second - sum - newSound).CopyTo(next[8..]);
        }
    }

    /// <summary>Smears a sound over a short time with many quick echoes, so that no single reflection is audible.</summary>
    /// <param name="width">Length of the echoes, as a factor for the usual length.</param>
    void Blur(float[] sound, double width)
    {
        const float strength = 0.62f;
        foreach (var part in (double[])[0.21, 0.33, 0.47, 0.71])
        {
            // Each sample depends only on samples that are older than the delay. So all samples within one delay can be calculated in parallel.
            var line = new float[Wave.Samples(size / 343 * part * width) | 1];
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

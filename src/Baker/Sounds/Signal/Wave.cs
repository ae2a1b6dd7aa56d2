namespace Baker.Sounds;

/// <summary>A sound with two channels. Samples are between -1 and 1.</summary>
sealed class Wave(int length)
{
    public const int Rate = AudioFile.Rate;

    public readonly float[] Left = new float[length];
    public readonly float[] Right = new float[length];

    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;

    /// <summary>Converts the sound to the client's audio format.</summary>
    /// <param name="stereo">False to mix both channels to one.</param>
    /// <param name="variations">Number of variations that the sound contains.</param>
    /// <param name="lowersMusic">True if the sound lowers the volume of music.</param>
    public byte[] Pack(bool stereo, bool loops, int variations = 1, bool lowersMusic = false)
        => AudioFile.Write(ToSamples(stereo), stereo ? 2 : 1, loops, variations, lowersMusic);

    public short[] ToSamples(bool stereo)
    {
        var samples = new short[Length * (stereo ? 2 : 1)];
        for (var i = 0; i < Length; i++)
        {
            if (stereo) (samples[i * 2], samples[i * 2 + 1]) = (Round(Left[i]), Round(Right[i]));
            else samples[i] = Round((Left[i] + Right[i]) / 2);
        }
        return samples;

        static short Round(float sample) => (short)Math.Clamp(MathF.Round(sample * short.MaxValue), short.MinValue, short.MaxValue);
    }

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Adds another sound to this one. Parts of the added sound that are before the start or after the end of this one are dropped.</summary>
    /// <param name="start">Start of the added sound, in seconds.</param>
    /// <param name="gain">Factor for the volume of the added sound.</param>
    /// <param name="pan">Position between left (-1) and right (1).</param>
    public void Add(ReadOnlySpan<float> sound, double start, double gain, double pan)
    {
        // A sound from one side also reaches the ear on the other side, but quieter and 0.25 ms later.
        const double late = 0.00025;
        pan = Math.Clamp(pan, -1, 1);
        var angle = (pan + 1) * Math.PI / 4;
        Add(sound, Left, Samples(start + late * Math.Max(0, pan)), gain * Math.Cos(angle) * Math.Sqrt(2));
        Add(sound, Right, Samples(start - late * Math.Min(0, pan)), gain * Math.Sin(angle) * Math.Sqrt(2));
    }

    static void Add(ReadOnlySpan<float> sound, float[] into, int at, double gain)
    {
        var (from, to) = (Math.Max(0, -at), Math.Min(sound.Length, into.Length - at));
        if (from < to) Mix(sound[from..to], into.AsSpan(at + from), (float)gain);
    }

    public void Add(Wave other, double gain)
    {
        var length = Math.Min(Length, other.Length);
        Mix(other.Left.AsSpan(0, length), Left, (float)gain);
        Mix(other.Right.AsSpan(0, length), Right, (float)gain);
    }

    /// <summary>Adds samples with vector instructions. Baking spends more time here than anywhere else.</summary>
    static void Mix(ReadOnlySpan<float> sound, Span<float> into, float gain)
    {
        var i = 0;
        for (; i <= sound.Length - Vector<float>.Count; i += Vector<float>.Count)
            (new Vector<float>(into[i..]) + new Vector<float>(sound[i..]) * gain).CopyTo(into[i..]);
        for (; i < sound.Length; i++) into[i] += sound[i] * gain;
    }

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
    }

    public void Scale(double gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    /// <summary>
    /// Returns a part of the sound as a loop. Sound after the end of this part, such as reverb, is added to its start, so that the loop repeats without a gap.
    /// </summary>
    /// <param name="length">Length of the loop, in samples.</param>
    /// <param name="start">First sample of the loop. Earlier samples are added to the end of the loop.</param>
    public Wave Loop(int length, int start)
    {
        var loop = new Wave(length);
        for (var i = 0; i < Length; i++)
        {
            var at = (i - start + length) % length;
            loop.Left[at] += Left[i];
            loop.Right[at] += Right[i];
        }
        return loop;
    }

    /// <summary>
    /// Joins several variations of a sound into one recording, one after the other. All get the same length, a multiple of <paramref name="block"/> samples. A
    /// single variation doesn't change.
    /// </summary>
    public static Wave Join(Wave[] variations, int block)
    {
        if (variations is [var single]) return single;
        var length = (variations.Max(take => take.Length) + block - 1) / block * block;
        var joined = new Wave(length * variations.Length);
        for (var i = 0; i < variations.Length; i++)
        {
            variations[i].Left.CopyTo(joined.Left, i * length);
            variations[i].Right.CopyTo(joined.Right, i * length);
        }
        return joined;
    }

    /// <summary>Fades out the last seconds of this sound, and returns the sound.</summary>
    public Wave FadeOut(double seconds)
    {
        var length = Samples(seconds);
        for (var i = 0; i < length; i++)
        {
            Left[^(i + 1)] *= (float)i / length;
            Right[^(i + 1)] *= (float)i / length;
        }
        return this;
    }

    public Wave Cut(int from, int to)
    {
        var cut = new Wave(to - from);
        Left.AsSpan(from, cut.Length).CopyTo(cut.Left);
        Right.AsSpan(from, cut.Length).CopyTo(cut.Right);
        return cut;
    }
}

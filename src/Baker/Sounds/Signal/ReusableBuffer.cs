namespace Baker.Sounds;

/// <summary>Memory for one temporary sound. Each call of <see cref="GetSilence"/> returns silence and overwrites the sound before it.</summary>
sealed class ReusableBuffer
{
    float[] samples = [];

    public Span<float> GetSilence(int length)
    {
        if (samples.Length < length) samples = new float[length * 3 / 2];
        var silence = samples.AsSpan(0, length);
        silence.Clear();
        return silence;
    }
}

namespace Baker.Sounds;

/// <summary>One piece of silence after the other in the same memory; each ends the one before.</summary>
sealed class Scratch
{
    float[] samples = [];

    public Span<float> Take(int length)
    {
        if (samples.Length < length) samples = new float[length * 3 / 2];
        var silence = samples.AsSpan(0, length);
        silence.Clear();
        return silence;
    }
}

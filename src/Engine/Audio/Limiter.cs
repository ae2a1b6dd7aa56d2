namespace Engine;

/// <summary>Lowers the volume for a moment when many sounds together exceed a maximum level. Cutting off the samples instead would crackle.</summary>
/// <param name="maxLevel">Highest allowed value of a sample. Samples are between -1 and 1.</param>
sealed class Limiter(float maxLevel)
{
    /// <summary>Time until the volume is normal again, in seconds.</summary>
    const float RecoverySeconds = 0.12f;

    float gain = 1;

    /// <summary>Changes the samples in the buffer, left and right interleaved. Each call continues where the last one ended.</summary>
    public void Apply(Span<float> buffer)
    {
        const float recovered = 1 / (RecoverySeconds * AudioFile.Rate);
        for (var i = 0; i < buffer.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(buffer[i]), MathF.Abs(buffer[i + 1]));
            if (peak * gain > maxLevel) gain = maxLevel / peak;
            buffer[i] *= gain;
            buffer[i + 1] *= gain;
            gain += (1 - gain) * recovered;
        }
    }

    public void Reset() => gain = 1;
}

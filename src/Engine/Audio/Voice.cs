namespace Engine;

/// <summary>A clip that is playing.</summary>
sealed class Voice
{
    const float Unset = -1;

    // Largest random change of pitch and of volume, as fractions.
    const float PitchVariation = 0.035f, VolumeVariation = 0.12f;

    readonly AudioSource source;
    readonly AudioClip clip;
    readonly AudioReader reader;
    readonly float ownVolume, speed = 1;
    float volume;
    float level = Unset;

    public Voice(AudioSource source, AudioClip clip, float loudness = 1)
    {
        (this.source, this.clip, reader) = (source, clip, new AudioReader(clip, clip.SelectVariation()));
        ownVolume = loudness;
        if (clip.VariationCount > 1) (speed, ownVolume) = (1 + PitchVariation * RandomDeviation(), loudness * (1 + VolumeVariation * RandomDeviation()));
        volume = ownVolume;
    }

    public AudioSource Source => source;

    /// <summary>True for a sound that plays once, and into which an equal sound can be merged.</summary>
    public bool IsOnce { get; init; }

    /// <summary>Direction of the sound, from -1 (left) to 1 (right).</summary>
    public float Pan { get; init; }

    public bool Loops { get; set; }

    /// <summary>Position in samples; negative during the delay before the start.</summary>
    public double Position { get; set; }

    public bool IsPaused { get; set; }

    public bool IsStopped { get; set; }

    public bool IsOver => IsStopped || Position >= clip.SampleCount;

    /// <summary>True during the first half of a clip that lowers the music. In its second half, the music returns.</summary>
    public bool IsAnnouncement => clip.LowersMusic && IsAudible && Position < clip.SampleCount / 2;

    /// <summary>True while this is a voice that lowers the music.</summary>
    public bool IsDuckingSpeech => source is { Group: AudioGroup.Voices, VoicesLowerMusic: true } && IsAudible;

    bool IsAudible => !IsPaused && !IsOver && Position >= 0;

    /// <summary>Returns whether both sounds would be identical if they started together.</summary>
    public bool IsEqualTo(Voice other) => IsOnce && other.clip == clip && other.source == source && !IsPaused && !IsStopped;

    /// <summary>Merges an equal sound into this one, which becomes louder.</summary>
    /// <param name="maxFactor">Maximum volume, as a multiple of the volume of the louder sound.</param>
    public void Merge(Voice other, float maxFactor)
        => volume = MathF.Min(MathF.Sqrt(volume * volume + other.ownVolume * other.ownVolume), MathF.Max(ownVolume, other.ownVolume) * maxFactor);

    public void Advance(int count)
    {
        if (IsPaused) return;
        Position += count * (double)speed;
        if (Loops && Position > 0) Position %= clip.SampleCount;
    }

    /// <summary>Adds the next samples to a buffer, left and right interleaved. The volume changes gradually, because a jump would crackle.</summary>
    /// <param name="volumeFactor">Factor for the volume.</param>
    public void AddTo(Span<float> buffer, float volumeFactor = 1)
    {
        var goal = IsPaused || IsStopped ? 0 : volume * source.Volume * volumeFactor * Audio.VolumeOf(source.Group) / short.MaxValue;
        if (level == Unset) level = Position > 0 ? 0 : goal;
        var change = (goal - level) / (buffer.Length / 2);
        var (left, right) = GetChannelVolumes();
        var (position, block, channelCount) = (Position, -1, clip.ChannelCount);
        var samples = ReadOnlySpan<short>.Empty;
        for (var i = 0; i < buffer.Length && (goal > 0 || level > 0); i += 2, position += speed, level += change)
        {
            if (position < 0) continue;
            if (position >= clip.SampleCount)
            {
                if (!Loops) break;
                position -= clip.SampleCount;
            }
            var (wantedBlock, index) = Math.DivRem((int)position, AudioFile.BlockLength);
            if (wantedBlock != block) samples = reader.Read(block = wantedBlock);
            index *= channelCount;
            var next = Math.Min(index + channelCount, samples.Length - channelCount);
            var fraction = (float)(position - (int)position);
            buffer[i] += float.Lerp(samples[index], samples[next], fraction) * level * left;
            buffer[i + 1] += float.Lerp(samples[index + channelCount - 1], samples[next + channelCount - 1], fraction) * level * right;
        }
        level = goal;
    }

    /// <summary>Returns the volume of both channels. The total loudness does not depend on the direction.</summary>
    (float Left, float Right) GetChannelVolumes()
    {
        if (Pan == 0) return (1, 1);
        var (right, left) = MathF.SinCos((Pan + 1) * MathF.PI / 4);
        return (left * MathF.Sqrt(2), right * MathF.Sqrt(2));
    }

    static float RandomDeviation() => Random.Shared.NextSingle() * 2 - 1;
}

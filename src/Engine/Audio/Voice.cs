namespace Engine;

/// <summary>One clip that sounds.</summary>
sealed class Voice(AudioSource source, AudioClip clip, float loudness = 1)
{
    const float Unset = -1;

    readonly AudioReader reader = new(clip);
    float volume = loudness;
    float level = Unset;

    public AudioSource Source => source;

    AudioClip Clip => clip;

    /// <summary>By itself, before others joined it.</summary>
    float Single { get; } = loudness;

    /// <summary>Whether others may join it, which nobody pauses or winds by itself.</summary>
    public bool IsOnce { get; init; }

    public bool Loops { get; set; }

    /// <summary>In samples; below zero it still waits.</summary>
    public int Position { get; set; }

    public bool IsPaused { get; set; }

    public bool IsStopped { get; set; }

    public bool IsOver => IsStopped || Position >= clip.SampleCount;

    /// <summary>Whether they would sound the same if they began together.</summary>
    public bool IsEqualTo(Voice other) => IsOnce && other.Clip == clip && other.Source == source && !IsPaused && !IsStopped;

    /// <summary>Sounds as loud as both, as noise adds up, and at most so many times as loud as one.</summary>
    public void Join(Voice other, float most)
        => volume = MathF.Min(MathF.Sqrt(volume * volume + other.Single * other.Single), MathF.Max(Single, other.Single) * most);

    public void Move(int count)
    {
        if (IsPaused) return;
        Position += count;
        if (Loops && Position > 0) Position %= clip.SampleCount;
    }

    /// <summary>Adds its next samples, left and right in turn. The volume glides to where it should be: a leap would crackle.</summary>
    public void AddTo(Span<float> sound)
    {
        var goal = IsPaused || IsStopped ? 0 : volume * source.Volume * Audio.VolumeOf(source.Group) / short.MaxValue;
        if (level == Unset) level = Position > 0 ? 0 : goal;
        var change = (goal - level) / (sound.Length / 2);
        var (at, block) = (Position, -1);
        var unpacked = ReadOnlySpan<short>.Empty;
        for (var i = 0; i < sound.Length && (goal > 0 || level > 0); i += 2, at++, level += change)
        {
            if (at < 0) continue;
            if (at >= clip.SampleCount)
            {
                if (!Loops) break;
                at = 0;
            }
            var (wanted, place) = Math.DivRem(at, AudioFile.BlockLength);
            if (wanted != block) unpacked = reader.Read(block = wanted);
            place *= clip.ChannelCount;
            sound[i] += unpacked[place] * level;
            sound[i + 1] += unpacked[place + clip.ChannelCount - 1] * level;
        }
        level = goal;
    }
}

namespace Engine;

/// <summary>One clip that sounds.</summary>
sealed class Voice
{
    const float Unset = -1;

    // By how much the takes of a sound differ in pitch and in loudness, each way.
    const float Detuned = 0.035f, Uneven = 0.12f;

    readonly AudioSource source;
    readonly AudioClip clip;
    readonly AudioReader reader;
    readonly float single, speed = 1;
    float volume;
    float level = Unset;

    public Voice(AudioSource source, AudioClip clip, float loudness = 1)
    {
        (this.source, this.clip, reader) = (source, clip, new AudioReader(clip, clip.ChooseTake()));
        single = loudness;
        if (clip.TakeCount > 1) (speed, single) = (1 + Detuned * Stray(), loudness * (1 + Uneven * Stray()));
        volume = single;
    }

    public AudioSource Source => source;

    /// <summary>Whether others may join it, which nobody pauses or winds by itself.</summary>
    public bool IsOnce { get; init; }

    /// <summary>From -1, left, to 1, right.</summary>
    public float Pan { get; init; }

    public bool Loops { get; set; }

    /// <summary>In samples; below zero it still waits.</summary>
    public double Position { get; set; }

    public bool IsPaused { get; set; }

    public bool IsStopped { get; set; }

    public bool IsOver => IsStopped || Position >= clip.SampleCount;

    public bool IsMusic => source.Group == AudioGroup.Music;

    /// <summary>Whether it is announced. In its second half it only rings out, and music comes back below it.</summary>
    public bool Leads => clip.Leads && IsHeard && Position < clip.SampleCount / 2;

    public bool Speaks => source.Group == AudioGroup.Voices && IsHeard;

    bool IsHeard => !IsPaused && !IsOver && Position >= 0;

    /// <summary>Whether they would sound the same if they began together.</summary>
    public bool IsEqualTo(Voice other) => IsOnce && other.clip == clip && other.source == source && !IsPaused && !IsStopped;

    /// <summary>Sounds as loud as both, as noise adds up, and at most so many times as loud as one.</summary>
    public void Join(Voice other, float most)
        => volume = MathF.Min(MathF.Sqrt(volume * volume + other.single * other.single), MathF.Max(single, other.single) * most);

    public void Move(int count)
    {
        if (IsPaused) return;
        Position += count * (double)speed;
        if (Loops && Position > 0) Position %= clip.SampleCount;
    }

    /// <summary>Adds its next samples, left and right in turn. The volume glides to where it should be: a leap would crackle.</summary>
    /// <param name="share">How much of it is heard beside others.</param>
    public void AddTo(Span<float> sound, float share = 1)
    {
        var goal = IsPaused || IsStopped ? 0 : volume * source.Volume * share * Audio.VolumeOf(source.Group) / short.MaxValue;
        if (level == Unset) level = Position > 0 ? 0 : goal;
        var change = (goal - level) / (sound.Length / 2);
        var (left, right) = Sides();
        var (at, block, width) = (Position, -1, clip.ChannelCount);
        var unpacked = ReadOnlySpan<short>.Empty;
        for (var i = 0; i < sound.Length && (goal > 0 || level > 0); i += 2, at += speed, level += change)
        {
            if (at < 0) continue;
            if (at >= clip.SampleCount)
            {
                if (!Loops) break;
                at -= clip.SampleCount;
            }
            var (wanted, place) = Math.DivRem((int)at, AudioFile.BlockLength);
            if (wanted != block) unpacked = reader.Read(block = wanted);
            place *= width;
            var next = Math.Min(place + width, unpacked.Length - width);
            var between = (float)(at - (int)at);
            sound[i] += float.Lerp(unpacked[place], unpacked[next], between) * level * left;
            sound[i + 1] += float.Lerp(unpacked[place + width - 1], unpacked[next + width - 1], between) * level * right;
        }
        level = goal;
    }

    /// <summary>As loud at the side as in the middle.</summary>
    (float Left, float Right) Sides()
    {
        if (Pan == 0) return (1, 1);
        var (right, left) = MathF.SinCos((Pan + 1) * MathF.PI / 4);
        return (left * MathF.Sqrt(2), right * MathF.Sqrt(2));
    }

    static float Stray() => Random.Shared.NextSingle() * 2 - 1;
}

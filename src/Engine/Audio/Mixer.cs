namespace Engine;

/// <summary>Mixes all current sounds. Their time advances when the audio device requests samples. Without a device, it advances once per frame.</summary>
static class Mixer
{
    // Equal sounds that start within this number of samples are played as one.
    const int MergeSamples = AudioFile.Rate / 50;
    const float MaxMergedVolume = 1.5f;

    // Maximum number of equal sounds, and of all sound effects, that play together. The oldest one stops to make room.
    const int MaxEqualVoices = 4, MaxEffectVoices = 24;

    // Music is lowered while other sounds play (ducking): to <c>AnnouncementDucking</c> for announcements, to <c>VoiceDucking</c> for voices, and less for
    // effects that are louder than <c>DuckingLoudness</c>. <c>DuckingSeconds</c> and <c>DuckingRecoverySeconds</c> are the seconds in which the volume falls
    // and rises. With stronger or longer ducking, the music would seem to stop after each hit.
    const float DuckingLoudness = 0.12f, AnnouncementDucking = 0.5f, VoiceDucking = 0.65f, DuckingSeconds = 0.08f, DuckingRecoverySeconds = 0.6f;

    static readonly List<Voice> voices = [];
    static readonly Lock gate = new();
    static double skippedSamples;
    static float musicVolume = 1;

    // Maximum level of all sounds except the music, and of the output. The first one leaves room for the music. Otherwise, a loud effect would press the music
    // down. The curve between two samples can be higher than both: the second value keeps it below -1 dB (0.89).
    static readonly Limiter soundLimiter = new(0.6f), outputLimiter = new(0.82f);

    public static void Add(Voice voice)
    {
        lock (gate) voices.Add(voice);
    }

    /// <summary>Adds a sound. If an equal one has just started, that one becomes a little louder instead.</summary>
    public static void AddOrJoin(Voice voice)
    {
        lock (gate)
        {
            foreach (var other in voices)
                if (other.IsEqualTo(voice) && other.Position <= MergeSamples)
                {
                    other.Merge(voice, MaxMergedVolume);
                    return;
                }
            StopOldest(MaxEqualVoices, other => other.IsEqualTo(voice));
            StopOldest(MaxEffectVoices, static other => other.IsOnce);
            voices.Add(voice);
        }
    }

    public static void Stop(AudioSource source) => Change(source, static voice => voice.IsStopped = true);

    public static void Pause(AudioSource source) => Change(source, static voice => voice.IsPaused = true);

    public static void Resume(AudioSource source) => Change(source, static voice => voice.IsPaused = false);

    public static bool IsPlaying(AudioSource source)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Source == source && !voice.IsPaused && !voice.IsOver) return true;
        return false;
    }

    /// <summary>Fills the buffer with the next samples, left and right interleaved.</summary>
    public static void Mix(Span<float> buffer)
    {
        buffer.Clear();
        lock (gate)
        {
            Add(AudioGroup.Effects, buffer);
            UpdateDucking(buffer);
            Add(AudioGroup.Voices, buffer);
            soundLimiter.Apply(buffer);
            Add(AudioGroup.Music, buffer, musicVolume);
            Advance(buffer.Length / 2);
        }
        outputLimiter.Apply(buffer);
    }

    /// <summary>Advances the time of all sounds without playing them, because there is no audio device.</summary>
    public static void Skip(double seconds)
    {
        skippedSamples += seconds * AudioFile.Rate;
        var count = (int)skippedSamples;
        skippedSamples -= count;
        lock (gate) Advance(count);
    }

    public static void Reset()
    {
        lock (gate) voices.Clear();
        (skippedSamples, musicVolume) = (0, 1);
        soundLimiter.Reset();
        outputLimiter.Reset();
    }

    static void Add(AudioGroup group, Span<float> buffer, float volume = 1)
    {
        foreach (var voice in voices)
            if (voice.Source.Group == group) voice.AddTo(buffer, volume);
    }

    static void Change(AudioSource source, Action<Voice> change)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Source == source) change(voice);
    }

    static void StopOldest(int maxCount, Predicate<Voice> isCounted)
    {
        var counted = voices.FindAll(voice => !voice.IsOver && voice.Source.Group == AudioGroup.Effects && isCounted(voice));
        if (counted.Count >= maxCount) counted.MaxBy(static voice => voice.Position)!.IsStopped = true;
    }

    /// <summary>Lowers the music while other sounds play (ducking), and raises it again afterwards.</summary>
    /// <param name="effects">Samples of all sound effects.</param>
    static void UpdateDucking(ReadOnlySpan<float> effects)
    {
        var seconds = effects.Length / 2f / AudioFile.Rate;
        var power = 0f;
        foreach (var sample in effects) power += sample * sample;
        var loudness = MathF.Sqrt(power / Math.Max(effects.Length, 1));
        var goal = voices.Exists(static voice => voice.IsAnnouncement) ? AnnouncementDucking
            : voices.Exists(static voice => voice.IsDuckingSpeech) ? VoiceDucking
            : Math.Clamp(DuckingLoudness / loudness, VoiceDucking, 1);
        musicVolume = goal < musicVolume
            ? MathF.Max(goal, musicVolume - seconds * (1 - AnnouncementDucking) / DuckingSeconds)
            : MathF.Min(goal, musicVolume + seconds * (1 - AnnouncementDucking) / DuckingRecoverySeconds);
    }

    static void Advance(int count)
    {
        foreach (var voice in voices) voice.Advance(count);
        voices.RemoveAll(static voice => voice.IsOver);
    }
}

namespace Engine;

/// <summary>Mixes all current sounds. Their time advances when the audio device requests samples. Without a device, it advances once per frame.</summary>
static class Mixer
{
    // Maximum level of the output, and the seconds that the limiter needs to return to the normal volume.
    const float MaxLevel = 0.89f;
    const float LimiterRecoverySeconds = 0.12f;

    // Equal sounds that start within this number of samples are played as one.
    const int MergeSamples = AudioFile.Rate / 50;
    const float MaxMergedVolume = 1.5f;

    // Maximum number of equal sounds, and of all sound effects, that play together. The oldest one stops to make room.
    const int MaxEqualVoices = 4, MaxEffectVoices = 24;

    // Music is lowered while other sounds play (ducking): to <c>AnnouncementDucking</c> for announcements, to <c>VoiceDucking</c> for voices, and less for
    // effects that are louder than <c>DuckingLoudness</c>. <c>DuckingSeconds</c> and <c>DuckingRecoverySeconds</c> are the seconds in which the volume falls
    // and rises. With stronger or longer ducking, the music would seem to stop after each hit.
    const float DuckingLoudness = 0.07f, AnnouncementDucking = 0.5f, VoiceDucking = 0.65f, DuckingSeconds = 0.08f, DuckingRecoverySeconds = 0.6f;

    static readonly List<Voice> voices = [];
    static readonly Lock gate = new();
    static double skippedSamples;
    static float gain = 1, musicVolume = 1;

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
            foreach (var voice in voices)
                if (!voice.IsMusic) voice.AddTo(buffer);
            UpdateDucking(buffer);
            foreach (var voice in voices)
                if (voice.IsMusic) voice.AddTo(buffer, musicVolume);
            Advance(buffer.Length / 2);
        }
        Limit(buffer);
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
        (skippedSamples, gain, musicVolume) = (0, 1, 1);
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
    /// <param name="others">Samples of all sounds except the music.</param>
    static void UpdateDucking(ReadOnlySpan<float> others)
    {
        var seconds = others.Length / 2f / AudioFile.Rate;
        var power = 0f;
        foreach (var sample in others) power += sample * sample;
        var loudness = MathF.Sqrt(power / Math.Max(others.Length, 1));
        var goal = voices.Exists(static voice => voice.IsAnnouncement) ? AnnouncementDucking
            : voices.Exists(static voice => voice.IsSpeech) ? VoiceDucking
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

    /// <summary>Lowers the volume for a moment when many sounds together exceed the maximum level. Cutting off the samples instead would crackle.</summary>
    static void Limit(Span<float> buffer)
    {
        const float recovered = 1 / (LimiterRecoverySeconds * AudioFile.Rate);
        for (var i = 0; i < buffer.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(buffer[i]), MathF.Abs(buffer[i + 1]));
            if (peak * gain > MaxLevel) gain = MaxLevel / peak;
            buffer[i] *= gain;
            buffer[i + 1] *= gain;
            gain += (1 - gain) * recovered;
        }
    }
}

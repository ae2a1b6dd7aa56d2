namespace Engine;

/// <summary>Mixes all current sounds. The audio device advances their time; without a device, the clock of the frames does.</summary>
static class Mixer
{
    // Maximum level of the output, and the seconds that the limiter needs to return to the normal volume.
    const float Loudest = 0.89f;
    const float Recovery = 0.12f;

    // Equal sounds that start within this number of samples are played as one.
    const int Together = AudioFile.Rate / 50;
    const float MostTogether = 1.5f;

    // Maximum number of equal sounds, and of all sound effects, that play together. The oldest one stops to make room.
    const int MostEqual = 4, MostAtOnce = 24;

    // Music is lowered while other sounds play (ducking): to <c>AnnouncementDucking</c> for announcements, to <c>VoiceDucking</c> for voices, and less for
    // effects that are louder than <c>DuckingLoudness</c>. <c>DuckingSeconds</c> and <c>DuckingRecoverySeconds</c> are the seconds in which the volume falls
    // and rises. Lower or longer, the music would seem to stop after each hit.
    const float Loud = 0.07f, Behind = 0.5f, BehindOthers = 0.65f, StepBack = 0.08f, Return = 0.6f;

    static readonly List<Voice> voices = [];
    static readonly Lock gate = new();
    static double skipped;
    static float gain = 1, musicLeft = 1;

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
                if (other.IsEqualTo(voice) && other.Position <= Together)
                {
                    other.Join(voice, MostTogether);
                    return;
                }
            MakeRoom(MostEqual, other => other.IsEqualTo(voice));
            MakeRoom(MostAtOnce, static other => other.IsOnce);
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
    public static void Mix(Span<float> sound)
    {
        sound.Clear();
        lock (gate)
        {
            foreach (var voice in voices)
                if (!voice.IsMusic) voice.AddTo(sound);
            StepAside(sound);
            foreach (var voice in voices)
                if (voice.IsMusic) voice.AddTo(sound, musicLeft);
            Move(sound.Length / 2);
        }
        Limit(sound);
    }

    /// <summary>Advances all sounds without output.</summary>
    public static void Skip(double seconds)
    {
        skipped += seconds * AudioFile.Rate;
        var count = (int)skipped;
        skipped -= count;
        lock (gate) Move(count);
    }

    public static void Reset()
    {
        lock (gate) voices.Clear();
        (skipped, gain, musicLeft) = (0, 1, 1);
    }

    static void Change(AudioSource source, Action<Voice> change)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Source == source) change(voice);
    }

    static void MakeRoom(int most, Predicate<Voice> isAlike)
    {
        var alike = voices.FindAll(voice => !voice.IsOver && voice.Source.Group == AudioGroup.Effects && isAlike(voice));
        if (alike.Count >= most) alike.MaxBy(static voice => voice.Position)!.IsStopped = true;
    }

    /// <param name="others">All sounds except the music.</param>
    static void StepAside(ReadOnlySpan<float> others)
    {
        var seconds = others.Length / 2f / AudioFile.Rate;
        var power = 0f;
        foreach (var sample in others) power += sample * sample;
        var loudness = MathF.Sqrt(power / Math.Max(others.Length, 1));
        var goal = voices.Exists(static voice => voice.Leads) ? Behind
            : voices.Exists(static voice => voice.Speaks) ? BehindOthers
            : Math.Clamp(Loud / loudness, BehindOthers, 1);
        musicLeft = goal < musicLeft
            ? MathF.Max(goal, musicLeft - seconds * (1 - Behind) / StepBack)
            : MathF.Min(goal, musicLeft + seconds * (1 - Behind) / Return);
    }

    static void Move(int count)
    {
        foreach (var voice in voices) voice.Move(count);
        voices.RemoveAll(static voice => voice.IsOver);
    }

    /// <summary>Lowers the volume for a moment when many sounds together exceed the maximum level. Cutting off the samples instead would crackle.</summary>
    static void Limit(Span<float> sound)
    {
        const float recovered = 1 / (Recovery * AudioFile.Rate);
        for (var i = 0; i < sound.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(sound[i]), MathF.Abs(sound[i + 1]));
            if (peak * gain > Loudest) gain = Loudest / peak;
            sound[i] *= gain;
            sound[i + 1] *= gain;
            gain += (1 - gain) * recovered;
        }
    }
}

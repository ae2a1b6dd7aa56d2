namespace Engine;

/// <summary>Adds up all that sounds. Whoever takes the sound moves its time: the device, or without one the clock of the frames.</summary>
static class Mixer
{
    const float Loud = 0.8f;

    static readonly List<Voice> voices = [];
    static readonly Lock gate = new();
    static double skipped;

    public static void Add(Voice voice)
    {
        lock (gate) voices.Add(voice);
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

    /// <summary>Fills a stretch, left and right in turn.</summary>
    public static void Mix(Span<float> sound)
    {
        sound.Clear();
        lock (gate)
        {
            foreach (var voice in voices) voice.AddTo(sound);
            Move(sound.Length / 2);
        }
        foreach (ref var sample in sound)
            if (MathF.Abs(sample) > Loud) sample = Soften(sample);
    }

    /// <summary>Lets time pass unheard.</summary>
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
        skipped = 0;
    }

    static void Change(AudioSource source, Action<Voice> change)
    {
        lock (gate)
            foreach (var voice in voices)
                if (voice.Source == source) change(voice);
    }

    static void Move(int count)
    {
        foreach (var voice in voices) voice.Move(count);
        voices.RemoveAll(static voice => voice.IsOver);
    }

    /// <summary>Many sounds together may be louder than a device can be. Cut off they would crackle.</summary>
    static float Soften(float sample) => MathF.CopySign(Loud + (1 - Loud) * MathF.Tanh((MathF.Abs(sample) - Loud) / (1 - Loud)), sample);
}

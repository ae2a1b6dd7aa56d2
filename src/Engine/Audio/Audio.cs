namespace Engine;

/// <summary>The sound of the program as a whole. Until it is opened, and where the machine has no device, everything plays in silence.</summary>
public static class Audio
{
    static readonly float[] volumes = [1, 1, 1];

    /// <summary>The device plays no longer, as if it had been pulled out. <see cref="Restart"/> takes up the one that there is now.</summary>
    public static event Action? DeviceLost;

    /// <summary>Lets the machine's device play, as soon as it is ready.</summary>
    public static void Open() => AudioOutput.Open();

    public static void Close() => AudioOutput.Close();

    /// <summary>Takes up the device anew; what plays goes on.</summary>
    public static void Restart()
    {
        if (AudioOutput.IsOpen) AudioOutput.Restart();
    }

    public static float VolumeOf(AudioGroup group) => volumes[(int)group];

    /// <summary>From 0 to 1, at once for all that plays.</summary>
    public static void SetVolume(AudioGroup group, float volume) => volumes[(int)group] = volume;

    /// <summary>Where no device takes the sound, the clock of the frames moves it on.</summary>
    internal static void Step()
    {
        if (AudioOutput.HasJustFailed()) DeviceLost?.Invoke();
        if (!AudioOutput.IsPlaying) Mixer.Skip(Clock.RealDelta);
    }

    internal static void Reset()
    {
        Close();
        Mixer.Reset();
        Array.Fill(volumes, 1);
        DeviceLost = null;
    }
}

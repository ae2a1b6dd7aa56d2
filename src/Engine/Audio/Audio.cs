namespace Engine;

/// <summary>Controls the audio output. As long as no device is open, all sounds play silently and take the same time.</summary>
public static class Audio
{
    static readonly float[] volumes = [1, 1, 1];

    /// <summary>
    /// Raised when the audio device has stopped working, for example because it was unplugged. <see cref="Restart"/> opens the current device.
    /// </summary>
    public static event Action? DeviceLost;

    /// <summary>Opens the audio device in the background.</summary>
    public static void Open() => AudioOutput.Open();

    public static void Close() => AudioOutput.Close();

    /// <summary>Opens the audio device again. Current sounds continue.</summary>
    public static void Restart()
    {
        if (AudioOutput.IsOpen) AudioOutput.Restart();
    }

    public static float VolumeOf(AudioGroup group) => volumes[(int)group];

    /// <summary>Sets the volume of a group from 0 to 1. It also applies to current sounds.</summary>
    public static void SetVolume(AudioGroup group, float volume) => volumes[(int)group] = volume;

    /// <summary>Runs once per frame. Reports a lost audio device. Without a device, advances all sounds by the duration of the frame.</summary>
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

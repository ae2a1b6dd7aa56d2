namespace Kelto;

/// <summary>How a clip is to be played.</summary>
public sealed class AudioSetting
{
    public AudioClip? clip;
    public bool loop;

    /// <summary>How loud it is beside others, from 0 to 1.</summary>
    public float volumeCorrectionRatio = 1;
}

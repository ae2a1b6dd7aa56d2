namespace Kelto;

/// <summary>Audio clip with its playback settings.</summary>
public sealed class AudioSetting
{
    public AudioClip? clip;
    public bool loop;

    /// <summary>Volume of the clip, from 0 to 1. The player's volume setting is applied in addition.</summary>
    public float volumeCorrectionRatio = 1;
}

namespace Engine;

/// <summary>Plays one clip that can loop, pause and jump, and any number of further clips once. Disabling the component stops all of them.</summary>
public sealed class AudioSource : Component
{
    AudioClip? clip;
    bool loops;
    Voice? mainVoice;
    float start;

    /// <summary>The clip that <see cref="Play"/> plays. Setting another clip stops the current one.</summary>
    [Authored]
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value) return;
            clip = value;
            StopMain();
        }
    }

    [Authored]
    public bool Loops
    {
        get => loops;
        set
        {
            loops = value;
            if (mainVoice is not null) mainVoice.Loops = value;
        }
    }

    /// <summary>Volume from 0 to 1. It also applies to current sounds.</summary>
    [Authored]
    public float Volume { get; set; } = 1;

    [Authored]
    public AudioGroup Group { get; set; }

    /// <summary>True to make the music quieter (ducking) while this source plays a sound of the group <see cref="AudioGroup.Voices"/>.</summary>
    public bool VoicesLowerMusic { get; set; } = true;

    /// <summary>Position in the clip in seconds. If the clip is not playing, it will start there.</summary>
    public float Time
    {
        get => IsMainPlaying ? Math.Max((float)mainVoice!.Position / AudioFile.Rate, 0) : start;
        set
        {
            start = value;
            if (!IsMainPlaying) return;
            var wasPaused = mainVoice!.IsPaused;
            Play();
            if (mainVoice is not null) mainVoice.IsPaused = wasPaused;
        }
    }

    /// <summary>True while any sound of this source is playing.</summary>
    public bool IsPlaying => Mixer.IsPlaying(this);

    bool IsMainPlaying => mainVoice is { IsOver: false };

    /// <param name="delay">Delay in seconds.</param>
    public void Play(float delay = 0)
    {
        var position = delay > 0 ? -delay : start;
        StopMain();
        if (clip is not null) mainVoice = StartVoice(clip, position: position, loops: loops);
    }

    /// <summary>Plays a clip once, in addition to other sounds. Equal clips that start together are played as one. Null is ignored.</summary>
    /// <param name="pan">From -1 (left) to 1 (right).</param>
    public void PlayOnce(AudioClip? sound, float volume = 1, float pan = 0)
    {
        if (sound is not null && IsRunning) Mixer.AddOrJoin(new Voice(this, sound, volume) { IsOnce = true, Pan = pan });
    }

    public void Pause() => Mixer.Pause(this);

    public void Resume() => Mixer.Resume(this);

    public void Stop()
    {
        Mixer.Stop(this);
        StopMain();
    }

    protected override void OnDisabled() => Stop();

    internal Voice? StartVoice(AudioClip sound, float position = 0, bool loops = false)
    {
        if (!IsRunning) return null;
        var voice = new Voice(this, sound) { Position = (int)(position * AudioFile.Rate), Loops = loops };
        Mixer.Add(voice);
        return voice;
    }

    void StopMain()
    {
        if (mainVoice is not null) mainVoice.IsStopped = true;
        mainVoice = null;
        start = 0;
    }
}

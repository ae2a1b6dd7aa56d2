namespace Engine;

/// <summary>Plays a clip of its own, which can be paused and wound, and others once over it. When it is switched off, all of them end.</summary>
public sealed class AudioSource : Component
{
    AudioClip? clip;
    bool loops;
    Voice? own;
    float start;

    /// <summary>Another one ends what plays.</summary>
    [Authored]
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value) return;
            clip = value;
            EndOwn();
        }
    }

    [Authored]
    public bool Loops
    {
        get => loops;
        set
        {
            loops = value;
            if (own is not null) own.Loops = value;
        }
    }

    /// <summary>From 0 to 1, at once for all that it plays.</summary>
    [Authored]
    public float Volume { get; set; } = 1;

    [Authored]
    public AudioGroup Group { get; set; }

    /// <summary>How far the clip is, in seconds. Set before it plays, it begins there.</summary>
    public float Time
    {
        get => IsOwnAlive ? Math.Max((float)own!.Position / AudioFile.Rate, 0) : start;
        set
        {
            start = value;
            if (!IsOwnAlive) return;
            var wasPaused = own!.IsPaused;
            Play();
            if (own is not null) own.IsPaused = wasPaused;
        }
    }

    /// <summary>Also while only a sound of <see cref="PlayOnce"/> is to be heard.</summary>
    public bool IsPlaying => Mixer.IsPlaying(this);

    bool IsOwnAlive => own is { IsOver: false };

    /// <param name="after">Seconds until it begins.</param>
    public void Play(float after = 0)
    {
        var position = after > 0 ? -after : start;
        EndOwn();
        if (clip is not null) own = Begin(clip, position: position, loops: loops);
    }

    /// <summary>Plays another clip over what sounds already. None is fine. Equal ones that begin together are heard as one.</summary>
    /// <param name="pan">From -1, left, to 1, right.</param>
    public void PlayOnce(AudioClip? other, float volume = 1, float pan = 0)
    {
        if (other is not null && IsRunning) Mixer.AddOrJoin(new Voice(this, other, volume) { IsOnce = true, Pan = pan });
    }

    public void Pause() => Mixer.Pause(this);

    public void Resume() => Mixer.Resume(this);

    public void Stop()
    {
        Mixer.Stop(this);
        EndOwn();
    }

    protected override void OnDisabled() => Stop();

    internal Voice? Begin(AudioClip sound, float position = 0, bool loops = false)
    {
        if (!IsRunning) return null;
        var voice = new Voice(this, sound) { Position = (int)(position * AudioFile.Rate), Loops = loops };
        Mixer.Add(voice);
        return voice;
    }

    void EndOwn()
    {
        if (own is not null) own.IsStopped = true;
        own = null;
        start = 0;
    }
}

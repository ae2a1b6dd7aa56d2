namespace Engine;

/// <summary>Plays a timeline on its object. Disabling the component pauses the timeline.</summary>
public sealed class Director : Component
{
    readonly Dictionary<string, EngineObject> bindings = [];
    readonly List<ClipPlayer> clips = [];
    float time;

    [Authored] public Timeline? Timeline { get; set; }

    /// <summary>True to start the timeline each time the object is activated.</summary>
    [Authored] public bool PlaysAtOnce { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Current time in seconds. Setting it during playback jumps to that time.</summary>
    public float Time
    {
        get => time;
        set
        {
            time = value;
            if (IsPlaying) Show();
        }
    }

    public float Duration => Timeline?.Duration ?? 0;

    public EngineObject? GetBinding(string track) => bindings.GetValueOrDefault(track).OrNull();

    /// <summary>Sets the object on which the clips of a track act. The change takes effect at the next start of the timeline.</summary>
    public void SetBinding(string track, EngineObject? target)
    {
        if (target is null) bindings.Remove(track);
        else bindings[track] = target;
    }

    /// <summary>Starts the timeline at <see cref="Time"/>.</summary>
    public void Play()
    {
        Stop();
        if (Timeline is not { } timeline) return;
        foreach (var track in timeline.Tracks)
            foreach (var clip in track.Clips)
            {
                track.Prepare(clip);
                var behaviour = clip.Make(Object);
                (behaviour.Owner, behaviour.Bound) = (Object, GetBinding(track.Name));
                clips.Add(new ClipPlayer(clip, behaviour));
            }
        IsPlaying = true;
        foreach (var player in clips) player.Behaviour.OnStarted();
        Show();
    }

    /// <summary>Ends the timeline and resets its time to 0.</summary>
    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        time = 0;
        foreach (var player in clips) player.Pause();
        foreach (var player in clips) player.Behaviour.OnStopped();
        clips.Clear();
    }

    protected override void OnEnabled()
    {
        if (PlaysAtOnce && !IsPlaying) Play();
    }

    protected override void OnDisabled()
    {
        if (!Object.ActiveInHierarchy) Stop();
    }

    protected override void OnAnimate()
    {
        if (!IsPlaying) return;
        time += Clock.Delta;
        Show();
        if (time >= Duration) Stop();
    }

    void Show()
    {
        foreach (var player in clips) player.Show(time);
    }

    sealed class ClipPlayer(TimelineClip clip, TimelineBehaviour behaviour)
    {
        readonly float length = clip.End - clip.Start;
        bool isPlaying;
        float lastTime = float.NaN;

        public TimelineBehaviour Behaviour => behaviour;

        /// <summary>Shows the clip at a time of the timeline, in seconds. A clip that starts and ends between two frames is played, too.</summary>
        public void Show(float time)
        {
            var localTime = time - clip.Start;
            if (isPlaying || localTime >= 0 && localTime < length || lastTime < 0 && localTime >= length)
            {
                if (!isPlaying) behaviour.OnPlay();
                isPlaying = true;
                behaviour.OnFrame(Math.Clamp(localTime, 0, length), length);
            }
            if (localTime < 0 || localTime >= length) Pause();
            lastTime = localTime;
        }

        public void Pause()
        {
            if (!isPlaying) return;
            isPlaying = false;
            behaviour.OnPause();
        }
    }
}

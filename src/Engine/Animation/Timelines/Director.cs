namespace Engine;

/// <summary>Plays a timeline on its object. Disabled, it holds its breath.</summary>
public sealed class Director : Component
{
    readonly Dictionary<string, EngineObject> bindings = [];
    readonly List<Part> parts = [];
    float time;

    [Authored] public Timeline? Timeline { get; set; }

    /// <summary>Starts whenever the object is activated.</summary>
    [Authored] public bool PlaysAtOnce { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>In seconds. Setting it while it plays leaps there.</summary>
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

    /// <summary>Holds from the next start on.</summary>
    public void SetBinding(string track, EngineObject? target)
    {
        if (target is null) bindings.Remove(track);
        else bindings[track] = target;
    }

    /// <summary>Begins at <see cref="Time"/>, with behaviours made anew.</summary>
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
                parts.Add(new Part(clip, behaviour));
            }
        IsPlaying = true;
        foreach (var part in parts) part.Behaviour.OnStarted();
        Show();
    }

    /// <summary>Ends it wherever it is. The time goes back to the beginning.</summary>
    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        time = 0;
        foreach (var part in parts) part.Pause();
        foreach (var part in parts) part.Behaviour.OnStopped();
        parts.Clear();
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
        foreach (var part in parts) part.Show(time);
    }

    sealed class Part(TimelineClip clip, TimelineBehaviour behaviour)
    {
        readonly float length = clip.End - clip.Start;
        bool isInside;
        float last = float.NaN;

        public TimelineBehaviour Behaviour => behaviour;

        /// <summary>A clip that began and ended between two frames is still played to its end.</summary>
        public void Show(float time)
        {
            var local = time - clip.Start;
            if (isInside || local >= 0 && local < length || last < 0 && local >= length)
            {
                if (!isInside) behaviour.OnPlay();
                isInside = true;
                behaviour.OnFrame(Math.Clamp(local, 0, length), length);
            }
            if (local < 0 || local >= length) Pause();
            last = local;
        }

        public void Pause()
        {
            if (!isInside) return;
            isInside = false;
            behaviour.OnPause();
        }
    }
}

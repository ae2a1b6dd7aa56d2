namespace Engine;

/// <summary>What acts in a clip while a timeline plays.</summary>
public abstract class TimelineBehaviour : AuthoredRecord
{
    /// <summary>The object that plays the timeline.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>What the director has bound to the track.</summary>
    public EngineObject? Bound { get; internal set; }

    /// <summary>The timeline begins.</summary>
    protected internal virtual void OnStarted() { }

    /// <summary>The clip begins.</summary>
    protected internal virtual void OnPlay() { }

    /// <summary>Every frame of the clip, and once at its very end.</summary>
    protected internal virtual void OnFrame(float time, float length) { }

    /// <summary>The clip has ended or is interrupted.</summary>
    protected internal virtual void OnPause() { }

    /// <summary>The timeline has ended or was stopped.</summary>
    protected internal virtual void OnStopped() { }
}

namespace Engine;

/// <summary>The code that runs during a clip of a timeline.</summary>
public abstract class TimelineBehaviour : AuthoredRecord
{
    /// <summary>The object on which the timeline plays.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    /// <summary>The object that is bound to the track; null if there is none.</summary>
    public EngineObject? Bound { get; internal set; }

    /// <summary>Runs when the timeline starts.</summary>
    protected internal virtual void OnStarted() { }

    /// <summary>Runs when the clip starts.</summary>
    protected internal virtual void OnPlay() { }

    /// <summary>Runs in every frame of the clip, and once at its exact end.</summary>
    /// <param name="time">Seconds since the start of the clip.</param>
    /// <param name="length">Duration of the clip in seconds.</param>
    protected internal virtual void OnFrame(float time, float length) { }

    /// <summary>Runs when the clip ends or is interrupted.</summary>
    protected internal virtual void OnPause() { }

    /// <summary>Runs when the timeline has ended or was stopped.</summary>
    protected internal virtual void OnStopped() { }
}

namespace Engine;

/// <summary>A track of a timeline. Its clips act on the object that is bound to it by <see cref="Director.SetBinding"/>.</summary>
public abstract class TimelineTrack : AuthoredRecord
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public List<TimelineClip> Clips { get; set; } = [];

    /// <summary>Runs for each clip before its behaviour is created. A track overrides this method to pass data, such as its own name, to the clip.</summary>
    protected internal virtual void Prepare(TimelineClip clip) { }
}

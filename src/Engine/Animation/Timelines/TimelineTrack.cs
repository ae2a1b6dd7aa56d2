namespace Engine;

/// <summary>A lane of a timeline. One that moves something moves what the director binds to it.</summary>
public abstract class TimelineTrack : AuthoredRecord
{
    [Authored] public string Name { get; set; } = "";

    [Authored] public List<TimelineClip> Clips { get; set; } = [];

    /// <summary>Called for each clip before it makes its behaviour.</summary>
    protected internal virtual void Prepare(TimelineClip clip) { }
}

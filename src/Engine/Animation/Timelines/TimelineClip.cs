namespace Engine;

/// <summary>A clip of a timeline track, with the settings of its behaviour.</summary>
public abstract class TimelineClip : AuthoredRecord
{
    /// <summary>Start in seconds from the start of the timeline.</summary>
    [Authored] public float Start { get; set; }

    /// <summary>Duration in seconds; null for <see cref="NaturalLength"/>.</summary>
    [Authored] public float? Length { get; set; }

    /// <summary>Duration of the clip if none is set, in seconds. Infinite for clips that have no end.</summary>
    public virtual float NaturalLength => float.PositiveInfinity;

    public float End => Start + (Length ?? NaturalLength);

    /// <summary>Creates the behaviour for one playback.</summary>
    /// <param name="owner">The object on which the timeline plays.</param>
    protected internal abstract TimelineBehaviour Make(SceneObject owner);

    /// <summary>Returns a new behaviour with the authored values of the given one.</summary>
    protected static T Copy<T>(T template) where T : TimelineBehaviour => Copier.CopyRecord(template);
}

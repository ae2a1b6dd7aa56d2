namespace Engine;

/// <summary>A stretch of a track, with the values of what it does.</summary>
public abstract class TimelineClip : AuthoredRecord
{
    /// <summary>In seconds from the beginning of the timeline.</summary>
    [Authored] public float Start { get; set; }

    /// <summary>In seconds; null takes as long as it takes by nature.</summary>
    [Authored] public float? Length { get; set; }

    /// <summary>How long it takes by itself.</summary>
    public virtual float NaturalLength => float.PositiveInfinity;

    public float End => Start + (Length ?? NaturalLength);

    /// <summary>Makes what will act in this clip, for one performance.</summary>
    /// <param name="owner">The object that plays the timeline.</param>
    protected internal abstract TimelineBehaviour Make(SceneObject owner);

    /// <summary>A behaviour of its own, with the values that are authored in the given one.</summary>
    protected static T Copy<T>(T template) where T : TimelineBehaviour => Copier.CopyRecord(template);
}

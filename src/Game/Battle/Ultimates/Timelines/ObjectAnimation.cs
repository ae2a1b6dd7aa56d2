namespace Kelto;

/// <summary>Brings objects into the scene of a timeline, and moves them.</summary>
public sealed class ObjectAnimationTrack : TimelineTrack;

/// <inheritdoc cref="ObjectAnimationTrack"/>
public sealed class ObjectAnimationClip : TimelineClip
{
    [Authored] public ObjectAnimationBehaviour template = new();

    public override float NaturalLength => template.animationClip?.Length ?? float.PositiveInfinity;

    protected override TimelineBehaviour Make(SceneObject owner)
    {
        var behaviour = Copy(template);
        behaviour.owner = owner;
        return behaviour;
    }
}

/// <inheritdoc cref="ObjectAnimationTrack"/>
public sealed class ObjectAnimationBehaviour : TimelineBehaviour
{
    [Authored] public SceneObject? gameObject;
    [Authored] public AnimationClip? animationClip;

    public SceneObject owner = null!;
    SceneObject? effect;

    protected override void OnPlay() => effect = gameObject?.Copy(owner);

    protected override void OnFrame(float time, float length)
    {
        if (effect != null) animationClip?.Sample(effect, time);
    }

    protected override void OnPause() => effect.OrNull()?.DestroyNow();
}

namespace Kelto;

/// <summary>Track that adds objects to the scene of a timeline and moves them.</summary>
public sealed class ObjectAnimationTrack : TimelineTrack;

/// <inheritdoc cref="ObjectAnimationTrack"/>
public sealed class ObjectAnimationClip : TemplateClip<ObjectAnimationBehaviour>
{
    public override float NaturalLength => template.animationClip?.Length ?? float.PositiveInfinity;
}

/// <inheritdoc cref="ObjectAnimationTrack"/>
public sealed class ObjectAnimationBehaviour : TimelineBehaviour
{
    [Authored] public SceneObject? gameObject;
    [Authored] public AnimationClip? animationClip;

    SceneObject? effect;

    protected override void OnPlay() => effect = gameObject?.Copy(Owner);

    protected override void OnFrame(float time, float length)
    {
        if (effect != null) animationClip?.Sample(effect, time);
    }

    protected override void OnPause() => effect.OrNull()?.DestroyNow();
}

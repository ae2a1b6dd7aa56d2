namespace Kelto;

/// <summary>Timeline track that adds objects to the scene and moves them.</summary>
public sealed class ObjectAnimationTrack : TimelineTrack;

/// <summary>Part of a timeline in which an additional object is visible and moves. By default, it lasts as long as the animation of the object.</summary>
public sealed class ObjectAnimationClip : TemplateClip<ObjectAnimationBehaviour>
{
    public override float NaturalLength => template.animationClip?.Length ?? float.PositiveInfinity;
}

/// <summary>Adds an object to the scene, plays its animation, and removes it again.</summary>
public sealed class ObjectAnimationBehaviour : TimelineBehaviour
{
    [Authored] public SceneObject? gameObject;
    [Authored] public AnimationClip? animationClip;

    SceneObject? effect;

    protected override void OnPlay() => effect = gameObject?.Copy(Owner);

    protected override void OnFrame(float time, float length)
    {
        if (effect.Exists()) animationClip?.Sample(effect, time);
    }

    protected override void OnPause() => effect.OrNull()?.DestroyNow();
}

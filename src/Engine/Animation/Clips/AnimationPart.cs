/*
 * Samples a clip within a timeline: the player poses the bound object, or the owner if nothing
 * usable is bound.
 */
namespace Engine;

/// <summary>An animation clip in a timeline.</summary>
public sealed class AnimationPart : TimelineClip
{
    [Authored] public AnimationClip? Clip { get; set; }

    public override float NaturalLength => Clip?.Length ?? 0;

    protected internal override TimelineBehaviour Make(SceneObject owner) => new Player(Clip, owner);

    sealed class Player(AnimationClip? clip, SceneObject owner) : TimelineBehaviour
    {
        protected internal override void OnFrame(float time, float length)
        {
            var target = Bound is Component component ? component.Object : Bound as SceneObject ?? owner;
            // A clip that does not loop needs no limit here, because its curves keep their last
            // value after the end.
            if (clip is not null && target.Exists()) clip.Sample(target, clip.Loops ? time % clip.Length : time);
        }
    }
}

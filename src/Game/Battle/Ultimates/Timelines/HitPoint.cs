namespace Kelto;

/// <summary>
/// Timeline track that selects a body part, for example the head. Each target is moved so that this body part is exactly at the position that is marked for the
/// target.
/// </summary>
public sealed class HitPointTrack : TimelineTrack;

/// <summary>
/// Part of a timeline in which a certain body part of each target, for example the head, stays at the position that is marked for the target.
/// </summary>
public sealed class HitPointClip : TemplateClip<HitPointBehaviour>;

/// <summary>Selects the body part of each target that stays at the marked position: one for ordinary enemies, one for bosses.</summary>
public sealed class HitPointBehaviour : TimelineBehaviour
{
    static readonly string[] markers = Tools.GetDescriptionAttributes<BodyParts>();

    [Authored] public BodyParts HitPoint = BodyParts.Bottom, BossHitPoint = BodyParts.Head;

    protected override void OnFrame(float time, float length)
    {
        foreach (var marker in Owner.GetAllBelow<SetHitPoint>()) marker.SetHitPointName(markers[(int)HitPoint], markers[(int)BossHitPoint]);
    }
}

namespace Kelto;

/// <summary>Track that selects a body part. All targets are placed so that this body part is at their marker.</summary>
public sealed class HitPointTrack : TimelineTrack;

/// <inheritdoc cref="HitPointTrack"/>
public sealed class HitPointClip : TemplateClip<HitPointBehaviour>;

/// <inheritdoc cref="HitPointTrack"/>
public sealed class HitPointBehaviour : TimelineBehaviour
{
    static readonly string[] markers = Tools.GetDescriptionAttributes<BodyParts>();

    [Authored] public BodyParts HitPoint = BodyParts.Bottom, BossHitPoint = BodyParts.Head;

    protected override void OnFrame(float time, float length)
    {
        foreach (var marker in Owner.GetAllBelow<SetHitPoint>()) marker.SetHitPointName(markers[(int)HitPoint], markers[(int)BossHitPoint]);
    }
}

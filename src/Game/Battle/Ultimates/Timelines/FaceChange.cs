namespace Kelto;

/// <summary>Timeline track that changes the facial expression of the unit that plays the timeline.</summary>
public sealed class FaceChangeTrack : TimelineTrack;

/// <summary>Part of a timeline in which the unit has a certain facial expression.</summary>
public sealed class FaceChangeClip : TemplateClip<FaceChangeBehaviour>;

/// <summary>Changes the facial expression of the unit that plays the timeline.</summary>
public sealed class FaceChangeBehaviour : TimelineBehaviour
{
    [Authored] public FaceExpressionBattle face;

    SkinnedMeshRenderer? faceSkin;

    protected override void OnStarted() => faceSkin = Owner.Child("Face")?.Get<SkinnedMeshRenderer>();

    protected override void OnFrame(float time, float length) => Tools.ChangeFace(faceSkin.OrNull()?.Material, face, "_Diffuse");
}

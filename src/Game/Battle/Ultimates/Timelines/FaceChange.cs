namespace Kelto;

/// <summary>Gives the figure that plays the timeline another face.</summary>
public sealed class FaceChangeTrack : TimelineTrack;

/// <inheritdoc cref="FaceChangeTrack"/>
public sealed class FaceChangeClip : TimelineClip
{
    [Authored] public FaceChangeBehaviour template = new();

    protected override TimelineBehaviour Make(SceneObject owner)
    {
        var behaviour = Copy(template);
        behaviour.faceSkin = owner.Child("Face")?.Get<SkinnedMeshRenderer>();
        return behaviour;
    }
}

/// <inheritdoc cref="FaceChangeTrack"/>
public sealed class FaceChangeBehaviour : TimelineBehaviour
{
    [Authored] public FaceExpressionBattle face;

    public SkinnedMeshRenderer? faceSkin;

    protected override void OnFrame(float time, float length) => Tools.ChangeFace(faceSkin.OrNull()?.Material, face, "_Diffuse");
}

namespace Kelto;

/// <summary>Changes the colour behind everything.</summary>
public sealed class CameraBackGroundColorTrack : TimelineTrack;

/// <inheritdoc cref="CameraBackGroundColorTrack"/>
public sealed class CameraBackGroundColorClip : TimelineClip
{
    [Authored] public CameraBackGroundColorBehaviour template = new();

    protected override TimelineBehaviour Make(SceneObject owner)
    {
        var behaviour = Copy(template);
        behaviour.bottomCamera = owner.Child("EngineCamera/BottomCamera")?.Get<Camera>();
        return behaviour;
    }
}

/// <inheritdoc cref="CameraBackGroundColorTrack"/>
public sealed class CameraBackGroundColorBehaviour : TimelineBehaviour
{
    [Authored] public Color StartColor, EndColor;

    public Camera? bottomCamera;

    protected override void OnFrame(float time, float length) => bottomCamera.OrNull()?.Background = Color.Mix(StartColor, EndColor, time / length);
}

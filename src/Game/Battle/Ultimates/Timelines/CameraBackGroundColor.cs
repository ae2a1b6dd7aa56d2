namespace Kelto;

/// <summary>Track that changes the background colour.</summary>
public sealed class CameraBackGroundColorTrack : TimelineTrack;

/// <inheritdoc cref="CameraBackGroundColorTrack"/>
public sealed class CameraBackGroundColorClip : TemplateClip<CameraBackGroundColorBehaviour>;

/// <inheritdoc cref="CameraBackGroundColorTrack"/>
public sealed class CameraBackGroundColorBehaviour : TimelineBehaviour
{
    [Authored] public Color StartColor, EndColor;

    Camera? bottomCamera;

    protected override void OnStarted() => bottomCamera = Owner.Child("EngineCamera/BottomCamera")?.Get<Camera>();

    protected override void OnFrame(float time, float length) => bottomCamera.OrNull()?.Background = Color.Mix(StartColor, EndColor, time / length);
}

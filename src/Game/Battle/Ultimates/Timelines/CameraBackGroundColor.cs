namespace Kelto;

/// <summary>Timeline track that changes the background colour during an ultimate.</summary>
public sealed class CameraBackGroundColorTrack : TimelineTrack;

/// <summary>Part of a timeline in which the background colour changes.</summary>
public sealed class CameraBackGroundColorClip : TemplateClip<CameraBackGroundColorBehaviour>;

/// <summary>Changes the background colour gradually, from <c>StartColor</c> to <c>EndColor</c>.</summary>
public sealed class CameraBackGroundColorBehaviour : TimelineBehaviour
{
    [Authored] public Color StartColor, EndColor;

    Camera? bottomCamera;

    protected override void OnStarted() => bottomCamera = Owner.Child("EngineCamera/BottomCamera")?.Get<Camera>();

    protected override void OnFrame(float time, float length) => bottomCamera.OrNull()?.Background = Color.Mix(StartColor, EndColor, time / length);
}

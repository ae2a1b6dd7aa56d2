namespace Kelto;

/// <summary>Track whose clips render one layer over the other, whatever their distance from the camera.</summary>
public sealed class CameraLayerActiveTrack : TimelineTrack;

/// <inheritdoc cref="CameraLayerActiveTrack"/>
public sealed class CameraLayerActiveClip : TimelineClip
{
    protected override TimelineBehaviour Make(SceneObject owner) => new CameraLayerActiveBehaviour
    {
        allLayerCamera = owner.Child("EngineCamera/AllLayerCamera"), layerCamera = owner.Child("EngineCamera/LayerCamera"),
    };
}

/// <inheritdoc cref="CameraLayerActiveTrack"/>
public sealed class CameraLayerActiveBehaviour : TimelineBehaviour
{
    public SceneObject? allLayerCamera, layerCamera;

    protected override void OnStarted() => UseLayerCamera(false);

    protected override void OnPlay() => UseLayerCamera(true);

    protected override void OnPause() => UseLayerCamera(false);

    void UseLayerCamera(bool isUsed)
    {
        layerCamera.OrNull()?.ActiveSelf = isUsed;
        allLayerCamera.OrNull()?.ActiveSelf = !isUsed;
    }
}

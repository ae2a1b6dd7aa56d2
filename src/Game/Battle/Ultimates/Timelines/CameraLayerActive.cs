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

    protected override void OnStarted() => Divide(false);

    protected override void OnPlay() => Divide(true);

    protected override void OnPause() => Divide(false);

    void Divide(bool isDivided)
    {
        layerCamera.OrNull()?.ActiveSelf = isDivided;
        allLayerCamera.OrNull()?.ActiveSelf = !isDivided;
    }
}

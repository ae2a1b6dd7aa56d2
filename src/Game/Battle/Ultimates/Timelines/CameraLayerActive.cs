namespace Kelto;

/// <summary>
/// Timeline track that renders the layers of the scene one after the other. A later layer then always covers an earlier one, whatever their distance from the
/// camera.
/// </summary>
public sealed class CameraLayerActiveTrack : TimelineTrack;

/// <summary>Part of a timeline in which the layers of the scene are rendered one after the other, so that a later layer always covers an earlier one.</summary>
public sealed class CameraLayerActiveClip : TimelineClip
{
    protected override TimelineBehaviour Make(SceneObject owner) => new CameraLayerActiveBehaviour
    {
        allLayerCamera = owner.Child("EngineCamera/AllLayerCamera"), layerCamera = owner.Child("EngineCamera/LayerCamera"),
    };
}

/// <summary>Switches from the camera that renders all layers together to the cameras that render one layer over the other.</summary>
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

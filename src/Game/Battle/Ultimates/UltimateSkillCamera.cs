namespace Kelto.UltimateSkill;

/// <summary>Creates the cameras for an ultimate that has a timeline. The timeline moves one camera. The other cameras follow it and render.</summary>
public static class UltimateSkillCamera
{
    public const string CAMERA_NAME = "camera", engineCameraName = "EngineCamera";

    /// <summary>Returns the camera that the timeline of an ultimate moves. It renders nothing: other cameras follow it and render.</summary>
    public static SceneObject CreateCamera(SceneObject parent, bool isActive)
    {
        var camera = parent.Child(CAMERA_NAME) ?? Create(CAMERA_NAME, parent, CameraClear.Depth, 0).Object;
        camera.ActiveSelf = isActive;
        return camera;
    }

    /// <summary>
    /// Creates the cameras that render an ultimate. Normally, one camera renders all objects together. A timeline can use a second group of cameras instead,
    /// which renders the layers one after the other, so that a later layer always covers an earlier one.
    /// </summary>
    public static SceneObject CreateEngineCameras(SceneObject parent, SceneObject camera)
    {
        var holder = new SceneObject(engineCameraName, parent);
        holder.Add<UltimateSkillEngineCamera>().Initialize(camera.Get<Camera>()!);
        Create("TopCamera", holder, CameraClear.Depth, 10);
        Create("BottomCamera", holder, CameraClear.Color, 4);
        Create("AllLayerCamera", holder, CameraClear.Depth, 5, "Default", "UltimateSkillBack", "Enemy", "Sabrel", "UltimateSkillFront");
        var layers = new SceneObject("LayerCamera", holder);
        Create("BackCamera", layers, CameraClear.Depth, 6, "UltimateSkillBack");
        Create("EnemyCamera", layers, CameraClear.Depth, 7, "Enemy");
        Create("SBCamera", layers, CameraClear.Depth, 8, "Sabrel");
        Create("FrontCamera", layers, CameraClear.Depth, 9, "UltimateSkillFront");
        layers.ActiveSelf = false;
        return holder;
    }

    static Camera Create(string name, SceneObject parent, CameraClear clear, int order, params string[] layers)
    {
        var camera = new SceneObject(name, parent).Add<Camera>();
        (camera.Clear, camera.Order, camera.AllowsMultisampling) = (clear, order, false);
        camera.Mask = layers.Aggregate(0, static (mask, layer) => mask | 1 << Layers.GetIndex(layer));
        return camera;
    }
}

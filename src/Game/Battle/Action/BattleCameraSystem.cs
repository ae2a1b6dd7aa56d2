namespace Kelto.BattleScene;

/// <summary>Looks at the battle.</summary>
[Unbuilt]
public sealed class BattleCameraSystem : IGameSystem
{
    public Camera MainCamera { get; private set; } = null!;

    public async Task Initialize()
    {
        var scene = BattleManager.GetInstance()!.battleSceneData!;
        var cameras = await scene.CreateCameraManager();
        MainCamera = cameras.Child("Main Camera")!.Get<Camera>()!;
        var data = scene.CreateCameraData(cameras.Transform);
        MainCamera.Transform.LocalAngles = data.CameraStartRotation;
        MainCamera.Transform.LocalPosition = -MainCamera.Transform.Forward * data.LengthDefault;
    }

    /// <summary>The battle begins.</summary>
    public void BattleStartMovement(float startFov)
    {
    }

    /// <summary>To whose turn it is.</summary>
    public void StartNextCharacterMovement()
    {
    }

    /// <summary>Along the way of an attack.</summary>
    public void StartRouteForwardMovement(int setType)
    {
    }
}

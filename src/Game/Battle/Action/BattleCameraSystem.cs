namespace Kelto.BattleScene;

/// <summary>Looks at the battle.</summary>
[Unbuilt]
public sealed class BattleCameraSystem : IGameSystem
{
    public Camera MainCamera { get; private set; } = null!;

    public async Task Initialize()
    {
        var scene = BattleManager.GetInstance()!.battleSceneData!;
        MainCamera = (await scene.CreateCameraManager()).Child("Main Camera")!.Get<Camera>()!;
        CreateCameraDataAndResetParameters(scene);
    }

    /// <summary>Looks at an arena as that wants it.</summary>
    public void CreateCameraDataAndResetParameters(BattleSceneData scene)
    {
        var data = scene.CreateCameraData(MainCamera.Transform.Parent!);
        MainCamera.Transform.LocalAngles = data.CameraStartRotation;
        MainCamera.Transform.LocalPosition = -MainCamera.Transform.Forward * data.LengthDefault;
        data.Object.Destroy();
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

    /// <summary>To where the player chooses whom to attack.</summary>
    public void StartClickEnemyStateInitMovement()
    {
    }

    /// <summary>To whom she has chosen.</summary>
    public void StartClickOnEnemyMovement()
    {
    }

    /// <summary>The battle or a wave is over.</summary>
    public void StartBattleEndMovement(Action? doneAction) => doneAction?.Invoke();

    public void StartCameraShake(bool isCri, float frequency)
    {
    }
}

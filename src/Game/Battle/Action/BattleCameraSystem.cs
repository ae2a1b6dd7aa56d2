using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Looks at the battle.</summary>
[Unbuilt]
public sealed class BattleCameraSystem : IGameSystem
{
    const string ShakeTag = "_CameraShake";
    const float ShakeStrength = 0.4f;
    const int Swings = 5;

    const float UsualAspect = 16 / 9f;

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
        // On a narrow screen the outermost would not be seen.
        MainCamera.Transform.LocalPosition = -MainCamera.Transform.Forward * (data.LengthDefault * MathF.Max(1, UsualAspect / MainCamera.Aspect));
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

    /// <summary>The blow has fallen, and she leaves.</summary>
    public void StartRouteBackwardMovement()
    {
    }

    /// <summary>The blow falls, in a direction.</summary>
    /// <param name="atkBehavior">Has what she throws, if she does.</param>
    public void StartAttackPointMovement(Vector3 setAttackDirection, AttackMotionStateMachineBehaviour? atkBehavior)
    {
    }

    /// <summary>A blow shakes the picture, a critical one more, unless the player wants it to stand still.</summary>
    public void StartCameraShake(bool isCri, float frequency)
    {
        if (ConfigTools.UserConfig is { optionSetting.IsShakeEffect: false }) return;
        var tuning = ConfigTools.BattleRouteConfig!.BattleCameraConfig;
        var (aside, up, seconds) = isCri ? (tuning.CriLRshake, tuning.CriUDshake, tuning.CrishakeTime) : (tuning.LRshake, tuning.UDshake, tuning.shakeTime);
        Routines.StopAll(ShakeTag);
        MainCamera.StartRoutine(Shake(new Vector3(aside, up, 0) * ShakeStrength, seconds * Swings), ShakeTag);
    }

    IEnumerator Shake(Vector3 way, float seconds)
    {
        var moved = Vector3.Zero;
        try
        {
            for (var time = 0f; time < seconds; time += Clock.UnscaledDelta)
            {
                Move(way * (MathF.Cos(time / seconds * Swings * MathF.PI) * (1 - time / seconds)));
                yield return null;
            }
        }
        finally
        {
            if (MainCamera != null) Move(Vector3.Zero);
        }

        void Move(Vector3 to)
        {
            MainCamera.Transform.Position += MainCamera.Transform.DirectionToWorld(to - moved);
            moved = to;
        }
    }
}

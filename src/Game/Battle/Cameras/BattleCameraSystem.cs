using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// The camera of a battle. Methods such as <see cref="StartNextCharacterMovement"/> move it to a new view. Between these movements it stands still, and the
/// player can turn it.
/// </summary>
public sealed partial class BattleCameraSystem(Fight fight) : CameraSystem, IGameSystem
{
    /// <summary>Factor (0 to 1) that weakens the camera shake in close-ups, because the same shake looks stronger from near.</summary>
    const float CloseUpShake = 0.3f;

    readonly CameraShake shake = new();

    CameraViews views = new();
    Framing framing = null!;
    ViewObstacles obstacles = null!;

    /// <summary>
    /// Horizontal direction from which the player has last looked at the battle, in degrees. After each attack, the camera returns to this direction.
    /// </summary>
    float playerYaw;

    /// <summary>True while the player reads the information about a unit, and the camera shows this unit.</summary>
    bool isShowingInfo;

    public CameraData cameraData { get; private set; } = null!;

    /// <summary>True while the player may turn the camera by dragging with a finger.</summary>
    public bool AllowManualCameraControl { get; set; }

    /// <summary>False while the tutorial does not allow the player to turn the camera.</summary>
    public bool AllowManualCameraControl_Tutorial { get; set; } = true;

    /// <summary>Horizontal direction from which the player looks at the battle, as a vector of length 1.</summary>
    public Vector3 PlayerDirection => Vector3.Transform(Vector3.UnitZ, Angles.AroundAxis(Vector3.UnitY, playerYaw));

    public override bool IsCameraMoving => base.IsCameraMoving || pursuit is not null;

    static BattleSceneData Scene => BattleManager.GetInstance()!.battleSceneData!;

    public async Task Initialize()
    {
        views = await AddressableTools.LoadAssetAsync<CameraViews>("CameraViews.asset") ?? views;
        var cameras = await AddressableTools.LoadAssetAsync<SceneObject>("CameraManager");
        BattleManager.ThrowIfLeft();
        var rig = CustomTransformPrefab.Instantiate(cameras!);
        MainCamera = rig.Child("Main Camera")!.Get<Camera>()!;
        ParticleCamera = rig.Child("Main Camera/ParticleCamera")?.Get<Camera>();
        obstacles = new ViewObstacles(fight, MainCamera);
        CreateCameraDataAndResetParameters(Scene);
    }

    /// <summary>Moves the camera to its first position in an arena, and uses the camera settings of this arena from now on.</summary>
    public void CreateCameraDataAndResetParameters(BattleSceneData scene)
    {
        cameraData.OrNull()?.Object.Destroy();
        cameraData = scene.CreateCameraData(MainCamera.Transform.Parent!);
        framing = new Framing(fight, MainCamera, cameraData);
        playerYaw = cameraData.CameraStartRotation.Y;
        pursuit = null;
        JumpTo(framing.Fit(new CameraView { raise = cameraData.CameraStartRotation.X, distance = cameraData.LengthDefault }, playerYaw, [new Body(cameraData.CameraParentStartPosition, 0, 0)]));
    }

    public void Update()
    {
        AdaptToWindow();
        if (!IsCameraMoving && !isShowingInfo && AllowManualCameraControl_Tutorial) ApplyInput();
        if (pursuit is not null) Follow(pursuit);
        AutoMovement(Clock.Delta);
        obstacles.Update(closeUp is { KeepsOthersVisible: true } ? closeUp.Pose : Goal, RenderedPose.Position, isAttack: pursuit is not null);
        if (closeUp is { KeepsOthersVisible: true, SingleUnit: { } shownUnit }) obstacles.SeeThrough(RenderedPose.Position, [Body.Of(shownUnit)], hidesCompletely: true);
        if (pursuit is not null) KeepVisible(pursuit);
        closeUp?.Update();
        Show(shake.Step() * (IsCloseUp ? CloseUpShake : 1));
    }

    /// <summary>Returns whether other units or rocks hide most of a unit.</summary>
    public bool IsHidden(Character unit) => framing.IsHidden(unit, Pose.Position);

    public override void StopAllAutoMovement()
    {
        (pursuit, obstacles.ShownUnits, closeUp) = (null, null, null);
        shake.Stop();
        base.StopAllAutoMovement();
    }
}

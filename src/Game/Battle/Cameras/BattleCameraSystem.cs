using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// The camera of a battle. Methods such as <see cref="StartNextCharacterMovement"/> move it to a new view.
/// Between these movements it stands still, and the player can turn it.
/// </summary>
public sealed partial class BattleCameraSystem(Fight fight) : CameraSystem, IGameSystem
{
    /// <summary>Factor for camera shake in close-ups, where a shake looks stronger.</summary>
    const float NearShake = 0.3f;

    readonly CameraShake shake = new();

    CameraViews views = new();
    Framing framing = null!;
    Clearing clearing = null!;

    /// <summary>Horizontal direction of the camera in the player's turn, in degrees. After each attack, the camera returns to this direction.</summary>
    float bearing;

    /// <summary>True while the camera shows the unit whose information the player reads.</summary>
    bool isHeld;

    public CameraData cameraData { get; private set; } = null!;

    /// <summary>True while the player may turn the camera by dragging.</summary>
    public bool AllowManualCameraControl { get; set; }

    /// <summary>False while the tutorial does not allow the player to turn the camera.</summary>
    public bool AllowManualCameraControl_Tutorial { get; set; } = true;

    /// <summary>Horizontal direction of the camera in the player's turn, as a vector of length 1.</summary>
    public Vector3 Ahead => Vector3.Transform(Vector3.UnitZ, Angles.About(Vector3.UnitY, bearing));

    public override bool IsCameraMoving => base.IsCameraMoving || follow is not null;

    static BattleSceneData Scene => BattleManager.GetInstance()!.battleSceneData!;

    public async Task Initialize()
    {
        views = await AddressableTools.LoadAssetAsync<CameraViews>("CameraViews.asset") ?? views;
        var cameras = await AddressableTools.LoadAssetAsync<SceneObject>("CameraManager");
        BattleManager.ThrowIfLeft();
        var rig = CustomTransformPrefab.Instantiate(cameras!);
        MainCamera = rig.Child("Main Camera")!.Get<Camera>()!;
        ParticleCamera = rig.Child("Main Camera/ParticleCamera")?.Get<Camera>();
        clearing = new Clearing(fight, MainCamera);
        CreateCameraDataAndResetParameters(Scene);
    }

    /// <summary>Moves the camera to the first view of an arena.</summary>
    public void CreateCameraDataAndResetParameters(BattleSceneData scene)
    {
        cameraData.OrNull()?.Object.Destroy();
        cameraData = scene.CreateCameraData(MainCamera.Transform.Parent!);
        framing = new Framing(fight, MainCamera, cameraData);
        bearing = cameraData.CameraStartRotation.Y;
        follow = null;
        JumpTo(framing.Fit(new CameraView { raise = cameraData.CameraStartRotation.X, distance = cameraData.LengthDefault }, bearing, [new Body(cameraData.CameraParentStartPosition, 0, 0)]));
    }

    public void Update()
    {
        FollowWindow();
        if (!IsCameraMoving && !isHeld && AllowManualCameraControl_Tutorial) Steer();
        if (follow is not null) Follow(follow);
        AutoMovement(Clock.Delta);
        clearing.Update(closeUp is { IsFieldSeen: true } ? closeUp.Pose : Goal, Shown.Position, isAttack: follow is not null);
        if (closeUp is { IsFieldSeen: true, Portrayed: { } portrayed }) clearing.SeeThrough(Shown.Position, [Body.Of(portrayed)], isPicture: true);
        if (follow is not null) Hold(follow);
        closeUp?.Update();
        Show(shake.Step() * (IsClose ? NearShake : 1));
    }

    /// <summary>Returns whether other units or rocks hide most of a unit.</summary>
    public bool IsHidden(Character unit) => framing.IsHidden(unit, Pose.Position);

    public override void StopAllAutoMovement()
    {
        (follow, clearing.Fighters, closeUp) = (null, null, null);
        shake.Stop();
        base.StopAllAutoMovement();
    }
}

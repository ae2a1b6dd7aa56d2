namespace Kelto.BattleScene;

/// <summary>
/// Looks at the battle. The rest of it asks for views (<see cref="StartNextCharacterMovement"/> and its kin); between them it stands still,
/// and the player may turn it.
/// </summary>
public sealed partial class BattleCameraSystem(Fight fight) : CameraSystem, IGameSystem
{
    /// <summary>From nearby a shake looks larger.</summary>
    const float NearShake = 0.3f;

    readonly CameraShake shake = new();

    CameraViews views = new();
    Framing framing = null!;
    Clearing clearing = null!;

    /// <summary>From where the player looks, and where every attack leads back.</summary>
    float bearing;

    /// <summary>It stays with whom the player reads of, as each turn would lead it back to all others.</summary>
    bool isHeld;

    public CameraData cameraData { get; private set; } = null!;

    /// <summary>The player may turn it with her fingers, which have nothing else to do on the field now.</summary>
    public bool AllowManualCameraControl { get; set; }

    /// <summary>No lesson forbids it.</summary>
    public bool AllowManualCameraControl_Tutorial { get; set; } = true;

    /// <summary>Over the field, as the player looks at it.</summary>
    public Vector3 Ahead => Vector3.Transform(Vector3.UnitZ, Angles.About(Vector3.UnitY, bearing));

    public override bool IsCameraMoving => base.IsCameraMoving || follow is not null;

    static BattleSceneData Scene => BattleManager.GetInstance()!.battleSceneData!;

    public async Task Initialize()
    {
        views = await AddressableTools.LoadAssetAsync<CameraViews>("CameraViews.asset") ?? views;
        var rig = await Scene.CreateCameraManager();
        MainCamera = rig.Child("Main Camera")!.Get<Camera>()!;
        ParticleCamera = rig.Child("Main Camera/ParticleCamera")?.Get<Camera>();
        clearing = new Clearing(fight, MainCamera);
        CreateCameraDataAndResetParameters(Scene);
    }

    /// <summary>Looks at an arena as that wants it.</summary>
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

    /// <summary>Whether others or rocks stand before most of somebody.</summary>
    public bool IsHidden(Character unit) => framing.IsHidden(unit, Pose.Position);

    public override void StopAllAutoMovement()
    {
        (follow, clearing.Fighters, closeUp) = (null, null, null);
        shake.Stop();
        base.StopAllAutoMovement();
    }
}

using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace RTE.CharacterEditor;

/// <summary>
/// Previews attacks of the character being edited in an arena of the game. The author sets start position, targets and landing position with the mouse.
/// The editor's own ground is hidden during the preview.
/// </summary>
public sealed class PreviewAttackSystem : Component
{
    /// <summary>Maximum distance from the camera at which the mouse can hit an object, in metres.</summary>
    public const float Far = 1000;

    /// <summary>The drawn path contains only every fifth point of the calculated path.</summary>
    const int PointsApart = 5;

    /// <summary>ID of the enemy that is used if no battle in the tables defines the enemies of an arena.</summary>
    const int AnyFoe = 991;

    static readonly Color solid = Color.Parse("#8fe3ff"), aimed = Color.Parse("#ff7a5c"), own = Color.Parse("#79dcc0");

    readonly LatestLoad latest = new();
    BattleSceneData? arena;
    ClickFallSystem? landingMark;
    int currentBSIndex = -1;

    /// <summary>Model of the attacker, also while its animations are still loading; null if there is none.</summary>
    SceneObject? body;

    AttackPointer pointer = null!;
    (Vector3 Place, Quaternion Turn) view;

    /// <summary>Ground of the editor outside of the preview.</summary>
    [Authored] public SceneObject defaultGround = null!;

    [Authored] public SceneObject modelGroup = null!;
    [Authored] public LineRenderer lineBefore = null!;
    [Authored] public LineRenderer lineAfter = null!;

    /// <summary>True if each new arena comes with the enemies of its first battle. If false, the enemies from the previous arena stay.</summary>
    [Authored] public bool bringsFoes = true;

    /// <summary>Width of the panels on the left minus those on the right, as a fraction (0 to 1) of the screen width.</summary>
    [Authored] public float aside = 0.18f;

    public AttackPreview Preview { get; } = new();

    /// <summary>Names of all arenas.</summary>
    public string[] BattleScenes { get; private set; } = [];

    public PreviewAtkDetectMode DetectMode { get; set; }

    public DragDirection DragDirection { get; set; }

    public bool ShowsColliders { get; set; } = true;

    public bool ShowsLines { get; set; } = true;

    /// <summary>True if the path to the landing position is displayed.</summary>
    public bool ShowsWayBack { get; set; } = true;

    /// <summary>Is called when a position or a target has changed.</summary>
    public Action? Changed { get; set; }

    /// <summary>True while the preview is open.</summary>
    public bool IsOpen => modelGroup.ActiveSelf;

    /// <summary>Creates the attacker from the current values of a data asset.</summary>
    /// <param name="animator">Animator controller for the attacker; null to use the one from the data asset.</param>
    /// <returns>False if the model cannot be created or was replaced during the load.</returns>
    public async Task<bool> InitCharacterInfo(CharacterCompleteAssetMenu look, AnimatorController? animator)
    {
        Preview.RemoveAttacker();
        await AttackPreview.Load();
        body.OrNull()?.DestroyNow();
        if (!IsRunning || new CharacterFactory().CreateCharacterModel(look, "Attacker", isAnimatorOn: true) is not { } model) return false;
        body = model.CharacterGameObject;
        model.Animator?.Controller = animator ?? look.baseAssetMenu!.battleAnimator;
        model.Transform.SetParent(modelGroup.Transform);
        return await Preview.SetAttacker(model, look);
    }

    /// <summary>Opens the preview in an arena. If it is the same arena as before, its targets are still selected.</summary>
    public async Task InitPreviewAttack(int battleSceneIndex)
    {
        (DetectMode, DragDirection) = (PreviewAtkDetectMode.None, DragDirection.Horizontal);
        defaultGround.ActiveSelf = false;
        modelGroup.ActiveSelf = true;
        if (Camera.Main is { } eye) view = (eye.Transform.Position, eye.Transform.Rotation);
        if (arena is not null) LookAround(arena);
        Predict();
        await ChangeBattleScene(battleSceneIndex);
    }

    public void LeavePreviewAttack()
    {
        if (!IsOpen) return;
        latest.Cancel();
        Preview.Stop();
        DetectMode = PreviewAtkDetectMode.None;
        landingMark?.HideMarker();
        modelGroup.ActiveSelf = false;
        defaultGround.ActiveSelf = true;
        Look(view.Place, view.Turn);
    }

    /// <summary>Loads another arena.</summary>
    /// <param name="value">Index in <see cref="BattleScenes"/>.</param>
    public async Task ChangeBattleScene(int value)
    {
        latest.Cancel();
        if (value == currentBSIndex || value >= BattleScenes.Length) return;
        await latest.Run(Fetch(BattleScenes[value]), found =>
        {
            if (found is null) return;
            currentBSIndex = value;
            Build(found);
        });

        async Task<CompletedBSAssetMenu?> Fetch(string name)
        {
            await Task.WhenAll(AttackPreview.Load(), BattlefieldPreset.Instance.InitializeAsync());
            if (landingMark is null)
            {
                var mark = new ClickFallSystem(Preview.Fight);
                await mark.Initialize();
                landingMark ??= mark;
            }
            return await RunTimeEditor.LoadAsset<CompletedBSAssetMenu>($"{CharacterEditorConstData.BATTLESCENE_PATH}/{name}.asset");
        }
    }

    /// <summary>Adds an enemy to the arena. Returns null if the enemy cannot be loaded or the arena was changed during the load.</summary>
    public async Task<Character?> AddFoe(Vector3 place, Quaternion turn, int id = AnyFoe)
    {
        var own = arena;
        var look = await new CharacterFactory().LoadCharacterCompleteAsset(EnemyPreset.Instance.Find(id)?.prefab);
        if (look is null || arena != own) return null;
        var foe = await Preview.AddFoe(look, place, turn);
        foe?.model!.Transform.SetParent(modelGroup.Transform);
        return foe;
    }

    /// <summary>Calculates and draws the attacker's path again.</summary>
    public void Predict()
    {
        Preview.Predict();
        Draw(lineBefore, Preview.WayThere);
        Draw(lineAfter, Preview.WayBack);
        if (Preview.Attacker is { } attacker)
            landingMark?.ShowMarker(Preview.Landing, attacker.ColliderRadius, !landingMark.CheckOverLap(Preview.Landing));
        Changed?.Invoke();
    }

    /// <summary>Adds the enemy that the ray hits to the targets, or removes it. Returns false if the ray hits no enemy.</summary>
    public bool ToggleTarget(Ray ray)
    {
        if (!Preview.Fight.RaycastNearestEnemy(ray, out var foe, Far)) return false;
        Preview.Toggle(foe.transform.Object.Get<CharacterOnClick>()!.character!);
        Predict();
        return true;
    }

    /// <summary>Sets the landing position to the point where the ray hits the ground or a block. Returns false if it hits neither.</summary>
    public bool ChooseLanding(Ray ray)
    {
        if (!Preview.Fight.RaycastHDO(ray, out var ground, Far)) return false;
        Preview.Landing = ground.point with { Y = Tools.GetHDOHeight(ground.transform.Object.Layer) };
        Predict();
        return true;
    }

    /// <summary>Starts the attack. Returns false if there is no target or an attack is still running.</summary>
    public bool StartAttack(bool isWeaponSkill)
    {
        DetectMode = PreviewAtkDetectMode.None;
        return Preview.Run(isWeaponSkill);
    }

    protected override void OnCreated()
    {
        pointer = new AttackPointer(this);
        BattleScenes = [.. OpenArena.FindAll().Select(static arena => arena.Name)];
    }

    protected override void OnUpdate()
    {
        if (!IsOpen || Preview.Attacker is not { } attacker) return;
        DrawOutlines(attacker);
        lineBefore.Object.ActiveSelf = ShowsLines && lineBefore.PointCount > 0;
        lineAfter.Object.ActiveSelf = ShowsLines && ShowsWayBack && lineAfter.PointCount > 0;
        if (!Questions.AreOpen && Camera.Main is { } eye) pointer.Update(attacker, eye);
    }

    protected override void OnDestroyed()
    {
        latest.Cancel();
        Preview.Stop();
    }

    static void Draw(LineRenderer line, IEnumerable<List<Vector3>> way)
    {
        line.Points = [.. way.SelectMany(static part => part.Where((_, i) => i % PointsApart == 0 || i == part.Count - 1))];
        line.Repeats = 0;
        for (var i = 1; i < line.PointCount; i++) line.Repeats += Vector3.Distance(line[i - 1], line[i]);
    }

    static void Look(Vector3 place, Quaternion turn)
    {
        if (Camera.Main is not { } eye) return;
        (eye.Transform.Position, eye.Transform.Rotation) = (place, turn);
        RTECamera.Initialize(eye);
    }

    /// <summary>Places the camera as in the player's turn, but with the arena in the middle of the area without panels.</summary>
    void LookAround(BattleSceneData arena)
    {
        const float height = 0.84f, usualAspect = 16 / 9f;
        if (Camera.Main is not { } eye) return;
        var begin = arena.GetAssetMenu()!.CreateCameraData();
        var turn = Angles.ToRotation(begin.CameraStartRotation with { X = begin.AIFollowDepressionAngle });
        // A narrow screen needs a larger distance. The square root limits it, so that the bamboo around the arena does not hide the view.
        var distance = begin.LengthMax * height / eye.GetVisibleHeight(1) * MathF.Max(1, MathF.Sqrt(usualAspect / eye.Aspect));
        begin.Object.Destroy();
        var shift = Vector3.UnitX * (aside / 2 * eye.GetVisibleHeight(distance) * eye.Aspect);
        Look(Vector3.Transform(-Vector3.UnitZ * distance - shift, turn), turn);
    }

    void Build(CompletedBSAssetMenu found)
    {
        Preview.Enter(null, !bringsFoes);
        arena?.BattleFieldRoot?.DestroyNow();
        arena?.CharacterRoot?.DestroyNow();
        arena = new BattleSceneData(found);
        arena.BattleFieldRoot!.Transform.SetParent(modelGroup.Transform);
        arena.CharacterRoot!.Transform.SetParent(modelGroup.Transform);
        Preview.Enter(arena, !bringsFoes);
        Preview.Start = Preview.Landing = found.Sabrels.Count > 0 ? found.Sabrels[0].position : Vector3.Zero;
        LookAround(arena);
        Predict();
        if (bringsFoes) AddFoes(found).Forget();
    }

    Task AddFoes(CompletedBSAssetMenu found)
    {
        var row = Array.Find(BattlefieldPreset.Instance.Datas, row => row.prefabPath == found.Name);
        return Task.WhenAll(found.Enemys.Select((place, i) => AddFoe(place.position, Angles.ToRotation(place.rotationEuler), i < row?.enemyPresetID.Length ? row.enemyPresetID[i] : AnyFoe)));
    }

    void DrawOutlines(Character attacker)
    {
        if (!ShowsColliders) return;
        foreach (var piece in Preview.Fight.Terrain.AllBattleHDO) ColliderOutline.Draw(piece, solid);
        foreach (var foe in Preview.Foes) ColliderOutline.Draw(foe.Cylinder, Preview.Targets.Contains(foe) ? aimed : solid);
        ColliderOutline.Draw(attacker.Cylinder, own);
    }
}

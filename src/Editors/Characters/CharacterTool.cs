namespace RTE.CharacterEditor;

/// <summary>Base class of the character editors. It opens, displays and saves a character, and previews its attacks.</summary>
public abstract class CharacterTool : Tool
{
    protected const string Seen = "左鍵 拖她到別處　Alt + 左鍵 繞著看　右鍵 + WASD 飛行　中鍵 平移　滾輪 遠近　F 對準";

    /// <summary>Highest number of a skin, because keys have two digits for it.</summary>
    protected const int LastNumber = 99;

    // Size of a character that fits into the usual camera view, in metres.
    const float UsualHeight = 1.8f, UsualWidth = 2.4f;

    static readonly Color roomColor = Color.Parse("#8fe3ff");

    readonly BindPose pose = new();
    float distance = 1;

    [Authored] public Camera view = null!;
    [Authored] public SceneObject nowCharacter = null!;
    [Authored] public SceneObject outside = null!;
    [Authored] public SceneObject inside = null!;
    [Authored] public MotionPlayer player = null!;
    [Authored] public Button home = null!;
    [Authored] public Text key = null!;
    [Authored] public Text title = null!;
    [Authored] public Button tryAttack = null!;
    [Authored] public MotionList motions = null!;
    [Authored] public EditBaseMenuUI editBase = null!;
    [Authored] public Toggle showsGrid = null!;
    [Authored] public Toggle tPose = null!;
    [Authored] public Toggle showsRoom = null!;
    [Authored] public Button focus = null!;
    [Authored] public PreviewAttackMenuUI previewAttack = null!;

    public ParamSystem ParamCtrlSystem { get; private set; } = null!;

    public override bool HasChanges => ParamCtrlSystem?.HasChanges == true;

    /// <summary>All cameras that show the character.</summary>
    protected virtual Camera[] Cameras => [view];

    public override Task<bool> Save() => Store(null);

    /// <summary>
    /// Updates the lists of dresses, materials and weapons, because another tool can have added some. Reloads the character if it has no unsaved changes.
    /// </summary>
    protected override void OnContentRenewed()
    {
        if (ParamCtrlSystem.CurrentCharacter is not null) editBase.Show(ParamCtrlSystem);
        if (!HasChanges) Renew().Forget();
    }

    /// <param name="keepsChanges">True for an automatic reload. If the author changes something during the load, the loaded data is then ignored.</param>
    public async Task Open(KnownLook look, bool keepsChanges = false)
    {
        var isNew = look != ParamCtrlSystem.Look;
        if (!await ParamCtrlSystem.SetCurrentCharacter(look, keepsChanges) || !IsRunning) return;
        if (isNew) StepBack();
        (key.Value, title.Value) = (look.Key, look.Name);
        OnOpened(look);
        editBase.Show(ParamCtrlSystem);
        ShowMotions();
    }

    protected virtual void OnOpened(KnownLook look) { }

    protected override void OnStarted()
    {
        ParamCtrlSystem = new ParamSystem(nowCharacter) { Rebuilt = TakeModel };
        RTECamera.Initialize(view);
        tryAttack.Clicked = () => PreviewAttack().Forget();
        focus.Clicked = () => RTECamera.Focus(RunTimeEditor.SelectionGameObjects);
        showsGrid.Changed = isOn => view.Get<GridRender>()!.Enabled = isOn;
        tPose.Changed = isOn => pose.Show(ParamCtrlSystem.CurrentCharacter, isOn);
        motions.Chosen = played => player.Show(ParamCtrlSystem.CurrentCharacter, played);
        editBase.MotionsChanged = ShowMotions;
    }

    protected override void OnUpdate()
    {
        RTECamera.Update();
        base.OnUpdate();
        tryAttack.Interactable = ParamCtrlSystem.CurrentBaseAM?.battleAnimator is not null;
        if (showsRoom is { IsOn: true, IsRunning: true } && ParamCtrlSystem.CurrentCharacterInstance?.Get<CylinderBattleCollider>() is { } taken)
            ColliderOutline.Draw(taken, roomColor);
    }

    /// <summary>Shows the character outdoors with its battle animations, or in a room with its dormitory animations.</summary>
    protected void Go(bool isBattle)
    {
        (outside.ActiveSelf, inside.ActiveSelf) = (isBattle, !isBattle);
        tPose.SetQuietly(false);
        player.IsArmed = isBattle;
        ParamCtrlSystem.SetupCurrentRTAnimator(isBattle);
    }

    protected void ShowMotions() => motions.Show(ParamCtrlSystem.CurrentAnimator, ParamCtrlSystem.GetKeys);

    /// <param name="newKey">Key of a new skin, to which the changes are saved; null for the skin that is open.</param>
    protected Task<bool> Store(string? newKey) => Cover(async () =>
    {
        if (ParamCtrlSystem.Look is not { } look || !await SaveSystem.Save(ParamCtrlSystem, newKey)) return false;
        if (!IsRunning) return true;
        var time = player.Time;
        ParamCtrlSystem.Release();
        await Open((await KnownLook.LoadAll(look.IsAtHome)).First(stored => stored.Key == (newKey ?? look.Key)));
        player.Time = time;
        foot.Say(newKey is null ? "存好了，遊戲裡已經換成新的。" : $"存成 {newKey} 了，表格裡可以用這個名字。");
        return true;
    });

    /// <summary>Returns the lowest free number for a new skin of the open character, such as "03"; null if there is none up to <c>LastNumber</c>.</summary>
    protected string? FindFreeNumber()
        => Enumerable.Range(1, LastNumber).Select(static number => $"{number:00}").FirstOrDefault(number => !HasFile(ParamCtrlSystem.Look!.Person + number));

    /// <summary>Returns true if a skin with this key exists, or if it is the open one, which may be new.</summary>
    protected bool HasFile(string key)
        => key == ParamCtrlSystem.Look!.Key || RunTimeEditor.FileExists($"{CharacterEditorConstData.COMPLETE_ASSETMENU_PATH}/{key}.asset");

    /// <summary>Moves the cameras away from a large character until it is completely visible.</summary>
    void StepBack()
    {
        var size = ParamCtrlSystem.CurrentCharacterInstance!.GetAllBelow<ModelRenderer>().Select(static shape => shape.Bounds).Aggregate(Bounds.Empty, static (all, one) => all.Including(one)).Size;
        var wanted = MathF.Max(1, MathF.Max(size.Y / UsualHeight, MathF.Max(size.X, size.Z) / UsualWidth));
        foreach (var camera in Cameras) camera.Transform.LocalPosition *= wanted / distance;
        distance = wanted;
        RTECamera.Initialize(view);
    }

    async Task PreviewAttack()
    {
        var opening = previewAttack.ShowUI(ParamCtrlSystem.CurrentCompleteAM!, ParamCtrlSystem.BuildAnimator());
        while (!opening.IsCompleted && IsRunning)
        {
            foot.Say("正在準備攻擊預覽…");
            await MainThread.NextFrame();
        }
        await opening;
    }

    void TakeModel()
    {
        tPose.SetQuietly(false);
        player.Take(ParamCtrlSystem.CurrentCharacter);
        RunTimeEditor.activeObject = ParamCtrlSystem.CurrentCharacterInstance;
    }

    async Task Renew()
    {
        if (await ParamCtrlSystem.IsOutdated() && IsRunning && !HasChanges) await Open(ParamCtrlSystem.Look!, keepsChanges: true);
    }
}

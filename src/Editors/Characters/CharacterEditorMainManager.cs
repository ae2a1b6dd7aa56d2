namespace RTE.CharacterEditor;

/// <summary>
/// Where characters are worked on: somebody is chosen, seen in her movements, changed on two pages, tried in an attack and stored.
/// What is changed lives in <see cref="ParamSystem"/> until then.
/// </summary>
public sealed class CharacterEditorMainManager : Tool
{
    const string Seen = "左鍵 拖她到別處　Alt + 左鍵 繞著看　右鍵 + WASD 飛行　中鍵 平移　滾輪 遠近　F 對準";

    // What the cameras are placed for.
    const float UsualHeight = 1.8f, UsualWidth = 2.4f;

    static readonly Color roomColor = Color.Parse("#8fe3ff");

    float distance = 1;
    readonly BindPose pose = new();
    MotionKeys? shown;

    [Authored] public Camera view = null!;
    [Authored] public SceneObject nowCharacter = null!;
    [Authored] public SceneObject outside = null!;
    [Authored] public SceneObject inside = null!;
    [Authored] public MotionPlayer player = null!;
    [Authored] public Button home = null!;
    [Authored] public Text key = null!;
    [Authored] public Text title = null!;
    [Authored] public Button saveAs = null!;
    [Authored] public Button save = null!;
    [Authored] public Button tryAttack = null!;
    [Authored] public Toggle battle = null!;
    [Authored] public Toggle dorm = null!;
    [Authored] public Toggle basePage = null!;
    [Authored] public Toggle keyPage = null!;
    [Authored] public MotionList motions = null!;
    [Authored] public EditBaseMenuUI editBase = null!;
    [Authored] public EditCompleteMenuUI editComplete = null!;
    [Authored] public BodyPoints points = null!;
    [Authored] public Toggle showsPoints = null!;
    [Authored] public Toggle showsGrid = null!;
    [Authored] public Toggle showsRoom = null!;
    [Authored] public Toggle tPose = null!;
    [Authored] public Button focus = null!;
    [Authored] public SceneObject busy = null!;
    [Authored] public PreviewAttackMenuUI previewAttack = null!;

    public ParamSystem ParamCtrlSystem { get; private set; } = null!;

    public override bool HasChanges => ParamCtrlSystem?.HasChanges == true;

    public override Task<bool> Save() => Store(null);

    /// <summary>Somebody else may have written what she is made of.</summary>
    public override void OnContentRenewed()
    {
        if (!HasChanges) Renew().Forget();
    }

    public async Task Open(KnownLook look)
    {
        var isNew = look != ParamCtrlSystem.Look;
        if (!await ParamCtrlSystem.SetCurrentCharacter(look) || !IsRunning) return;
        if (isNew) StepBack();
        (key.Value, title.Value) = (look.Key, look.Name);
        dorm.Interactable = !look.IsFoe;
        if (look.IsFoe && dorm.IsOn) battle.IsOn = true;
        editBase.Show(ParamCtrlSystem);
        ShowMotions();
    }

    protected override void OnStarted()
    {
        ParamCtrlSystem = new ParamSystem(nowCharacter) { Rebuilt = TakeModel };
        RTECamera.Initialize(view);
        home.Clicked = () => Choose().Forget();
        save.Clicked = () => Save().Forget();
        saveAs.Clicked = () => StoreAs().Forget();
        tryAttack.Clicked = () => previewAttack.ShowUI(ParamCtrlSystem.CurrentCompleteAM!, ParamCtrlSystem.BuildAnimator()).Forget();
        battle.Changed = _ => SwitchMode();
        keyPage.Changed = _ => ShowPage();
        focus.Clicked = () => RTECamera.Focus(RunTimeEditor.SelectionGameObjects);
        showsGrid.Changed = isOn => view.Get<GridRender>()!.Enabled = isOn;
        showsPoints.Changed = isOn => points.Object.ActiveSelf = isOn;
        tPose.Changed = isOn => pose.Show(ParamCtrlSystem.CurrentCharacter, isOn);
        points.Chosen = editComplete.SetPart;
        motions.Chosen = played => player.Show(ParamCtrlSystem.CurrentCharacter, played);
        editBase.MotionsChanged = ShowMotions;
        editComplete.Changed = ParamCtrlSystem.MarkChanged;
        editComplete.CopyTypeAsked = kind => CopyKeys(kind).Forget();
        ShowPage();
        Begin().Forget();
    }

    protected override void OnUpdate()
    {
        RTECamera.Update();
        save.Interactable = HasChanges;
        saveAs.Interactable = tryAttack.Interactable = ParamCtrlSystem.CurrentCharacter is not null;
        if (player.Motion is { } motion && motion != shown) ShowKeys(motion);
        points.Show(ParamCtrlSystem.CurrentCharacter, keyPage.IsOn ? editComplete.ChosenPart : null);
        if (showsRoom is { IsOn: true, IsRunning: true } && ParamCtrlSystem.CurrentCharacterInstance?.Get<CylinderBattleCollider>() is { } taken) ColliderOutline.Draw(taken, roomColor);
    }

    /// <summary>Until all of her is seen.</summary>
    void StepBack()
    {
        var size = ParamCtrlSystem.CurrentCharacterInstance!.GetAllBelow<ModelRenderer>().Select(static shape => shape.Bounds).Aggregate(Bounds.Empty, static (all, one) => all.Including(one)).Size;
        var wanted = MathF.Max(1, MathF.Max(size.Y / UsualHeight, MathF.Max(size.X, size.Z) / UsualWidth));
        foreach (var camera in (Camera[])[view, editComplete.timeline.film!]) camera.Transform.Position *= wanted / distance;
        distance = wanted;
        RTECamera.Initialize(view);
    }

    void TakeModel()
    {
        tPose.SetQuietly(false);
        player.Take(ParamCtrlSystem.CurrentCharacter);
        RunTimeEditor.activeObject = ParamCtrlSystem.CurrentCharacterInstance;
    }

    async Task Renew()
    {
        if (await ParamCtrlSystem.IsOutdated() && IsRunning && !HasChanges) await Open(ParamCtrlSystem.Look!);
    }

    async Task Begin()
    {
        await WeaponTypePreset.Instance.InitializeAsync();
        if (IsRunning && !RunTimeEditor.IsReleased) await Choose();
    }

    async Task Choose()
    {
        if (await MayLeave() && IsRunning && await SelectMenuUI.Choose("選擇角色") is { } look && IsRunning) await Open(look);
    }

    void SwitchMode()
    {
        (outside.ActiveSelf, inside.ActiveSelf) = (battle.IsOn, !battle.IsOn);
        tPose.SetQuietly(false);
        ParamCtrlSystem.SetupCurrentRTAnimator(battle.IsOn);
        ShowMotions();
    }

    void ShowMotions() => motions.Show(ParamCtrlSystem.CurrentAnimator, ParamCtrlSystem.GetKeys);

    void ShowKeys(MotionKeys motion)
    {
        shown = motion;
        motions.Mark(motion.Name);
        editComplete.Show(player, motion, ParamCtrlSystem.IsBattle);
    }

    void ShowPage()
    {
        editBase.Object.ActiveSelf = !keyPage.IsOn;
        editComplete.Object.ActiveSelf = keyPage.IsOn;
        // The timeline lies below the list of movements, too.
        ((RectTransform)motions.Transform).InsetMin = new Vector2(0, keyPage.IsOn ? 402 : 30);
        foot.Usual = (keyPage.IsOn ? "空白鍵 播放　拖 改時刻　雙擊 新增　Del 刪除　" : "") + Seen;
    }

    async Task StoreAs()
    {
        var person = ParamCtrlSystem.Look!.Person;
        if (await Questions.AskName("另存成新造型", person) is not { } written || !IsRunning) return;
        // The parts of a key are told apart by their lines.
        var name = written.Replace('_', '-');
        if (RunTimeEditor.FileExists($"{CharacterEditorConstData.COMPLETE_ASSETMENU_PATH}/{person}{name}.asset")) await Questions.Tell("沒有儲存", "檔案已存在，請重新命名");
        else await Store(person + name);
    }

    async Task<bool> Store(string? newKey)
    {
        if (ParamCtrlSystem.Look is not { } look) return false;
        // What would be changed meanwhile would be lost.
        (busy.ActiveSelf, editComplete.Enabled) = (true, false);
        try
        {
            if (!await SaveSystem.Save(ParamCtrlSystem, newKey)) return false;
        }
        finally
        {
            if (IsRunning) (busy.ActiveSelf, editComplete.Enabled) = (false, true);
        }
        if (!IsRunning) return true;
        var time = player.Time;
        ParamCtrlSystem.Release();
        await Open(newKey is null ? look : look with { Key = newKey });
        player.Time = time;
        foot.Say(newKey is null ? "存好了，遊戲裡已經換成新的。" : $"存成 {newKey} 了，表格裡可以用這個名字。");
        return true;
    }

    /// <summary>Takes over the keys of somebody else in all movements that both have.</summary>
    async Task CopyKeys(KeyKind kind)
    {
        if (await SelectMenuUI.Choose("複製誰的關鍵？") is not { } other || !IsRunning) return;
        var isAll = await Questions.Ask("複製關鍵", $"要複製{other.Name}的所有種類，還是只有{kind.GetDescription()}？", "所有種類", $"只有{kind.GetDescription()}");
        if (!IsRunning) return;
        var count = await ParamCtrlSystem.CopyKeys(other, isAll ? null : kind);
        editComplete.RefreshKeyListUI();
        foot.Say($"複製了 {count} 個動作的關鍵。");
    }
}

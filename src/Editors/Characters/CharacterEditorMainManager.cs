namespace RTE.CharacterEditor;

/// <summary>
/// Character editor. The author selects a character, edits its data and keyframes on two pages, previews its attacks and saves it.
/// <see cref="ParamSystem"/> contains the unsaved changes.
/// </summary>
public sealed class CharacterEditorMainManager : CharacterTool
{
    MotionKeys? shown;

    [Authored] public Button saveAs = null!;
    [Authored] public Toggle battle = null!;
    [Authored] public Toggle dorm = null!;
    [Authored] public Toggle basePage = null!;
    [Authored] public Toggle keyPage = null!;
    [Authored] public EditCompleteMenuUI editComplete = null!;
    [Authored] public BodyPoints points = null!;
    [Authored] public Toggle showsPoints = null!;

    protected override Camera[] Cameras => [view, editComplete.timeline.film!];

    protected override void OnOpened(KnownLook look)
    {
        dorm.Interactable = !look.IsFoe;
        if (look.IsFoe && dorm.IsOn) battle.IsOn = true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        home.Clicked = () => Choose().Forget();
        saveAs.Clicked = () => StoreAs().Forget();
        battle.Changed = _ => SwitchMode();
        keyPage.Changed = _ => ShowPage();
        showsPoints.Changed = isOn => points.Object.ActiveSelf = isOn;
        points.Chosen = editComplete.SetPart;
        editComplete.Changed = ParamCtrlSystem.MarkChanged;
        editComplete.CopyTypeAsked = kind => CopyKeys(kind).Forget();
        editComplete.Show(player, null, fights: true);
        ShowPage();
        Begin().Forget();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        saveAs.Interactable = ParamCtrlSystem.CurrentCharacter is not null;
        editComplete.Enabled = !IsBusy;
        if (player.Motion is { } motion && motion != shown) ShowKeys(motion);
        points.Show(ParamCtrlSystem.CurrentCharacter, keyPage.IsOn ? editComplete.ChosenPart : null);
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
        Go(battle.IsOn);
        ShowMotions();
    }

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
        // The timeline needs the space below the list of animations: make the list shorter.
        ((RectTransform)motions.Transform).InsetMin = new Vector2(0, keyPage.IsOn ? 402 : 30);
        foot.Usual = (keyPage.IsOn ? "空白鍵 播放　拖 改時刻　雙擊 新增　Del 刪除　" : "") + Seen;
    }

    async Task StoreAs()
    {
        var (person, written) = (ParamCtrlSystem.Look!.Person, FindFreeNumber() ?? "");
        while (true)
        {
            if (await Questions.AskName("另存成新造型", person, written) is not { } typed || !IsRunning) return;
            written = typed;
            // Underscores separate the parts of a character key, so the typed name cannot contain them.
            var key = person + typed.Replace('_', '-');
            if (!HasFile(key))
            {
                await Store(key);
                return;
            }
            await Questions.Tell("沒有儲存", "檔案已存在，請重新命名");
            if (!IsRunning) return;
        }
    }

    /// <summary>
    /// Copies keyframes from another character, for all animations that both characters have. The author selects whether to copy all kinds or only this one.
    /// </summary>
    async Task CopyKeys(KeyKind kind)
    {
        if (await SelectMenuUI.Choose("複製誰的關鍵影格？") is not { } other || !IsRunning) return;
        const string All = "所有種類";
        if (await Questions.Choose($"用{other.Name}的關鍵影格換掉原本的", [$"只有{kind.GetDescription()}", All]) is not { } picked || !IsRunning) return;
        var count = await ParamCtrlSystem.CopyKeys(other, picked == All ? null : kind);
        editComplete.RefreshKeyListUI();
        foot.Say($"複製了 {count} 個動作的關鍵影格。");
    }
}

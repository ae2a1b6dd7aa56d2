namespace RTE.CharacterEditor;

/// <summary>
/// Character editor with four steps: the character in battle, its battle skins, the character in the dormitory, and its dormitory skins.
/// Each step shows only the values that it needs.
/// </summary>
public sealed class CharacterEditorManager : CharacterTool
{
    const string Reminder = "提醒";

    CharacterMode? mode;
    KnownLook[] looks = [];
    Rows<CharFileBtnUIStruct> people = null!, wardrobe = null!;

    [Authored] public SceneObject menuUI = null!;
    [Authored] public List<Button> modes = [];
    [Authored] public SceneObject rootUI = null!;
    [Authored] public SceneObject tools = null!;
    [Authored] public Text modeName = null!;
    [Authored] public Button changeMode = null!;
    [Authored] public Text changeModeText = null!;
    [Authored] public SceneObject creating = null!;
    [Authored] public InputField search = null!;
    [Authored] public RectTransform peopleList = null!;
    [Authored] public CharFileBtnUIStruct person = null!;
    [Authored] public SceneObject looksPanel = null!;
    [Authored] public CharFileBtnUIStruct look = null!;
    [Authored] public Button add = null!;
    [Authored] public Button delete = null!;

    /// <summary>
    /// Saves the character. For the first battle skin, this also writes a file for the duel server, which runs battles between players. That server does not
    /// need the other skins.
    /// </summary>
    public override async Task<bool> Save()
    {
        var newcomer = ParamCtrlSystem.Look?.NewFigure;
        if (newcomer is not null && ParamCtrlSystem.Fights == WeaponType.Null)
        {
            await Questions.Tell(Reminder, "請先選擇戰鬥動作的類型。");
            return false;
        }
        if (!await base.Save()) return false;
        if (newcomer is not null && IsRunning)
        {
            await Refresh();
            foot.Say($"{newcomer} 加入了。表格 Sabrel 裡還要有她的一行，編號一樣。");
        }
        if (ParamCtrlSystem.Look is { IsAtHome: false } stored && stored.Key.EndsWith("_01", StringComparison.Ordinal))
            DuelCharacter.AssetMenuToJson(ParamCtrlSystem.CurrentBaseAM!, stored.Person + "00");
        return true;
    }

    /// <summary>Updates the lists, because another tool can have added or deleted skins.</summary>
    protected override void OnContentRenewed()
    {
        base.OnContentRenewed();
        Refresh().Forget();
    }

    public async Task ShowUI(CharacterMode chosen)
    {
        mode = chosen;
        search.SetQuietly("");
        ShowMode();
        // Clear the lists, so that the author cannot select a character from the previous list while the new one is being loaded.
        looks = [];
        ShowLists();
        await Refresh();
        if (IsRunning && mode == chosen && looks is [var first, ..]) await Open(first);
    }

    protected override void OnOpened(KnownLook opened)
    {
        editBase.Object.ActiveSelf = true;
        ShowLists();
        if (opened.NewFigure is not null) foot.Say("新角色：先選戰鬥動作的類型，再儲存。");
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        (people, wardrobe) = (new(person), new(look));
        foreach (var (number, button) in modes.Index()) button.Clicked = () => ShowUI(CharacterMode.All[number]).Forget();
        home.Clicked = () => ReturnMenu().Forget();
        save?.Clicked = () => SaveCharacter().Forget();
        add.Clicked = () => AddLook().Forget();
        delete.Clicked = () => DeleteCharacter().Forget();
        changeMode.Clicked = () => SwitchList(isPreview: creating.ActiveSelf);
        search.Changed = _ => ShowLists();
        ShowMode();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        add.Interactable = ParamCtrlSystem.CurrentCharacter is not null;
    }

    void ShowMode()
    {
        menuUI.ActiveSelf = mode is null;
        rootUI.ActiveSelf = tools.ActiveSelf = home.Object.ActiveSelf = mode is not null;
        (modeName.Value, key.Value, title.Value) = (mode?.Name ?? "角色分步", mode is null ? "要做哪一步？" : "", "");
        view.Get<GridRender>()!.Enabled = mode is not null && showsGrid.IsOn;
        editBase.Object.ActiveSelf = false;
        foot.Usual = mode is null ? "左鍵 選一步" : Seen;
        if (mode is null) return;
        Go(!mode.IsAtHome);
        editBase.ShowOnly(mode.Sections);
        // Turn the character further to the side for battles, because players see units from the side there.
        nowCharacter.Transform.LocalAngles = new Vector3(0, mode.IsAtHome ? 138 : 112, 0);
        tryAttack.Object.ActiveSelf = showsRoom.Object.ActiveSelf = !mode.IsAtHome;
        looksPanel.ActiveSelf = mode.HasLooks;
        peopleList.InsetMin = new Vector2(2, mode.HasLooks ? 321 : 2);
        SwitchList(isPreview: false);
    }

    /// <summary>Switches between the list of characters and the list of animations. The button shows the name of the other list.</summary>
    void SwitchList(bool isPreview)
    {
        (creating.ActiveSelf, motions.Object.ActiveSelf) = (!isPreview, isPreview);
        changeModeText.Value = isPreview ? "創建角色" : "動作預覽";
    }

    async Task Refresh()
    {
        if (mode is not { } chosen) return;
        await WeaponTypePreset.Instance.InitializeAsync();
        var found = await KnownLook.LoadAll(chosen.IsAtHome);
        if (!IsRunning || mode != chosen) return;
        looks = chosen.TakesNewcomers ? [.. found, .. CharacterLine.FindNewcomers()] : found;
        ShowLists();
    }

    void ShowLists()
    {
        var now = ParamCtrlSystem.Look;
        people.Clear();
        foreach (var one in looks.DistinctBy(static one => one.Person).Where(one => $"{one.Name} {one.Key}".Contains(search.Value, StringComparison.OrdinalIgnoreCase)))
            people.Add().Show(one, one.Person == now?.Person, () => Choose(one, "確定要更換角色模型？請確定已經存檔。").Forget());
        wardrobe.Clear();
        foreach (var one in looks.Where(one => one.Person == now?.Person))
            wardrobe.Add().Show(one, one == now, () => Choose(one, "確定要更換角色？請確定已經存檔。").Forget());
        delete.Interactable = now is not null && CharacterLine.Find(now.Key, "") is { IsFurther: true };
    }

    async Task Choose(KnownLook wanted, string question)
    {
        if (wanted != ParamCtrlSystem.Look && await MayDrop(question)) await Open(wanted);
    }

    async Task<bool> MayDrop(string question) => (!HasChanges || await Questions.Ask(Reminder, question, losesWork: true)) && IsRunning;

    async Task SaveCharacter()
    {
        if (WouldLose() && await Questions.Ask(Reminder, "確定儲存角色？修改的設定將蓋過原本的設定") && IsRunning) await Save();
    }

    /// <summary>Saves the displayed character as a new skin with the lowest free number.</summary>
    async Task AddLook()
    {
        var person = ParamCtrlSystem.Look!.Person;
        if (FindFreeNumber() is not { } free) await Questions.Tell(Reminder, $"{person}01 到 {LastNumber} 都有了，請先刪除不用的。");
        else if (await Store(person + free) && IsRunning) await Refresh();
    }

    async Task DeleteCharacter()
    {
        if (ParamCtrlSystem.Look is not { } gone) return;
        if (gone.IsInTables) await Questions.Tell(Reminder, $"表格裡還有 {gone.Key}，請先改表格。");
        else if (await Questions.Ask(Reminder, "確定刪除角色？", losesWork: true) && IsRunning) await Cover(async () =>
        {
            if (!await SaveSystem.Delete(gone) || !IsRunning) return false;
            ParamCtrlSystem.Release();
            await Refresh();
            if (!IsRunning || looks.FirstOrDefault(one => one.Person == gone.Person) is not { } other) return true;
            await Open(other);
            foot.Say($"{gone.Key} 刪掉了。");
            return true;
        });
    }

    async Task ReturnMenu()
    {
        if (!await MayDrop("確定要返回主選單？請確定是否已存檔。")) return;
        mode = null;
        ParamCtrlSystem.Release();
        ShowMode();
    }
}

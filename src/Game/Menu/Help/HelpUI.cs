namespace Kelto.MainScene;

/// <summary>The help panel, with a list of chapters and the text of the selected page.</summary>
public sealed class HelpUI : Component
{
    const float ScrollSeconds = 0.3f;

    [Authored] public HelpRegionButton HelpRegionButton = null!;
    [Authored] public ScrollView regionField = null!, textField = null!;
    [Authored] public Button btn_Close = null!;
    [Authored] public Text t_name = null!, t_ShowText = null!;

    /// <summary>The frame around the picture of a page, and the parent object of the picture.</summary>
    [Authored] public SceneObject pictureFrame = null!, pictureField = null!;

    /// <summary>Visible while no page is selected.</summary>
    [Authored] public SceneObject welcome = null!;

    readonly Dictionary<HelpDataPreset, HelpRegionButton> dicHelpRegionButton = [];
    readonly LatestLoad picture = new();
    HelpTab? currentHelpTab;
    SceneObject? shownPicture;

    public void Open(SceneObject parent, HelpDataGroupPreset? page, Action? onClose)
    {
        btn_Close.Clicked = () =>
        {
            Object.ActiveSelf = false;
            CloseAllRegionBtn();
            onClose?.Invoke();
        };
        Transform.SetParent(parent.Transform, keepWorld: false);
        Transform.MoveToLast();
        Object.Rect.Fill();
        Object.Transform.LocalScale = Vector3.One;
        Object.ActiveSelf = true;
        BuildRegions();
        CloseAllRegionBtn();
        if (page is not null) ShiftContentID(page);
    }

    /// <summary>Opens a page and its chapter.</summary>
    public void ShiftContentID(HelpDataGroupPreset i_preset)
    {
        if (Array.Find(HelpDataPreset.Instance.Datas, row => row.ID == i_preset.groupid) is not { } chapter) return;
        var region = dicHelpRegionButton[chapter];
        if (!region.isOpen) ToggleChapter(region);
        region.ScrollToPage(i_preset);
        Select(region.dicHelpTabButton[i_preset], i_preset);
    }

    /// <summary>Closes all chapters and the selected page.</summary>
    public void CloseAllRegionBtn()
    {
        foreach (var region in dicHelpRegionButton.Values) region.Collapse();
        ScrollTo(0);
        Clear();
    }

    /// <summary>Close the help when its screen is hidden, so that the help does not appear again together with the screen.</summary>
    protected override void OnDisabled() => Object.ActiveSelf = false;

    void BuildRegions()
    {
        foreach (var row in HelpDataPreset.Instance.Datas)
        {
            if (dicHelpRegionButton.ContainsKey(row)) continue;
            var region = HelpRegionButton.Object.Copy(HelpRegionButton.Object.Parent).Get<HelpRegionButton>()!;
            region.Object.ActiveSelf = true;
            dicHelpRegionButton[row] = region;
            region.Init(row, Select);
            region.btn_showTab.Clicked = () => ToggleChapter(region);
        }
    }

    /// <summary>Opens a chapter and closes all others. If the chapter is already open, it is closed.</summary>
    void ToggleChapter(HelpRegionButton region)
    {
        var opens = !region.isOpen;
        foreach (var other in dicHelpRegionButton.Values) other.Collapse();
        Clear();
        if (!opens) return;
        region.Expand();
        ScrollTo(HelpRegionButton.TitleHeight * (region.Transform.SiblingIndex - 1));
    }

    void Select(HelpTab tab, HelpDataGroupPreset page)
    {
        if (currentHelpTab != tab)
        {
            currentHelpTab?.Deselect();
            currentHelpTab = tab;
            tab.Select();
            ShowPicture(null);
            if (page.picture != "")
                picture.Run(AddressableTools.LoadAssetAsync<SceneObject>(page.picture + ".prefab"), ShowPicture).Forget();
        }
        welcome.ActiveSelf = false;
        (textField.Object.ActiveSelf, t_name.Value, t_ShowText.Value) = (true, page.name, page.helpstring);
        textField.Position = Vector2.UnitY;
    }

    void Clear()
    {
        currentHelpTab?.Deselect();
        currentHelpTab = null;
        picture.Run(Task.FromResult<SceneObject?>(null), ShowPicture).Forget();
        t_name.Value = t_ShowText.Value = "";
        textField.Object.ActiveSelf = false;
        welcome.ActiveSelf = true;
    }

    void ShowPicture(SceneObject? template)
    {
        shownPicture?.Destroy();
        shownPicture = template?.Copy(pictureField);
        pictureFrame.ActiveSelf = shownPicture is not null;
    }

    /// <summary>
    /// Scrolls the list of chapters. Chapters may still be opening or closing, so the end of the list is calculated from their final heights.
    /// </summary>
    /// <param name="y">Target position from the top, in UI units.</param>
    void ScrollTo(float y)
    {
        var height = dicHelpRegionButton.Values.Sum(static region => region.FinalHeight);
        var maxY = Math.Max(0, height - ((RectTransform)regionField.Content.Parent!).Size.Y);
        regionField.Stop();
        regionField.Content.SlideYTo(Math.Min(y, maxY), ScrollSeconds).With(Ease.OutCubic);
    }
}

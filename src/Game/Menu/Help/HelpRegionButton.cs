namespace Kelto.MainScene;

/// <summary>A chapter of the help. A tap on it shows or hides the list of its pages.</summary>
public sealed class HelpRegionButton : Component
{
    /// <summary>Height of a chapter title, and height of a page name in the list, in UI units.</summary>
    public const float TitleHeight = 105, TabHeight = 60;

    const int MaxVisibleTabs = 4;
    const float ExpandSeconds = 0.5f;

    [Authored] public Text t_title = null!;
    [Authored] public Button btn_showTab = null!;
    [Authored] public Image iCON = null!, triangle = null!;
    [Authored] public SceneObject openBoard = null!;
    [Authored] public HelpTab _Helptab = null!;
    [Authored] public ScrollView tabField = null!;

    /// <summary>Colors of the title and the icons while the chapter is open, and while it is closed.</summary>
    [Authored] public Color openColor, closedColor;

    public Dictionary<HelpDataGroupPreset, HelpTab> dicHelpTabButton { get; } = [];

    public bool isOpen { get; private set; }

    /// <summary>Height after the opening or closing animation has ended, in UI units.</summary>
    public float FinalHeight => TitleHeight + (isOpen ? TabHeight * Math.Min(dicHelpTabButton.Count, MaxVisibleTabs) : 0);

    public void Init(HelpDataPreset row, Action<HelpTab, HelpDataGroupPreset> select)
    {
        t_title.Value = row.name;
        if (row.icon != "") ShowIcon(row.icon).Forget();
        foreach (var page in row.groupDict[row.groupid])
        {
            var tab = _Helptab.Object.Copy(_Helptab.Object.Parent).Get<HelpTab>()!;
            tab.Object.ActiveSelf = true;
            tab.t_tebName.Value = page.name;
            tab.btnSelf.Clicked = () => select(tab, page);
            dicHelpTabButton[page] = tab;
        }
        Show();
    }

    public void Expand() => SetOpen(true);

    public void Collapse() => SetOpen(false);

    /// <summary>Scrolls the list to the name of a page.</summary>
    public void ScrollToPage(HelpDataGroupPreset page)
        => tabField.Content.SlideYTo(TabHeight * Math.Clamp(page.groupcontentid - 1, 0, Math.Max(0, dicHelpTabButton.Count - MaxVisibleTabs)), 0.3f);

    void SetOpen(bool opens)
    {
        if (isOpen == opens) return;
        isOpen = opens;
        Show();
        Tweens.Stop(Object.Rect);
        Tweens.Stop(triangle.Transform);
        if (opens) tabField.Object.ActiveSelf = true;
        Object.Rect.ResizeTo(new Vector2(Object.Rect.Size.X, FinalHeight), ExpandSeconds).With(Ease.OutCircular).Then(() => tabField.Object.ActiveSelf = isOpen);
        triangle.Transform.TurnTo(Angles.AroundAxis(Vector3.UnitZ, opens ? -90 : 0), ExpandSeconds);
    }

    void Show()
    {
        openBoard.ActiveSelf = isOpen;
        t_title.Color = iCON.Color = triangle.Color = isOpen ? openColor : closedColor;
    }

    async Task ShowIcon(string key)
    {
        if (await AddressableTools.LoadAssetSpriteAsync(key) is { } sprite && !IsDestroyed) iCON.Sprite = sprite;
    }
}

using Kelto.MainScene;

namespace Kelto;

/// <summary>The frame around the cards: title, tabs, counter, buttons and panels. Several lists share one frame. Each list sets it up when it opens.</summary>
public sealed class StorageFrame : Component
{
    const float Edge = 12, PaperTop = 108, TabHeight = 54, BarHeight = 124, SideWidth = 648;

    [Authored] public Text titleText = null!;
    [Authored] public Button returnBtn = null!;

    /// <summary>Background of the cards. It fills the space that the other parts leave free.</summary>
    [Authored] public RectTransform paper = null!;

    /// <summary>Hint beside the cards to tap one of them. The details of the tapped card replace it.</summary>
    [Authored] public SceneObject detailsHint = null!;

    [Authored] public Toggle CharacterButton = null!, AccessoryButton = null!, ItemsButton = null!;

    [Authored] public SceneObject SlotAmountInfo = null!;
    [Authored] public Text SlotAmountTitleText = null!, SlotAmountText = null!;

    [Authored] public Button sortBtn = null!, filterBtn = null!;
    [Authored] public Text sortRule = null!;
    [Authored] public SortPanel SortGroup = null!;
    [Authored] public FilterPanel FilterGroup = null!;

    [Authored] public Button LockBtn = null!, InfoBtn = null!, breakUpBtn = null!, removeMember = null!;
    [Authored] public Text breakUpText = null!;

    /// <summary>
    /// Backgrounds of the buttons that switch a mode on and off, such as the lock mode: <c>BtnBaseSprite</c> for off, <c>BtnYellowSprite</c> for on.
    /// </summary>
    [Authored] public Sprite BtnBaseSprite = null!, BtnYellowSprite = null!;

    [Authored] public SceneObject bottomGroup = null!;
    [Authored] public Button OKButton = null!, CancelButton = null!;
    [Authored] public Text okText = null!;

    /// <summary>Message that no card matches the filter.</summary>
    [Authored] public SceneObject nothingFound = null!;

    static MainManager? Menus => MainManager.GetInstance();

    public void SetReturnButtonAction(Action? action) => returnBtn.Clicked = action;

    public void SetRemoveMemberActive(bool isShown, Action? action)
    {
        removeMember.Object.ActiveSelf = isShown;
        removeMember.Clicked = action;
    }

    /// <summary>Shows or hides the buttons for dismantling and for locking.</summary>
    public void SetBreakUpActive(bool isShown) => breakUpBtn.Object.ActiveSelf = LockBtn.Object.ActiveSelf = isShown;

    public void SetSlotAmountInfo(bool isShown, string? title = "", int current = 0, int maximum = 0)
    {
        SlotAmountInfo.ActiveSelf = isShown;
        if (!isShown) return;
        SlotAmountTitleText.Value = title + ":";
        UpdateSlotAmountInfo(current, maximum);
    }

    public void UpdateSlotAmountInfo(int current, int maximum)
    {
        if (SlotAmountInfo.ActiveSelf) SlotAmountText.Value = $"{current}/{maximum}";
    }

    /// <summary>
    /// Shows or hides the tabs for units, accessories and items. They stay hidden if the main menu is not loaded, because the lists belong to it.
    /// </summary>
    public void SetTopToggleActive(bool isShown)
        => CharacterButton.Object.ActiveSelf = AccessoryButton.Object.ActiveSelf = ItemsButton.Object.ActiveSelf = isShown && Menus is not null;

    public void ShowSingleToggle(StorageType type)
    {
        CharacterButton.Object.ActiveSelf = type == StorageType.Character;
        AccessoryButton.Object.ActiveSelf = type == StorageType.Accessory;
        ItemsButton.Object.ActiveSelf = type == StorageType.Items;
    }

    /// <summary>Highlights the tab of the open list.</summary>
    public void ChangeToggle(StorageType type)
    {
        CharacterButton.SetQuietly(type == StorageType.Character);
        AccessoryButton.SetQuietly(type == StorageType.Accessory);
        ItemsButton.SetQuietly(type == StorageType.Items);
    }

    /// <summary>Changes the background of a button that starts a mode, such as the lock mode, to show whether the mode is on.</summary>
    public void ShowMode(Button button, bool isOn) => button.Get<Image>()!.Sprite = isOn ? BtnYellowSprite : BtnBaseSprite;

    /// <summary>Connects the sort and filter buttons with the rules of a list.</summary>
    /// <param name="changed">Called when the player has changed the order or the filters.</param>
    public void BindRules(ListRules rules, Action changed)
    {
        sortBtn.Clicked = () => SortGroup.Open(rules.Sort, Change);
        filterBtn.Clicked = () => FilterGroup.Open(rules.Filters, Change);
        SortGroup.Close();
        FilterGroup.Close();
        ShowRules();

        void Change()
        {
            ShowRules();
            changed();
        }

        void ShowRules()
        {
            sortRule.Value = rules.Sort.ToString();
            ShowMode(filterBtn, rules.Filters.Exists(static set => set.Selected.Count > 0));
        }
    }

    protected override void OnCreated()
    {
        CharacterButton.Changed = static isOn => Open(isOn, static menus => menus.characterListUIControl, static menus => menus.characterListUIControl?.uiEvent);
        AccessoryButton.Changed = static isOn => Open(isOn, static menus => menus.accessoryListUIControl,
            static menus
                => new AccessoryListUIEventArgs(AccessoryListUI.Mode.General) { ReturnBtnAction = menus.ReturnPrevUI, isShowOthersToggleBtn = true });
        ItemsButton.Changed = static isOn => Open(isOn, static menus => menus.itemListUIControl,
            static menus => new ItemListUIEventArgs { ReturnBtnAction = menus.ReturnPrevUI, isShowOthersToggleBtn = true });
    }

    static void Open(bool isOn, Func<MainManager, UIControl?> list, Func<MainManager, EventArgs?> args)
    {
        if (isOn && Menus is { } menus) menus.OpenSameLevelUI(list(menus), args(menus));
    }

    /// <summary>Fits the background of the cards into the free space.</summary>
    public void FitPaper(bool hasSide)
    {
        detailsHint.ActiveSelf = hasSide;
        var hasTabs = CharacterButton.Object.ActiveSelf || AccessoryButton.Object.ActiveSelf || ItemsButton.Object.ActiveSelf;
        var (right, bottom) = (hasSide ? Edge + SideWidth : Edge, bottomGroup.ActiveSelf ? Edge + BarHeight : Edge);
        paper.SizeOffset = -new Vector2(Edge + right, PaperTop + (hasTabs ? TabHeight : 0) + bottom);
        paper.AnchoredPosition = new Vector2(Edge, bottom);
    }
}

using Kelto.MainScene;

namespace Kelto;

/// <summary>What surrounds the cards: title, tabs, count, buttons and panels. All lists of a place share it, so each sets it up when it is shown.</summary>
public sealed class StorageFrame : Component
{
    const float Edge = 12, PaperTop = 108, TabHeight = 54, BarHeight = 124, SideWidth = 648;

    [Authored] public Text titleText = null!;
    [Authored] public Button returnBtn = null!;

    /// <summary>The sheet on which the cards lie. It takes the room that the others leave.</summary>
    [Authored] public RectTransform paper = null!;

    /// <summary>What lies beside it, where something is told of the thing that was touched.</summary>
    [Authored] public SceneObject side = null!;

    [Authored] public Toggle CharacterButton = null!, AccessoryButton = null!, ItemsButton = null!;

    [Authored] public SceneObject SlotAmountInfo = null!;
    [Authored] public Text SlotAmountTitleText = null!, SlotAmountText = null!;

    [Authored] public Button sortBtn = null!, filterBtn = null!;
    [Authored] public Text sortRule = null!;
    [Authored] public SortPanel SortGroup = null!;
    [Authored] public FilterPanel FilterGroup = null!;

    [Authored] public Button LockBtn = null!, InfoBtn = null!, breakUpBtn = null!, removeMember = null!;
    [Authored] public Text breakUpText = null!;

    /// <summary>The looks of a button that is off or on.</summary>
    [Authored] public Sprite BtnBaseSprite = null!, BtnYellowSprite = null!;

    [Authored] public SceneObject bottomGroup = null!;
    [Authored] public Button OKButton = null!, CancelButton = null!;
    [Authored] public Text okText = null!;

    /// <summary>Said where no card is left to show.</summary>
    [Authored] public SceneObject nothingFound = null!;

    static MainManager? Menus => MainManager.GetInstance();

    public void SetReturnButtonAction(Action? action) => returnBtn.Clicked = action;

    public void SetRemoveMemberActive(bool isShown, Action? action)
    {
        removeMember.Object.ActiveSelf = isShown;
        removeMember.Clicked = action;
    }

    /// <summary>Taking apart and locking go together.</summary>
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

    /// <summary>The tabs lead to lists of the main menus, which are not there in other places.</summary>
    public void SetTopToggleActive(bool isShown)
        => CharacterButton.Object.ActiveSelf = AccessoryButton.Object.ActiveSelf = ItemsButton.Object.ActiveSelf = isShown && Menus is not null;

    public void ShowSingleToggle(StorageType type)
    {
        CharacterButton.Object.ActiveSelf = type == StorageType.Character;
        AccessoryButton.Object.ActiveSelf = type == StorageType.Accessory;
        ItemsButton.Object.ActiveSelf = type == StorageType.Items;
    }

    /// <summary>Marks the tab of the list that is open.</summary>
    public void ChangeToggle(StorageType type)
    {
        CharacterButton.SetQuietly(type == StorageType.Character);
        AccessoryButton.SetQuietly(type == StorageType.Accessory);
        ItemsButton.SetQuietly(type == StorageType.Items);
    }

    /// <summary>Shows whether what a button switches is on.</summary>
    public void ShowMode(Button button, bool isOn) => button.Get<Image>()!.Sprite = isOn ? BtnYellowSprite : BtnBaseSprite;

    /// <summary>Lets the player order and filter the cards.</summary>
    /// <param name="changed">Runs once she has chosen other rules.</param>
    public void OfferRules(ListRules rules, Action changed)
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
            ShowMode(filterBtn, rules.Filters.Exists(static set => set.Chosen.Count > 0));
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

    /// <summary>Gives the paper the room that is left.</summary>
    public void Arrange(bool hasSide)
    {
        side.ActiveSelf = hasSide;
        var hasTabs = CharacterButton.Object.ActiveSelf || AccessoryButton.Object.ActiveSelf || ItemsButton.Object.ActiveSelf;
        var (right, bottom) = (hasSide ? Edge + SideWidth : Edge, bottomGroup.ActiveSelf ? Edge + BarHeight : Edge);
        paper.SizeOffset = -new Vector2(Edge + right, PaperTop + (hasTabs ? TabHeight : 0) + bottom);
        paper.AnchoredPosition = new Vector2(Edge, bottom);
    }
}

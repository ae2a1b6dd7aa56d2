namespace Kelto.DormScene;

/// <summary>List of the gifts that the player owns. The player can filter and sort it, and drag a gift to the character.</summary>
public sealed class PresentGroup : Component
{
    const float ScrollSeconds = 0.25f, ScrollTolerance = 0.01f;

    static readonly List<SortOrder> presentSortOrders = [SortOrder.GetTime, SortOrder.Quantity, SortOrder.Rarity, SortOrder.FavorabilityLevel];

    /// <summary>Filter buttons: all gifts, then the gift types in the order of their numbers.</summary>
    [Authored] public List<Toggle> typeBtns = [];
    [Authored] public Button sortBtn = null!, shopBtn = null!, scrollLBtn = null!, scrollRBtn = null!;
    [Authored] public Text sortBtnText = null!;
    [Authored] public ScrollView itemList = null!;
    [Authored] public SceneObject emptyHint = null!;

    /// <summary>Template of the gifts.</summary>
    [Authored] public GiftDragHandler giftBtnPrefab = null!;

    /// <summary>Area where the player can drop a gift.</summary>
    [Authored] public SceneObject presentArea = null!;

    /// <summary>Image of the gift that the player is dragging.</summary>
    [Authored] public Image dragImage = null!;

    Rows<GiftDragHandler>? gifts;
    SabrelPreset receiver = null!;
    SortOrder currentSortOrder = SortOrder.GetTime;
    SortRule currentSortRule = SortRule.Increase;
    int currentType;

    float ViewWidth => ((RectTransform)itemList.Content.Parent!).Width;

    public void Initialize()
    {
        gifts = new(giftBtnPrefab);
        foreach (var (type, button) in typeBtns.Index())
        {
            button.GetBelow<Text>()!.Value = FixPresentText(Tools.GetSystemText(type == 0 ? SystemText.AllFurniture : SystemText.FirstGiftKind + type - 1));
            button.Changed = isOn =>
            {
                if (!isOn) return;
                currentType = type;
                RefreshGiftListUI();
            };
        }
        typeBtns[0].SetQuietly(true);
        sortBtn.Clicked = () => Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(currentSortOrder, currentSortRule, presentSortOrders, (order, rule) =>
        {
            (currentSortOrder, currentSortRule) = (order, rule);
            RefreshGiftListUI();
        }));
        User.UserNetworkEvent.ResourcesUpdate.Register(() =>
        {
            if (Object.ActiveInHierarchy) RefreshGiftListUI();
        });
        scrollLBtn.Clicked = () => Scroll(-1);
        scrollRBtn.Clicked = () => Scroll(1);
    }

    /// <summary>Shows or hides the area where the player can drop a gift.</summary>
    public void ShowPresentArea(bool isShown)
    {
        var areaTransform = presentArea.Transform;
        Tweens.Stop(areaTransform);
        (presentArea.ActiveSelf, areaTransform.LocalScale) = (isShown, Vector3.One);
        if (isShown) areaTransform.ScaleTo(1.03f, 0.4f).Repeat(backAndForth: true);
    }

    public void SetCharacter(DormCharacter character) => receiver = SabrelPreset.Instance.Find(character.CharacterPresetID)!;

    public void RefreshGiftListUI()
    {
        sortBtnText.Value = Rooms.sortUI.GetSortText(currentSortOrder, currentSortRule);
        gifts!.Clear();
        foreach (var (row, amount) in Sort()) gifts.Add().SetupUI(this, row, amount, receiver.TasteOf(row));
        emptyHint.ActiveSelf = gifts.Count == 0;
        itemList.Position = Vector2.Zero;
    }

    protected override void OnUpdate()
    {
        var (isLonger, scrollPosition) = (itemList.Content.Width > ViewWidth, itemList.Position.X);
        (scrollLBtn.Interactable, scrollRBtn.Interactable) = (isLonger && scrollPosition > ScrollTolerance, isLonger && scrollPosition < 1 - ScrollTolerance);
    }

    /// <summary>Returns the gifts of the selected type in the selected order. By default, the newest ones are first.</summary>
    List<(ItemsPreset Row, int Amount)> Sort()
    {
        var ownedGifts = Rooms.GiftOwned.Where(static gift => gift.Value > 0).Select(static gift => (Row: ItemsPreset.Instance.Find(gift.Key)!, Amount: gift.Value))
            .Where(gift => currentType == 0 || gift.Row.subType == currentType);
        List<(ItemsPreset, int)> sorted = [.. currentSortOrder switch
        {
            SortOrder.Quantity => ownedGifts.OrderByDescending(static gift => gift.Amount),
            SortOrder.Rarity => ownedGifts.OrderByDescending(static gift => gift.Row.rarity),
            SortOrder.FavorabilityLevel => ownedGifts.OrderBy(gift => receiver.TasteOf(gift.Row.subType)).ThenBy(static gift => gift.Row.ID),
            _ => ownedGifts.OrderBy(static gift => User.ItemNetwork.GetItemByPresetID(gift.Row.ID)!.ID),
        }];
        if (currentSortRule == SortRule.Increase) sorted.Reverse();
        return sorted;
    }

    void Scroll(int direction)
    {
        var step = ViewWidth / 2 / Math.Max(itemList.Content.Width - ViewWidth, 1);
        Tweens.Drive(itemList, "place", () => itemList.Position.X, position => itemList.Position = new Vector2(position, 0), Math.Clamp(itemList.Position.X + direction * step, 0, 1), ScrollSeconds)
            .With(Ease.OutCubic);
    }

    /// <summary>Splits the label of a filter button into two lines if it has 4 or more characters.</summary>
    static string FixPresentText(string text) => text.Length >= 4 ? $"{text[..2]}\n{text[2..]}" : text;
}

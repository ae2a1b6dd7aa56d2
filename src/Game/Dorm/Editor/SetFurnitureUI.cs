namespace Kelto.DormScene;

/// <summary>The shelf with all furniture that is left, by kinds. It makes room while a piece is in hand.</summary>
public sealed partial class SetFurnitureUI : UIView<SetFurnitureUIControl>
{
    const float SlideSeconds = 0.2f, ScrollSeconds = 0.25f;

    /// <summary>How near to its end the list is there.</summary>
    const float End = 0.01f;

    /// <summary>How far the shelf goes down and the bookmarks go left.</summary>
    const float ShelfWay = -330, BookmarksWay = -180;

    /// <summary>The sorts of each bookmark. Without any, all of it is shown.</summary>
    static readonly FurnitureTypeSub[][] placementTypeSubs =
    [
        [],
        [FurnitureTypeSub.Wallpaper, FurnitureTypeSub.Floor, FurnitureTypeSub.Scenery, FurnitureTypeSub.Wall, FurnitureTypeSub.Corridor],
        [FurnitureTypeSub.Table, FurnitureTypeSub.Chair, FurnitureTypeSub.Carpet, FurnitureTypeSub.Bed, FurnitureTypeSub.LargeObject, FurnitureTypeSub.Grocery],
        [FurnitureTypeSub.Door, FurnitureTypeSub.Window, FurnitureTypeSub.Pendant],
        [],
        [],
    ];

    static readonly List<SortOrder> furnitureSortOrders = [SortOrder.ID, SortOrder.GetTime, SortOrder.Quantity, SortOrder.Gorgeous];

    [Authored] public RoomSign sign = null!;
    [Authored] public Button backBtn = null!, shopBtn = null!, clearBtn = null!, sortBtn = null!, leftBtn = null!, rightBtn = null!;
    [Authored] public PublicButton saveBtn = null!;
    [Authored] public Text sortText = null!;
    [Authored] public SceneObject furniturePage = null!, emptyHint = null!;
    [Authored] public List<Toggle> typeMains = [];

    /// <summary>Stand where the sorts and the pieces go.</summary>
    [Authored] public Toggle typeSub = null!;
    [Authored] public ItemListBtnUI item = null!;
    [Authored] public ScrollView itemList = null!;

    /// <summary>What makes room for a piece in hand.</summary>
    [Authored] public SceneObject shelf = null!, bookmarks = null!;

    Rows<Toggle>? typeSubs;
    Rows<ItemListBtnUI>? items;
    PlacementTypeMain curTypeMain;
    FurnitureTypeSub curTypeSub;
    SortOrder currentSortOrder;
    SortRule currentSortRule;
    List<int> currentThemes = [];

    static DormManager Rooms => DormManager.GetInstance()!;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? setRootUI, SetFurnitureUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        (typeSubs, items) = (new(typeSub), new(item));
        backBtn.Clicked = () => uiControl.BackToBaseUI(save: false);
        saveBtn.SetBtnListener(() => uiControl.BackToBaseUI(save: true));
        shopBtn.Clicked = static () => Rooms.OpenPopOutUI(Rooms.shopUI, null);
        clearBtn.Clicked = static () => Placement.ClearRoom();
        sortBtn.Clicked = () => Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(currentSortOrder, currentSortRule, currentThemes, furnitureSortOrders, ConfirmSort));
        leftBtn.Clicked = () => Scroll(-1);
        rightBtn.Clicked = () => Scroll(1);
        foreach (var (type, bookmark) in typeMains.Index())
            bookmark.Changed = isOn =>
            {
                if (isOn) OpenTypeMain((PlacementTypeMain)type);
            };
        InitMySet();
        ConfirmSort(currentSortOrder, currentSortRule, Rooms.sortUI.GetDefaultThemeIDs());
        typeMains[(int)PlacementTypeMain.Furniture].IsOn = true;
        Placement.Changed.Register(Refresh);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Refresh();
    }

    /// <summary>Shows what is left, and how the room stands now.</summary>
    public void Refresh()
    {
        if (!IsVisible()) return;
        var isHandEmpty = Placement.HeldItem is null;
        shelf.Rect.SlideTo(new Vector2(0, isHandEmpty ? 0 : ShelfWay), SlideSeconds);
        bookmarks.Rect.SlideTo(new Vector2(isHandEmpty ? 0 : BookmarksWay, 0), SlideSeconds);
        sign.Refresh();
        if (!isHandEmpty) return;
        RefreshIconList();
        RefreshMySetList();
    }

    protected override void OnUpdate()
    {
        var (isLonger, place) = (itemList.Content.Width > ViewWidth, itemList.Position.X);
        (leftBtn.Interactable, rightBtn.Interactable) = (isLonger && place > End, isLonger && place < 1 - End);
    }

    float ViewWidth => ((RectTransform)itemList.Content.Parent!).Width;

    void OpenTypeMain(PlacementTypeMain type)
    {
        curTypeMain = type;
        (furniturePage.ActiveSelf, mySetPage.ActiveSelf) = (type != PlacementTypeMain.MySet, type == PlacementTypeMain.MySet);
        ChangeMode(MySetMode.Load);
        typeSubs!.Clear();
        foreach (var sort in placementTypeSubs[(int)type])
        {
            var button = typeSubs.Add();
            button.Object.Name = $"{sort}";
            button.Object.Child("Text")!.Get<Text>()!.Value = sort.Text;
            button.SetQuietly(typeSubs.Count == 1);
            button.Changed = isOn =>
            {
                if (isOn) OpenTypeSub(sort);
            };
        }
        OpenTypeSub(placementTypeSubs[(int)type].FirstOrDefault());
    }

    void OpenTypeSub(FurnitureTypeSub sort)
    {
        curTypeSub = sort;
        RefreshIconList();
        itemList.Position = Vector2.Zero;
    }

    void RefreshIconList()
    {
        var stored = Placement.GetUnDeployed();
        var rows = Sort(stored.Where(static kind => kind.Value > 0).Select(static kind => FurniturePreset.Instance.Find(kind.Key)).OfType<FurniturePreset>().Where(IsWanted), stored);
        items!.Clear();
        foreach (var row in currentSortRule == SortRule.Increase ? rows : rows.Reverse()) items.Add().SetupUI(row, stored[row.ID], () => Take(row, Placement.ChangePrefab), () => Take(row, Placement.DragPrefab));
        emptyHint.ActiveSelf = items.Count == 0;
    }

    bool IsWanted(FurniturePreset row)
        => (curTypeMain == PlacementTypeMain.All || row.typeMain == (int)curTypeMain) && (curTypeSub == FurnitureTypeSub.All || row.typeSub == (int)curTypeSub) && currentThemes.Contains(row.theme);

    IEnumerable<FurniturePreset> Sort(IEnumerable<FurniturePreset> rows, Dictionary<int, int> stored) => currentSortOrder switch
    {
        SortOrder.ID => rows.OrderBy(static row => row.ID),
        // Of what one has much, one looks for first.
        SortOrder.Quantity => rows.OrderByDescending(row => stored[row.ID]),
        SortOrder.Gorgeous => rows.OrderBy(static row => row.gorgeous),
        _ => rows,
    };

    void ConfirmSort(SortOrder order, SortRule rule, List<int> themes)
    {
        (currentSortOrder, currentSortRule, currentThemes) = (order, rule, [.. themes]);
        sortText.Value = Rooms.sortUI.GetSortText(order, rule);
        RefreshIconList();
    }

    /// <summary>A piece comes into the hand, and a part of the room in place of the one that is there.</summary>
    static void Take(FurniturePreset row, Func<int, Task> takeInHand) => (row.Part is null ? takeInHand(row.ID) : Placement.ChangeBG(row.ID)).Forget();

    /// <summary>As far as can be seen at once, less a piece by which one knows where one was.</summary>
    void Scroll(int way)
    {
        var step = (ViewWidth - item.Object.Rect.Width) / Math.Max(itemList.Content.Width - ViewWidth, 1);
        var goal = Math.Clamp(itemList.Position.X + way * step, 0, 1);
        Tweens.Drive(itemList, "place", () => itemList.Position.X, place => itemList.Position = new Vector2(place, 0), goal, ScrollSeconds).With(Ease.OutCubic);
    }
}

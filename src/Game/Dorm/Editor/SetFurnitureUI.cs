namespace Kelto.DormScene;

/// <summary>List of the furniture in storage, by type. It moves off the screen while the player moves furniture.</summary>
public sealed partial class SetFurnitureUI : UIView<SetFurnitureUIControl>
{
    const float SlideSeconds = 0.2f, ScrollSeconds = 0.25f;

    /// <summary>Scroll positions closer than this to 0 or 1 count as the end of the list.</summary>
    const float ScrollTolerance = 0.01f;

    /// <summary>Vertical movement of the list when it is hidden, in UI units.</summary>
    const float HiddenListOffset = -330;

    /// <summary>Horizontal movement of the tabs when they are hidden, in UI units.</summary>
    const float HiddenTabsOffset = -180;

    [Authored] public RoomSign sign = null!;
    [Authored] public Button backBtn = null!, shopBtn = null!, clearBtn = null!, leftBtn = null!, rightBtn = null!;
    [Authored] public PublicButton saveBtn = null!;
    [Authored] public FurnitureFilter furniturePage = null!;
    [Authored] public SceneObject emptyHint = null!;
    [Authored] public List<Toggle> typeMains = [];

    /// <summary>Template of the furniture buttons.</summary>
    [Authored] public ItemListBtnUI item = null!;
    [Authored] public ScrollView itemList = null!;

    [Authored] public SceneObject shelf = null!, bookmarks = null!;

    Rows<ItemListBtnUI>? items;
    PlacementTypeMain curTypeMain;

    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    public override void Initialize(SceneObject? setRootUI, SetFurnitureUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        items = new(item);
        backBtn.Clicked = () => uiControl.BackToBaseUI(save: false);
        saveBtn.SetBtnListener(() => uiControl.BackToBaseUI(save: true));
        shopBtn.Clicked = static () => Rooms.OpenPopOutUI(Rooms.shopUI, null);
        clearBtn.Clicked = static () => Placement.ClearRoom();
        leftBtn.Clicked = () => Scroll(-1);
        rightBtn.Clicked = () => Scroll(1);
        foreach (var (type, bookmark) in typeMains.Index())
            bookmark.Changed = isOn =>
            {
                if (isOn) OpenTypeMain((PlacementTypeMain)type);
            };
        InitMySet();
        furniturePage.Initialize(() =>
        {
            RefreshIconList();
            itemList.Position = Vector2.Zero;
        });
        typeMains[(int)PlacementTypeMain.Furniture].IsOn = true;
        Placement.Changed.Register(Refresh);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Refresh();
    }

    /// <summary>Updates the furniture list, the saved layouts and the beauty value.</summary>
    public void Refresh()
    {
        if (!IsVisible()) return;
        var isListVisible = Placement.MovingItem is null;
        shelf.Rect.SlideTo(new Vector2(0, isListVisible ? 0 : HiddenListOffset), SlideSeconds);
        bookmarks.Rect.SlideTo(new Vector2(isListVisible ? 0 : HiddenTabsOffset, 0), SlideSeconds);
        sign.Refresh();
        if (!isListVisible) return;
        RefreshIconList();
        RefreshMySetList();
    }

    protected override void OnUpdate()
    {
        var (isLonger, position) = (itemList.Content.Width > ViewWidth, itemList.Position.X);
        (leftBtn.Interactable, rightBtn.Interactable) = (isLonger && position > ScrollTolerance, isLonger && position < 1 - ScrollTolerance);
    }

    float ViewWidth => ((RectTransform)itemList.Content.Parent!).Width;

    void OpenTypeMain(PlacementTypeMain type)
    {
        curTypeMain = type;
        (furniturePage.Object.ActiveSelf, mySetPage.ActiveSelf) = (type != PlacementTypeMain.MySet, type == PlacementTypeMain.MySet);
        ChangeMode(MySetMode.Load);
        if (type != PlacementTypeMain.MySet) furniturePage.Open((CommodityTypeMain)type);
    }

    void RefreshIconList()
    {
        var stored = Placement.GetUnDeployed();
        // Sort by descending quantity.
        var rows = furniturePage.Filter(stored.Where(static entry => entry.Value > 0).Select(static entry => FurniturePreset.Instance.Find(entry.Key))
            .OfType<FurniturePreset>(), static row => row, row => -stored[row.ID]);
        items!.Clear();
        foreach (var row in rows)
            items.Add().SetupUI(row, stored[row.ID], () => PlaceFurniture(row, Placement.ChangePrefab), () => PlaceFurniture(row, Placement.DragPrefab));
        emptyHint.ActiveSelf = items.Count == 0;
    }

    /// <summary>Puts a furniture item into the room, where the player can move it. A floor, wall or background view replaces the current one.</summary>
    static void PlaceFurniture(FurniturePreset row, Func<int, Task> addToRoom)
        => (row.Part is null ? addToRoom(row.ID) : Placement.ChangeBG(row.ID)).Forget();

    /// <summary>Scrolls by one screen width minus one element, so that the player can see where the list continues.</summary>
    /// <param name="direction">-1 for left, 1 for right.</param>
    void Scroll(int direction)
    {
        var step = (ViewWidth - item.Object.Rect.Width) / Math.Max(itemList.Content.Width - ViewWidth, 1);
        var goal = Math.Clamp(itemList.Position.X + direction * step, 0, 1);
        Tweens.Drive(itemList, "position", () => itemList.Position.X, position => itemList.Position = new Vector2(position, 0), goal, ScrollSeconds).With(Ease.OutCubic);
    }
}

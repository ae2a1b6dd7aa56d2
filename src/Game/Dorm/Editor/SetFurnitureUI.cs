namespace Kelto.DormScene;

/// <summary>The shelf with all furniture that is left, by kinds. It makes room while a piece is in hand.</summary>
public sealed partial class SetFurnitureUI : UIView<SetFurnitureUIControl>
{
    const float SlideSeconds = 0.2f, ScrollSeconds = 0.25f;

    /// <summary>How near to its end the list is there.</summary>
    const float End = 0.01f;

    /// <summary>How far the shelf goes down and the bookmarks go left.</summary>
    const float ShelfWay = -330, BookmarksWay = -180;

    [Authored] public RoomSign sign = null!;
    [Authored] public Button backBtn = null!, shopBtn = null!, clearBtn = null!, leftBtn = null!, rightBtn = null!;
    [Authored] public PublicButton saveBtn = null!;
    [Authored] public FurnitureFilter furniturePage = null!;
    [Authored] public SceneObject emptyHint = null!;
    [Authored] public List<Toggle> typeMains = [];

    /// <summary>Stands where the pieces go.</summary>
    [Authored] public ItemListBtnUI item = null!;
    [Authored] public ScrollView itemList = null!;

    /// <summary>What makes room for a piece in hand.</summary>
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
        (furniturePage.Object.ActiveSelf, mySetPage.ActiveSelf) = (type != PlacementTypeMain.MySet, type == PlacementTypeMain.MySet);
        ChangeMode(MySetMode.Load);
        if (type != PlacementTypeMain.MySet) furniturePage.Open((CommodityTypeMain)type);
    }

    void RefreshIconList()
    {
        var stored = Placement.GetUnDeployed();
        // Of what one has much, one looks for first.
        var rows = furniturePage.Choose(stored.Where(static kind => kind.Value > 0).Select(static kind => FurniturePreset.Instance.Find(kind.Key))
            .OfType<FurniturePreset>(), static row => row, row => -stored[row.ID]);
        items!.Clear();
        foreach (var row in rows)
            items.Add().SetupUI(row, stored[row.ID], () => Take(row, Placement.ChangePrefab), () => Take(row, Placement.DragPrefab));
        emptyHint.ActiveSelf = items.Count == 0;
    }

    /// <summary>A piece comes into the hand, and a part of the room in place of the one that is there.</summary>
    static void Take(FurniturePreset row, Func<int, Task> takeInHand)
        => (row.Part is null ? takeInHand(row.ID) : Placement.ChangeBG(row.ID)).Forget();

    /// <summary>As far as can be seen at once, less a piece by which one knows where one was.</summary>
    void Scroll(int way)
    {
        var step = (ViewWidth - item.Object.Rect.Width) / Math.Max(itemList.Content.Width - ViewWidth, 1);
        var goal = Math.Clamp(itemList.Position.X + way * step, 0, 1);
        Tweens.Drive(itemList, "place", () => itemList.Position.X, place => itemList.Position = new Vector2(place, 0), goal, ScrollSeconds).With(Ease.OutCubic);
    }
}

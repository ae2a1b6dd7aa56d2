namespace Kelto.DormScene;

/// <summary>Lets the player say which furniture a list shows, and in which order.</summary>
public sealed class FurnitureFilter : Component
{
    /// <summary>The sorts of each kind. Without any, all of it is shown.</summary>
    public static readonly Dictionary<CommodityTypeMain, FurnitureTypeSub[]> Sorts = new()
    {
        [CommodityTypeMain.All] = [],
        [CommodityTypeMain.Decoration] = [FurnitureTypeSub.Wallpaper, FurnitureTypeSub.Wall, FurnitureTypeSub.Floor, FurnitureTypeSub.Scenery, FurnitureTypeSub.Corridor],
        [CommodityTypeMain.Furniture] = [FurnitureTypeSub.Table, FurnitureTypeSub.Chair, FurnitureTypeSub.Carpet, FurnitureTypeSub.Bed, FurnitureTypeSub.LargeObject, FurnitureTypeSub.Grocery],
        [CommodityTypeMain.WallDecoration] = [FurnitureTypeSub.Door, FurnitureTypeSub.Window, FurnitureTypeSub.Pendant],
        [CommodityTypeMain.Collection] = [FurnitureTypeSub.Wall, FurnitureTypeSub.Removed1, FurnitureTypeSub.Removed2],
    };

    static readonly List<SortOrder> orders = [SortOrder.ID, SortOrder.GetTime, SortOrder.Quantity, SortOrder.Gorgeous];

    /// <summary>Stands where the sorts go.</summary>
    [Authored] public Toggle typeSubBtn = null!;
    [Authored] public Button sortBtn = null!;
    [Authored] public Text sortText = null!;

    Rows<Toggle>? typeSubBtns;
    Action refresh = null!;
    CommodityTypeMain curTypeMain;
    FurnitureTypeSub curTypeSub;
    SortOrder currentSortOrder;
    SortRule currentSortRule;
    List<int> currentThemes = [];

    /// <param name="fill">Fills the list anew.</param>
    public void Initialize(Action fill)
    {
        (refresh, typeSubBtns) = (fill, new(typeSubBtn));
        sortBtn.Clicked = () => Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(currentSortOrder, currentSortRule, currentThemes, orders, ConfirmSort));
        ConfirmSort(SortOrder.ID, SortRule.Increase, Rooms.sortUI.GetDefaultThemeIDs());
    }

    /// <summary>Offers the sorts of a kind that there are, and begins with the first.</summary>
    public void Open(CommodityTypeMain typeMain)
    {
        curTypeMain = typeMain;
        typeSubBtns!.Clear();
        var sorts = Array.FindAll(Sorts[typeMain], sort => Array.Exists(FurniturePreset.Instance.Datas, row => (row.typeMain, row.typeSub) == (typeMain, sort)));
        foreach (var sort in sorts)
        {
            var button = typeSubBtns.Add();
            (button.Object.Name, button.GetBelow<Text>()!.Value) = ($"{sort}", sort.Text);
            button.SetQuietly(typeSubBtns.Count == 1);
            button.Changed = isOn =>
            {
                if (isOn) OpenTypeSub(sort);
            };
        }
        OpenTypeSub(sorts.FirstOrDefault());
    }

    /// <summary>What is wanted of all that there is, in its order.</summary>
    /// <param name="quantity">By which it is ordered where the player wants that.</param>
    public List<T> Choose<T>(IEnumerable<T> all, Func<T, FurniturePreset> row, Func<T, int> quantity)
    {
        var wanted = all.Where(one => IsWanted(row(one)));
        List<T> chosen = [.. currentSortOrder switch
        {
            SortOrder.ID => wanted.OrderBy(one => row(one).ID),
            SortOrder.Quantity => wanted.OrderBy(quantity),
            SortOrder.Gorgeous => wanted.OrderBy(one => row(one).gorgeous),
            _ => wanted,
        }];
        if (currentSortRule == SortRule.Decrease) chosen.Reverse();
        return chosen;
    }

    bool IsWanted(FurniturePreset row)
        => (curTypeMain == CommodityTypeMain.All || row.typeMain == curTypeMain)
            && (curTypeSub == FurnitureTypeSub.All || row.typeSub == curTypeSub)
            && currentThemes.Contains(row.theme);

    void OpenTypeSub(FurnitureTypeSub sort)
    {
        curTypeSub = sort;
        refresh();
    }

    void ConfirmSort(SortOrder order, SortRule rule, List<int> themes)
    {
        (currentSortOrder, currentSortRule, currentThemes) = (order, rule, themes);
        sortText.Value = Rooms.sortUI.GetSortText(order, rule);
        refresh();
    }
}

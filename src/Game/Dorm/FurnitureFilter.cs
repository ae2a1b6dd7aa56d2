namespace Kelto.DormScene;

/// <summary>Lets the player filter a furniture list by subtype and theme, and sort it.</summary>
public sealed class FurnitureFilter : Component
{
    /// <summary>Subtypes that the player can select for each main type. If a main type has no subtypes, the list shows all its furniture.</summary>
    public static readonly Dictionary<CommodityTypeMain, FurnitureTypeSub[]> Subtypes = new()
    {
        [CommodityTypeMain.All] = [],
        [CommodityTypeMain.Decoration] = [FurnitureTypeSub.Wallpaper, FurnitureTypeSub.Wall, FurnitureTypeSub.Floor, FurnitureTypeSub.Scenery, FurnitureTypeSub.Corridor],
        [CommodityTypeMain.Furniture] = [FurnitureTypeSub.Table, FurnitureTypeSub.Chair, FurnitureTypeSub.Carpet, FurnitureTypeSub.Bed, FurnitureTypeSub.LargeObject, FurnitureTypeSub.Grocery],
        [CommodityTypeMain.WallDecoration] = [FurnitureTypeSub.Door, FurnitureTypeSub.Window, FurnitureTypeSub.Pendant],
        [CommodityTypeMain.Collection] = [FurnitureTypeSub.Wall, FurnitureTypeSub.Removed1, FurnitureTypeSub.Removed2],
    };

    static readonly List<SortOrder> orders = [SortOrder.ID, SortOrder.GetTime, SortOrder.Quantity, SortOrder.Gorgeous];

    /// <summary>Template of the subtype buttons.</summary>
    [Authored] public Toggle typeSubBtn = null!;
    [Authored] public Button sortBtn = null!;
    [Authored] public Text sortText = null!;

    Rows<Toggle>? typeSubBtns;
    Action fillList = null!;
    CommodityTypeMain curTypeMain;
    FurnitureTypeSub curTypeSub;
    SortOrder currentSortOrder;
    SortRule currentSortRule;
    List<int> currentThemes = [];

    /// <summary>Prepares the filter buttons.</summary>
    /// <param name="fill">Fills the furniture list again. It runs after every change of the filter.</param>
    public void Initialize(Action fill)
    {
        (fillList, typeSubBtns) = (fill, new(typeSubBtn));
        sortBtn.Clicked = () => Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(currentSortOrder, currentSortRule, currentThemes, orders, ConfirmSort));
        ConfirmSort(SortOrder.ID, SortRule.Increase, Rooms.sortUI.GetDefaultThemeIDs());
    }

    /// <summary>Shows the subtypes of a main type that contain furniture, and selects the first.</summary>
    public void Open(CommodityTypeMain typeMain)
    {
        curTypeMain = typeMain;
        typeSubBtns!.Clear();
        var subtypes = Array.FindAll(Subtypes[typeMain], subtype => Array.Exists(FurniturePreset.Instance.Datas, row => (row.typeMain, row.typeSub) == (typeMain, subtype)));
        foreach (var subtype in subtypes)
        {
            var button = typeSubBtns.Add();
            (button.Object.Name, button.GetBelow<Text>()!.Value) = ($"{subtype}", subtype.Text);
            button.SetQuietly(typeSubBtns.Count == 1);
            button.Changed = isOn =>
            {
                if (isOn) OpenTypeSub(subtype);
            };
        }
        OpenTypeSub(subtypes.FirstOrDefault());
    }

    /// <summary>Returns the elements that match the filter, in the order that the player has selected.</summary>
    /// <param name="row">Returns the row of the furniture table that belongs to an element.</param>
    /// <param name="quantity">Returns the number by which <see cref="SortOrder.Quantity"/> sorts an element.</param>
    public List<T> Filter<T>(IEnumerable<T> all, Func<T, FurniturePreset> row, Func<T, int> quantity)
    {
        var matching = all.Where(element => Matches(row(element)));
        List<T> sorted = [.. currentSortOrder switch
        {
            SortOrder.ID => matching.OrderBy(element => row(element).ID),
            SortOrder.Quantity => matching.OrderBy(quantity),
            SortOrder.Gorgeous => matching.OrderBy(element => row(element).gorgeous),
            _ => matching,
        }];
        if (currentSortRule == SortRule.Decrease) sorted.Reverse();
        return sorted;
    }

    bool Matches(FurniturePreset row)
        => (curTypeMain == CommodityTypeMain.All || row.typeMain == curTypeMain)
            && (curTypeSub == FurnitureTypeSub.All || row.typeSub == curTypeSub)
            && currentThemes.Contains(row.theme);

    void OpenTypeSub(FurnitureTypeSub subtype)
    {
        curTypeSub = subtype;
        fillList();
    }

    void ConfirmSort(SortOrder order, SortRule rule, List<int> themes)
    {
        (currentSortOrder, currentSortRule, currentThemes) = (order, rule, themes);
        sortText.Value = Rooms.sortUI.GetSortText(order, rule);
        fillList();
    }
}

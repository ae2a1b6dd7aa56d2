namespace Kelto.DormScene;

/// <summary>The pages of the shop with their goods, and beside them the one that the player looks at. Whoever comes back finds it as she left it.</summary>
public sealed class ShopUI : UIView<ShopUIControl>
{
    /// <summary>The sorts on each page. The themes have none.</summary>
    static readonly FurnitureTypeSub[][] commodityTypes =
    [
        [FurnitureTypeSub.All],
        [FurnitureTypeSub.Wallpaper, FurnitureTypeSub.Wall, FurnitureTypeSub.Floor, FurnitureTypeSub.Scenery, FurnitureTypeSub.Corridor],
        [FurnitureTypeSub.Table, FurnitureTypeSub.Chair, FurnitureTypeSub.Carpet, FurnitureTypeSub.Bed, FurnitureTypeSub.LargeObject, FurnitureTypeSub.Grocery],
        [FurnitureTypeSub.Door, FurnitureTypeSub.Window, FurnitureTypeSub.Pendant],
        [FurnitureTypeSub.Wall, FurnitureTypeSub.Removed1, FurnitureTypeSub.Removed2],
        [],
    ];

    static readonly List<SortOrder> furnitureSortOrders = [SortOrder.ID, SortOrder.GetTime, SortOrder.Quantity, SortOrder.Gorgeous];

    [Authored] public Button backBtn = null!, sortBtn = null!;
    [Authored] public Text sortBtnText = null!;

    /// <summary>The tabs, in the order of <see cref="CommodityTypeMain"/>.</summary>
    [Authored] public List<Toggle> typeMainBtns = [];
    [Authored] public Toggle themeBtn = null!;

    /// <summary>Stand where the sorts and the goods go.</summary>
    [Authored] public Toggle typeSubBtn = null!;
    [Authored] public CommodityBtnUI commodityBtnPrefab = null!;
    [Authored] public ScrollView itemList = null!;

    /// <summary>The goods, and what is seen where there are none. Behind the last one sits the cat.</summary>
    [Authored] public SceneObject midGroupGO = null!, emptyHint = null!, cat = null!;
    [Authored] public ThemeShopUI themeShopUI = null!;
    [Authored] public ShopInfoFurniture shopInfo = null!;

    Rows<Toggle>? typeSubBtns;
    Rows<CommodityBtnUI>? commodityBtns;
    CommodityTypeMain curTypeMain;
    FurnitureTypeSub curTypeSub;
    SortOrder currentSortOrder;
    SortRule currentSortRule;
    List<int> currentThemes = [];

    static DormManager Rooms => DormManager.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, ShopUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        (typeSubBtns, commodityBtns) = (new(typeSubBtn), new(commodityBtnPrefab));
        themeShopUI.Initialize(shopInfo);
        backBtn.Clicked = () => Rooms.ClosePopOutUI(uiControl, null);
        sortBtn.Clicked = () => Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(currentSortOrder, currentSortRule, currentThemes, furnitureSortOrders, ConfirmSort));
        foreach (var (type, tab) in typeMainBtns.Append(themeBtn).Index())
            tab.Changed = isOn =>
            {
                if (isOn) OpenTypeMain((CommodityTypeMain)type);
            };
        ConfirmSort(SortOrder.ID, SortRule.Increase, Rooms.sortUI.GetDefaultThemeIDs());
        typeMainBtns[(int)CommodityTypeMain.Furniture].IsOn = true;
    }

    /// <summary>Shows what is for sale now, and how much of it the player has.</summary>
    public void Refresh()
    {
        var isTheme = curTypeMain == CommodityTypeMain.Theme;
        // Of two ways to buy, the greater one stands out.
        shopInfo.IsNextStep = !isTheme;
        if (isTheme) themeShopUI.Refresh();
        else RefreshIconList();
    }

    void OpenTypeMain(CommodityTypeMain type)
    {
        curTypeMain = type;
        (themeShopUI.Object.ActiveSelf, midGroupGO.ActiveSelf) = (type == CommodityTypeMain.Theme, type != CommodityTypeMain.Theme);
        typeSubBtns!.Clear();
        foreach (var sort in commodityTypes[(int)type])
        {
            var button = typeSubBtns.Add();
            button.Object.Name = button.GetBelow<Text>()!.Value = sort.Text;
            button.SetQuietly(typeSubBtns.Count == 1);
            button.Changed = isOn =>
            {
                if (isOn) OpenTypeSub(sort);
            };
        }
        OpenTypeSub(commodityTypes[(int)type].FirstOrDefault());
    }

    void OpenTypeSub(FurnitureTypeSub sort)
    {
        curTypeSub = sort;
        itemList.Position = Vector2.One;
        Refresh();
    }

    void RefreshIconList()
    {
        var owned = UserNetwork.GetInstance()!.DormNetwork.ItemOwned;
        var goods = Sort(FurnitureShopPreset.Instance.Datas.Where(IsWanted), owned).ToList();
        if (currentSortRule == SortRule.Decrease) goods.Reverse();
        shopInfo.LayOut(commodityBtns!, goods);
        cat.Transform.MoveToLast();
        (cat.ActiveSelf, emptyHint.ActiveSelf) = (goods.Count > 0, goods.Count == 0);
    }

    bool IsWanted(FurnitureShopPreset article) => article.Furniture is { } row && currentThemes.Contains(row.theme)
        && (curTypeMain == CommodityTypeMain.All || row.typeMain == (int)curTypeMain) && (curTypeSub == FurnitureTypeSub.All || row.typeSub == (int)curTypeSub);

    IEnumerable<FurnitureShopPreset> Sort(IEnumerable<FurnitureShopPreset> goods, Dictionary<int, int> owned) => currentSortOrder switch
    {
        SortOrder.ID => goods.OrderBy(static article => article.contentID),
        SortOrder.Quantity => goods.OrderBy(article => owned.GetValueOrDefault(article.contentID)),
        SortOrder.Gorgeous => goods.OrderBy(static article => article.Furniture!.gorgeous),
        _ => goods,
    };

    void ConfirmSort(SortOrder order, SortRule rule, List<int> themes)
    {
        (currentSortOrder, currentSortRule, currentThemes) = (order, rule, themes);
        sortBtnText.Value = Rooms.sortUI.GetSortText(order, rule);
        Refresh();
    }
}

namespace Kelto.DormScene;

/// <summary>
/// The tabs of the furniture shop with their items, and the details of the selected item. The selection stays when the player closes the shop.
/// </summary>
public sealed class ShopUI : UIView<ShopUIControl>
{
    [Authored] public Button backBtn = null!;

    /// <summary>Tabs, in the order of <see cref="CommodityTypeMain"/>.</summary>
    [Authored] public List<Toggle> typeMainBtns = [];
    [Authored] public Toggle themeBtn = null!;

    /// <summary>Page with single items. The theme page is <see cref="themeShopUI"/>.</summary>
    [Authored] public FurnitureFilter goodsPage = null!;
    [Authored] public ScrollView itemList = null!;

    /// <summary>Template of the shop items.</summary>
    [Authored] public CommodityBtnUI commodityBtnPrefab = null!;

    /// <summary>Visible if no shop item matches the filter.</summary>
    [Authored] public SceneObject emptyHint = null!;

    /// <summary>Picture of a cat, which decorates the list after the last shop item.</summary>
    [Authored] public SceneObject cat = null!;
    [Authored] public ThemeShopUI themeShopUI = null!;
    [Authored] public ShopInfoFurniture shopInfo = null!;

    Rows<CommodityBtnUI>? commodityBtns;
    CommodityTypeMain curTypeMain;

    public override void Initialize(SceneObject? setRootUI, ShopUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        commodityBtns = new(commodityBtnPrefab);
        themeShopUI.Initialize(shopInfo);
        backBtn.Clicked = () => Rooms.ClosePopOutUI(uiControl, null);
        goodsPage.Initialize(() =>
        {
            itemList.Position = Vector2.One;
            RefreshIconList();
        });
        foreach (var (type, tab) in typeMainBtns.Append(themeBtn).Index())
            tab.Changed = isOn =>
            {
                if (isOn) OpenTypeMain((CommodityTypeMain)type);
            };
        typeMainBtns[(int)CommodityTypeMain.Furniture].IsOn = true;
    }

    /// <summary>Updates the shop items and the quantities that the player owns.</summary>
    public void Refresh()
    {
        if (curTypeMain == CommodityTypeMain.Theme) themeShopUI.Refresh();
        else RefreshIconList();
    }

    void OpenTypeMain(CommodityTypeMain type)
    {
        curTypeMain = type;
        var isTheme = type == CommodityTypeMain.Theme;
        (themeShopUI.Object.ActiveSelf, goodsPage.Object.ActiveSelf) = (isTheme, !isTheme);
        // Highlight only one purchase button: on the theme page, that is the button for the whole theme.
        shopInfo.HighlightsPurchase = !isTheme;
        if (isTheme) themeShopUI.Refresh();
        else goodsPage.Open(type);
    }

    void RefreshIconList()
    {
        var owned = User.DormNetwork.ItemOwned;
        var shopItems = goodsPage.Filter(FurnitureShopPreset.Instance.Datas.Where(static shopItem => shopItem.Furniture is not null),
            static shopItem => shopItem.Furniture!, shopItem => owned.GetValueOrDefault(shopItem.contentID));
        shopInfo.FillList(commodityBtns!, shopItems);
        cat.Transform.MoveToLast();
        (cat.ActiveSelf, emptyHint.ActiveSelf) = (shopItems.Count > 0, shopItems.Count == 0 && FurnitureShopPreset.Instance.Datas.Length > 0);
    }
}

namespace Kelto.DormScene;

/// <summary>The pages of the shop with their goods, and beside them the one that the player looks at. Whoever comes back finds it as she left it.</summary>
public sealed class ShopUI : UIView<ShopUIControl>
{
    [Authored] public Button backBtn = null!;

    /// <summary>The tabs, in the order of <see cref="CommodityTypeMain"/>.</summary>
    [Authored] public List<Toggle> typeMainBtns = [];
    [Authored] public Toggle themeBtn = null!;

    /// <summary>The page with single pieces.</summary>
    [Authored] public FurnitureFilter goodsPage = null!;
    [Authored] public ScrollView itemList = null!;

    /// <summary>Stands where the goods go.</summary>
    [Authored] public CommodityBtnUI commodityBtnPrefab = null!;

    /// <summary>Seen where there are none, once the shop has told what it has. Behind the last one sits the cat.</summary>
    [Authored] public SceneObject emptyHint = null!, cat = null!;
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

    /// <summary>Shows what is for sale now, and how much of it the player has.</summary>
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
        // Of two ways to buy, the greater one stands out.
        shopInfo.IsNextStep = !isTheme;
        if (isTheme) themeShopUI.Refresh();
        else goodsPage.Open(type);
    }

    void RefreshIconList()
    {
        var owned = User.DormNetwork.ItemOwned;
        var goods = goodsPage.Choose(FurnitureShopPreset.Instance.Datas.Where(static article => article.Furniture is not null),
            static article => article.Furniture!, article => owned.GetValueOrDefault(article.contentID));
        shopInfo.LayOut(commodityBtns!, goods);
        cat.Transform.MoveToLast();
        (cat.ActiveSelf, emptyHint.ActiveSelf) = (goods.Count > 0, goods.Count == 0 && FurnitureShopPreset.Instance.Datas.Length > 0);
    }
}

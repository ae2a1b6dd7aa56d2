namespace Kelto.ShopScene;

/// <summary>The stall: tabs over a page, on it the goods, and beside it who sells them.</summary>
public sealed class MainShopUI : UIView<MainShopUIControl>
{
    [Authored] public ItemBtnUIShop itemButton = null!;
    [Authored] public ShopTabUI shopTab = null!;
    [Authored] public ScrollView objItemList = null!;
    [Authored] public CashBuyConfirmUI cashBuyConfirmUI = null!;
    [Authored] public BuySuccessBoxUI buySuccessBoxUI = null!;
    [Authored] public ShopKeeper keeper = null!;
    [Authored] public Button returnBtn = null!;

    readonly Latest goods = new();
    Rows<ItemBtnUIShop>? m_itemButtons;
    Rows<ShopTabUI>? tabs;

    public override void Initialize(SceneObject? setRootUI, MainShopUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        returnBtn.Clicked = static () => GameManager.GetInstance()!.LoadPrevScene();
    }

    public async Task CreateShopTabs(List<ShopTypePreset> shops, Action<int> i_onShopTabClicked)
    {
        var icons = await Task.WhenAll(shops.Select(static shop => AddressableTools.LoadAssetSpriteAsync(shop.icon, ReleaseMode.Default)));
        (tabs ??= new Rows<ShopTabUI>(shopTab)).Clear();
        foreach (var (shop, icon) in shops.Zip(icons)) tabs.Add().Show(shop, icon, i_onShopTabClicked);
    }

    /// <summary>Marks a tab, if there is one.</summary>
    public void SetShopTab(int i_shopID)
    {
        for (var i = 0; i < tabs!.Count; i++) tabs[i].SetSelected(tabs[i].inputID == i_shopID);
    }

    /// <summary>Puts goods on the shelves, all at one moment.</summary>
    public Task CreateItemButtons(List<ShopPreset> i_shopPresetList, Action<ShopPreset> i_onItemClicked)
        => goods.Take(PresetTools.GetCollectedInfoList(i_shopPresetList.ConvertAll(static row => new IconInfoEntry { type = row.form, contentId = row.contentID })), infos =>
        {
            (m_itemButtons ??= new Rows<ItemBtnUIShop>(itemButton)).Clear();
            foreach (var (row, info) in i_shopPresetList.Zip(infos)) m_itemButtons.Add().SetBtn(row, info, () => i_onItemClicked(row));
        });
}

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
        returnBtn.Clicked = static () =>
        {
            if (!GameManager.GetInstance()!.LoadPrevScene()) ButtonFunctionTools.BackToMain();
        };
    }

    public Task CreateShopTabs(List<ShopTypePreset> shops, Action<int> i_onShopTabClicked)
    {
        (tabs ??= new Rows<ShopTabUI>(shopTab)).Clear();
        return Task.WhenAll(shops.ConvertAll(shop => tabs.Add().Show(shop, i_onShopTabClicked)));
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
            if (IsDestroyed) return;
            (m_itemButtons ??= new Rows<ItemBtnUIShop>(itemButton)).Clear();
            foreach (var (row, info) in i_shopPresetList.Zip(infos)) m_itemButtons.Add().SetBtn(row, info, () => i_onItemClicked(row));
        });
}

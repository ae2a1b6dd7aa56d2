namespace Kelto.ShopScene;

/// <summary>The shop screen: tabs for the shops, the items of the selected shop, and the shopkeeper.</summary>
public sealed class MainShopUI : UIView<MainShopUIControl>
{
    [Authored] public ItemBtnUIShop itemButton = null!;
    [Authored] public ShopTabUI shopTab = null!;
    [Authored] public ScrollView objItemList = null!;
    [Authored] public CashBuyConfirmUI cashBuyConfirmUI = null!;
    [Authored] public BuySuccessBoxUI buySuccessBoxUI = null!;
    [Authored] public ShopKeeper keeper = null!;
    [Authored] public Button returnBtn = null!;

    readonly LatestLoad goods = new();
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

    /// <summary>Highlights the tab of this shop. Does nothing if the shop has no tab.</summary>
    public void SetShopTab(int i_shopID)
    {
        for (var i = 0; i < tabs!.Count; i++) tabs[i].SetSelected(tabs[i].inputID == i_shopID);
    }

    /// <summary>Shows the shop items, all at once when their icons are loaded.</summary>
    /// <param name="isOtherShop">True if another shop was displayed before. The list then scrolls back to its start and all buttons are created again.</param>
    public Task CreateItemButtons(List<ShopPreset> i_shopPresetList, bool isOtherShop, Action<ShopPreset> i_onItemClicked)
        => goods.Run(PresetTools.GetCollectedInfoList(i_shopPresetList.ConvertAll(static row => new IconInfoEntry(row.form, row.contentID))), infos =>
        {
            if (IsDestroyed) return;
            m_itemButtons ??= new Rows<ItemBtnUIShop>(itemButton);
            if (isOtherShop) objItemList.Position = Vector2.One;
            if (isOtherShop || m_itemButtons.Count > infos.Count) m_itemButtons.Clear();
            foreach (var (index, row) in i_shopPresetList.Index())
                (index < m_itemButtons.Count ? m_itemButtons[index] : m_itemButtons.Add()).SetBtn(row, infos[index], () => i_onItemClicked(row));
        });
}

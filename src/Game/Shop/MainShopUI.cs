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
    /// <param name="isAnew">Whether others stood there before. Else those that have not changed stay where they are.</param>
    public Task CreateItemButtons(List<ShopPreset> i_shopPresetList, bool isAnew, Action<ShopPreset> i_onItemClicked)
        => goods.Take(PresetTools.GetCollectedInfoList(i_shopPresetList.ConvertAll(static row => new IconInfoEntry(row.form, row.contentID))), infos =>
        {
            if (IsDestroyed) return;
            m_itemButtons ??= new Rows<ItemBtnUIShop>(itemButton);
            if (isAnew) objItemList.Position = Vector2.One;
            if (isAnew || m_itemButtons.Count > infos.Count) m_itemButtons.Clear();
            foreach (var (index, row) in i_shopPresetList.Index())
                (index < m_itemButtons.Count ? m_itemButtons[index] : m_itemButtons.Add()).SetBtn(row, infos[index], () => i_onItemClicked(row));
        });
}

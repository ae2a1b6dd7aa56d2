using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.ShopScene;

/// <summary>Controls the shop screen: opens the shops and buys items.</summary>
public sealed class MainShopUIControl : UIControl<MainShopUI>
{
    const int FirstShop = 1, TestShop = 5;

    /// <summary>For developers: shows the shop with test items.</summary>
    public static bool m_allowTestShop;

    [Authored] public MainShopUI mainShopUIView = null!;
    [Authored] public BuyConfirmUI buyConfirmUI = null!;

    /// <summary>Shows a companion that the player has bought.</summary>
    [Authored] public GachaResultUI gachaResultUI = null!;

    int m_nowShopId = FirstShop;
    DateTime shownDay;

    static MainShopUIControl() => Loop.Restarted += static () => m_allowTestShop = false;

    protected override MainShopUI View => mainShopUIView;

    static ResourcesUIControl CurrencyBar => Dialogs.m_resourcesUIControl;

    bool IsDialogOpen
        => buyConfirmUI.activeInHierarchy || mainShopUIView.cashBuyConfirmUI.Object.ActiveSelf || mainShopUIView.buySuccessBoxUI.Object.ActiveSelf;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        buyConfirmUI.Initialize(this);
        gachaResultUI.Init();
    }

    /// <summary>Loads the current shop items from the server and opens a shop. If the request fails, the items of the last response are displayed.</summary>
    public Task OpenShop(int i_shopId) => LoadUI.Cover(() => ReloadAndOpen(i_shopId));

    public override void HideUI(Action? completeAction)
    {
        base.HideUI(completeAction);
        CurrencyBar.HideResourcesUI();
    }

    /// <summary>
    /// Reloads the shop when a new day begins, because daily purchase limits are reset. It waits until the player has closed all purchase dialogs.
    /// </summary>
    protected override void OnUpdate()
    {
        if (shownDay == default || GameDay.Of(GameTimeController.Now) == shownDay || IsDialogOpen || LoadUI.IsNeeded) return;
        RefreshForNewDay().Forget();
    }

    async Task RefreshForNewDay()
    {
        shownDay = GameDay.Of(GameTimeController.Now);
        if (await BackgroundRequest.Retry(this, static async refused => await User.ShopNetwork.GetShopPresetFromServer(handleError: refused) is not null))
            await Open(m_nowShopId);
    }

    async Task ReloadAndOpen(int shop, Func<SBErrorCode, bool>? handleError = null)
    {
        shownDay = GameDay.Of(GameTimeController.Now);
        await User.ShopNetwork.GetShopPresetFromServer(handleError: handleError);
        if (!IsDestroyed) await Open(shop);
    }

    async Task Open(int shop)
    {
        ShowUI(null);
        await mainShopUIView.CreateShopTabs([.. ShopTypePreset.Instance.Datas.Where(IsTabVisible)], id => _OpenShop(id).Forget());
        if (IsDestroyed) return;
        CurrencyBar.OpenResourcesUI();
        await _OpenShop(shop);
    }

    static bool IsTabVisible(ShopTypePreset shop) => shop.ID != ShopPreset.Packages && (shop.ID != TestShop || m_allowTestShop) && shop.IsShopOpen();

    async Task _OpenShop(int i_shopId)
    {
        var isAnew = i_shopId != m_nowShopId;
        m_nowShopId = i_shopId;
        mainShopUIView.SetShopTab(i_shopId);
        SetResourceUI(i_shopId).Forget();
        await mainShopUIView.CreateItemButtons(CreateItemList(i_shopId), isAnew, OnItemClicked);
    }

    /// <summary>Returns the items of a shop. Items that the player can still buy come first, and among them those with a special offer.</summary>
    static List<ShopPreset> CreateItemList(int i_shopType) => [.. ShopPreset.Instance.Datas
        .Where(row => row.shopType == i_shopType && (row.preGoodsID <= 0 || User.ShopNetwork.TradeRecordDict.ContainsKey(row.preGoodsID)))
        .OrderBy(User.ShopNetwork.HasBoughtMax).ThenBy(static row => row.tab == ShopTabType.None)];

    static Task SetResourceUI(int i_shopType)
    {
        CurrencyBar.RemoveAllResourceObjs();
        return Task.WhenAll((ShopTypePreset.Instance.Find(i_shopType)?.ShopResourceDataList ?? [])
            .Where(static resource => resource is not { spoilType: SpoilType.Currency, contentId: (int)Currency.Cash })
            .Select(static resource => CurrencyBar.AddResourceObj(resource.spoilType, resource.contentId, TutorialAccessType.Null, null, null)));
    }

    void OnItemClicked(ShopPreset row)
    {
        // The items of the previous shop stay visible until the new ones are loaded. Ignore taps on them.
        if (row.shopType != m_nowShopId) return;
        mainShopUIView.keeper.ReactToTap();
        if (ShopTypePreset.Instance.Find(row.shopType) is { } shop && !shop.IsShopOpen())
            Dialogs.OpenDialogMini("商店未開放", () => OpenShop(FirstShop).Forget());
        else if (row.needCharacterID != 0 && PresetTools.GetOwnedQuantity(SpoilType.Sabrel, row.needCharacterID) == 0)
            Dialogs.OpenDialog1Button("系統訊息", "持有該角色前無法購買此商品");
        else LoadUI.Cover(() => Tools.IsCashItem(row.ID) ? OpenCashBuyConfirmUI(row) : OpenBuyConfirmUI(row)).Forget();
    }

    async Task OpenBuyConfirmUI(ShopPreset row)
    {
        await buyConfirmUI.SetupItemInfo(row, User.ShopNetwork.GetBought(row), PresetTools.GetOwnedQuantity(row.form, row.contentID), number => BuyItem(row, number).Forget());
        buyConfirmUI.Show(false);
    }

    async Task OpenCashBuyConfirmUI(ShopPreset row)
    {
        var box = mainShopUIView.cashBuyConfirmUI;
        await box.RefreshInfo(row, User.ShopNetwork.GetBought(row), () => BuyWithMoney(row).Forget());
        box.Object.ActiveSelf = true;
    }

    async Task BuyItem(ShopPreset row, int num)
    {
        if (row.form == SpoilType.Accessory && SystemTools.IsAccessorySlotFull() || row.form == SpoilType.Sabrel && SystemTools.IsSBArmorySlotFull())
            return;
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify().Forget();
        var reply = await LoadUI.Cover(() => User.ShopNetwork.BuyItem(row.ID, num));
        if (IsDestroyed) return;
        if (reply is not null) await ShowReceipt(row, num, reply.DropsList);
        // The purchase failed. Reload the shop, because its items may have changed since it was opened.
        else await ReloadAndOpen(m_nowShopId, static _ => true);
    }

    async Task BuyWithMoney(ShopPreset row)
    {
        User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify().Forget();
        if (!await GameManager.IAPController!.DoPurchasing(IAPProductPreset.Instance.FindByShopPresetID(row.ID)?.productName ?? "") || IsDestroyed)
            return;
        mainShopUIView.cashBuyConfirmUI.Close();
        await ShowReceipt(row, 1, PresetTools.ConvertShopPresetToSpoilList(row.ID));
    }

    /// <summary>Shows the receipt, and then the items that the player has bought.</summary>
    async Task ShowReceipt(ShopPreset row, int num, List<Spoil> rewards)
    {
        AudioController.Instance?.PlaySE("coins").Forget();
        await _OpenShop(m_nowShopId);
        await mainShopUIView.buySuccessBoxUI.SetBox(row, num, () => gachaResultUI.ShowRewards(rewards, null));
    }
}

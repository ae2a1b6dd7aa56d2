using Kelto.Networking;
using Kelto.ShopScene;

namespace Kelto.DormScene;

/// <summary>The furniture shop. It opens over the room or over the furniture editor.</summary>
public sealed class ShopUIControl : UIControl<ShopUI>
{
    [Authored] public ShopUI shopUIView = null!;

    protected override ShopUI View => shopUIView;

    static DormNetwork Dorm => User.DormNetwork;

    static ResourcesUIControl CurrencyBar => Dialogs.m_resourcesUIControl;

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        ShowCurrencyBar().Forget();
        LoadUI.Cover(() => RequestShopItems()).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible()) CurrencyBar.HideResourcesUI();
        base.HideUI(completeAction);
    }

    /// <summary>Opens the purchase preview, which shows the item in the player's room. Its back button returns to the shop.</summary>
    public void OpenPreview(FurnitureShopPreset shopItem)
    {
        Rooms.ClosePopOutUI(this, null);
        Rooms.OpenUI(Rooms.placementPreviewUI, new PlacementPreviewUIEventArgs(shopItem.ID));
    }

    /// <summary>Opens the purchase dialog for a single item.</summary>
    public void OpenBuyConfirmUI(FurnitureShopPreset shopItem)
        => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI, new BuyFurnitureUIEventArgs(BuyCommodityMode.General, shopItem, amount => Buy(shopItem, amount).Forget()));

    /// <summary>Opens the purchase dialog for one of each item of a theme.</summary>
    public void OpenBuyConfirmUI(ThemeOffer offer)
        => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI, new BuyFurnitureUIEventArgs(offer, () => Buy(offer).Forget()));

    async Task Buy(FurnitureShopPreset shopItem, int amount)
    {
        var reply = await LoadUI.Cover(() => Dorm.BuyFurniture(shopItem.contentID, (byte)amount));
        await ShowPurchase(reply is not null, new ReceiveCommodityUIEventArgs(shopItem, amount));
    }

    async Task Buy(ThemeOffer offer)
    {
        var quantities = offer.Purchasable.ToDictionary(static shopItem => shopItem.ID, static _ => (byte)1);
        var reply = await LoadUI.Cover(() => Dorm.BuyFurnitures(quantities));
        await ShowPurchase(reply is not null, new ReceiveCommodityUIEventArgs(offer.Theme, offer.Purchasable.Count));
    }

    async Task ShowPurchase(bool isBought, ReceiveCommodityUIEventArgs shopItems)
    {
        // The player has left the dormitory during the request, so there is nothing to update.
        if (IsDestroyed) return;
        if (!isBought)
        {
            // The purchase has failed, perhaps because the shop items have changed. Request them again. The player has already seen an error message.
            await LoadUI.Cover(() => RequestShopItems(static _ => true));
            return;
        }
        AudioController.Instance?.PlaySE("coins").Forget();
        CurrencyBar.RefreshInfo();
        View.Refresh();
        Rooms.OpenPopOutUI(Rooms.receiveCommodityUI, shopItems);
    }

    /// <summary>Requests the current shop items. If that fails, the previous ones stay.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    async Task RequestShopItems(Func<SBErrorCode, bool>? handleError = null)
    {
        await Dorm.GetShopPresetFromServer(handleError: handleError);
        if (!IsDestroyed) View.Refresh();
    }

    static async Task ShowCurrencyBar()
    {
        CurrencyBar.RemoveAllResourceObjs();
        CurrencyBar.OpenResourcesUI();
        await CurrencyBar.AddResourceObj(SpoilType.Currency, (int)Currency.FurCoinStandard, TutorialAccessType.Null, null, null);
        await CurrencyBar.AddResourceObj(SpoilType.Currency, (int)Currency.FurCoinPremium, TutorialAccessType.Null, null, BuyCoins);
    }

    /// <summary>Opens the shop for furniture coins. When the player returns, this shop or the layout editor opens again.</summary>
    static void BuyCoins()
    {
        if (!Rooms.setFurnitureUI.IsFurnishing) GameManager.GetInstance()!.ReopenOnReturn(static () => Rooms.OpenPopOutUI(Rooms.shopUI, null));
        ButtonFunctionTools.OpenShopUI();
    }
}

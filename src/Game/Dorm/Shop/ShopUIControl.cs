using Kelto.Networking;
using Kelto.ShopScene;

namespace Kelto.DormScene;

/// <summary>Sells furniture and whole themes. It opens over the room, or over the shelf of whoever is furnishing it.</summary>
public sealed class ShopUIControl : UIControl<ShopUI>
{
    [Authored] public ShopUI shopUIView = null!;

    protected override ShopUI View => shopUIView;

    static DormNetwork Dorm => User.DormNetwork;

    static ResourcesUIControl Purse => Dialogs.m_resourcesUIControl;

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        ShowPurse().Forget();
        LoadUI.Cover(() => Fetch()).Forget();
    }

    public override void HideUI(Action? completeAction)
    {
        if (View.IsVisible()) Purse.HideResourcesUI();
        base.HideUI(completeAction);
    }

    /// <summary>Lets the player see an article in the room on show. The way back leads here.</summary>
    public void TryInRoom(FurnitureShopPreset article)
    {
        Rooms.ClosePopOutUI(this, null);
        Rooms.OpenUI(Rooms.placementPreviewUI, new PlacementPreviewUIEventArgs(article.ID));
    }

    /// <summary>Asks how many of an article the player wants.</summary>
    public void OpenBuyConfirmUI(FurnitureShopPreset article)
        => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI, new BuyFurnitureUIEventArgs(BuyCommodityMode.General, article, amount => Buy(article, amount).Forget()));

    /// <summary>Asks whether she wants one of each piece of a theme.</summary>
    public void OpenBuyConfirmUI(ThemeOffer offer)
        => Rooms.OpenPopOutUI(Rooms.buyFurnitureUI, new BuyFurnitureUIEventArgs(offer, () => Buy(offer).Forget()));

    async Task Buy(FurnitureShopPreset article, int amount)
    {
        var reply = await LoadUI.Cover(() => Dorm.BuyFurniture(article.contentID, (byte)amount));
        await HandOver(reply is not null, new ReceiveCommodityUIEventArgs(article, amount));
    }

    async Task Buy(ThemeOffer offer)
    {
        var oneOfEach = offer.Left.ToDictionary(static article => article.ID, static _ => (byte)1);
        var reply = await LoadUI.Cover(() => Dorm.BuyFurnitures(oneOfEach));
        await HandOver(reply is not null, new ReceiveCommodityUIEventArgs(offer.Theme, offer.Left.Count));
    }

    async Task HandOver(bool isBought, ReceiveCommodityUIEventArgs goods)
    {
        // The player may have left the place meanwhile.
        if (IsDestroyed) return;
        if (!isBought)
        {
            // Something must have changed since the shop was opened. She has been told already.
            await LoadUI.Cover(() => Fetch(static _ => true));
            return;
        }
        AudioController.Instance?.PlaySE("coins").Forget();
        Purse.RefreshInfo();
        View.Refresh();
        Rooms.OpenPopOutUI(Rooms.receiveCommodityUI, goods);
    }

    /// <summary>Without an answer, what was sold last still holds.</summary>
    async Task Fetch(Func<SBErrorCode, bool>? refused = null)
    {
        await Dorm.GetShopPresetFromServer(refused: refused);
        if (!IsDestroyed) View.Refresh();
    }

    static async Task ShowPurse()
    {
        Purse.RemoveAllResourceObjs();
        Purse.OpenResourcesUI();
        await Purse.AddResourceObj(SpoilType.Currency, (int)Currency.FurCoinStandard, TutorialAccessType.Null, null, null);
        await Purse.AddResourceObj(SpoilType.Currency, (int)Currency.FurCoinPremium, TutorialAccessType.Null, null, BuyCoins);
    }

    /// <summary>Opens the shop for furniture coins. When the player returns, this shop or the layout editor opens again.</summary>
    static void BuyCoins()
    {
        if (!Rooms.setFurnitureUI.IsFurnishing) GameManager.GetInstance()!.LeaveOpen(static () => Rooms.OpenPopOutUI(Rooms.shopUI, null));
        ButtonFunctionTools.OpenShopUI();
    }
}

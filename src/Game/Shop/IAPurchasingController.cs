using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Sells products for real money through the platform's store. The server grants the product first; only then is the purchase confirmed to the store.
/// The store delivers an unconfirmed purchase again after the next login, so an interruption loses nothing.
/// </summary>
public sealed class IAPurchasingController
{
    const string SubscriptionBought = "w8pz4n", PassBought = "h3rx6c";
    const string ArrivesLater = "付款已經完成，只是伺服器還沒有回覆。\n重新進入遊戲，買的東西就會送到。";

    readonly UserNetwork user = UserNetwork.GetInstance()!;
    readonly IStore store = Outside.Store;

    /// <summary>Transaction IDs of the purchases that were already processed. The store may deliver a purchase twice.</summary>
    readonly HashSet<string> processedIDs = [];
    bool isPurchaseInProgress;

    /// <summary>True if the connection to the store is open.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Connects to the store, sends it the list of products, and processes purchases that were not finished earlier.</summary>
    public async Task Initialized()
    {
        var products = IAPProductPreset.Instance.GetAll_IAPProduct().Select(row => (row.productName, Parser.ToEnum(row.productType, ProductType.Consumable)));
        IsInitialized = await store.Open(user.AccountNetwork.GetAccountID(), [.. products], purchase => ProcessLatePurchase(purchase).Forget());
    }

    /// <summary>
    /// Buys one product. Returns true, and calls <paramref name="i_onSuccess"/>, when the player has received it. If the purchase fails, the player sees a
    /// message. Returns false at once if another purchase is in progress.
    /// </summary>
    public async Task<bool> DoPurchasing(string i_productName, Action? i_onSuccess = null)
    {
        if (isPurchaseInProgress) return false;
        isPurchaseInProgress = true;
        bool isBought;
        try
        {
            isBought = await LoadUI.Cover(() => Purchase(i_productName));
        }
        finally
        {
            isPurchaseInProgress = false;
        }
        if (isBought) i_onSuccess?.Invoke();
        return isBought;
    }

    /// <summary>Asks the store for purchases from the player's other devices. Only Apple platforms need this.</summary>
    public void RestorePurchases()
    {
        if (!IsInitialized) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.IAPInitializeFailed));
        else if (OperatingSystem.IsIOS() || OperatingSystem.IsMacOS()) store.Restore();
    }

    async Task<bool> Purchase(string product)
    {
        SystemText? obstacle = !IsInitialized ? SystemText.IAPInitializeFailed : store.Find(product) switch
        {
            null => SystemText.ProductNotFound,
            { IsAvailable: false } => SystemText.ProductUnavailable,
            _ => null,
        };
        if (obstacle is { } text)
        {
            Dialogs.OpenDialogMini(Tools.GetSystemText(text));
            return false;
        }
        if (!await user.ShopNetwork.CheckPurchase(product)) return false;
        if (await store.Buy(product) is { } purchase) return await ProcessPurchase(purchase, HandleLostConnection);
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), string.Format(Tools.GetSystemText(SystemText.PurchaseFailedMsg), "", ""));
        return false;
    }

    /// <summary>
    /// Processes a purchase from an earlier session. The player sees a message only on success: after a failure, the store delivers the purchase again.
    /// </summary>
    async Task ProcessLatePurchase(StorePurchase purchase)
    {
        await MainThread.Until(() => user == null || !isPurchaseInProgress && !LoadUI.IsNeeded);
        if (user == null || processedIDs.Contains(purchase.TransactionID) || store.Find(purchase.ProductID) is null || !await ProcessPurchase(purchase, static _ => true)) return;
        Dialogs.m_resourcesUIControl.RefreshInfo();
        ShowResult(string.Format(Tools.GetSystemText(SystemText.PurchaseSucceedMsg), GetProductName(purchase)));
    }

    /// <summary>Requests the paid product from the server, then confirms the purchase to the store.</summary>
    /// <param name="refused">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    async Task<bool> ProcessPurchase(StorePurchase purchase, Func<SBErrorCode, bool> refused)
    {
        processedIDs.Add(purchase.TransactionID);
        var payload = JsonConvert.DeserializeObject<GooglePlayPayload>(JsonConvert.DeserializeObject<Reciept>(purchase.Receipt)!.Payload)!;
        if (await user.ShopNetwork.PurchaseAndroid(payload.json, payload.signature, purchase.ProductID, handleError: refused) is not { } given) return false;
        if (!given.isPurchasingSucceed)
            return ShowResult($"{Tools.GetSystemText(SystemText.PurchaseFailedHint)}\n{((int)given.errorCode).GetDescription()}");
        if (!store.Confirm(purchase)) return ShowResult("Confirm Pending Purchase failed:\nProduct not found");

        if (await user.ShopNetwork.PurchaseConfirm(given.purchaseID, handleError: refused) is not { } confirmation) return false;
        SendAnalytics(purchase);
        // Load the mails: they contain products for which the player had no space, and the first reward of a monthly card.
        user.MailBoxNetwork.GetAllMails(handleError: static _ => true).Forget();
        return confirmation.isConfirmCheckOk || ShowResult(string.Format(Tools.GetSystemText(SystemText.PurchaseNotConfirmMsg), GetProductName(purchase)));
    }

    /// <summary>Error handler for a lost connection after the payment. Tells the player that the product arrives after the next login.</summary>
    static bool HandleLostConnection(SBErrorCode error)
    {
        if (error != SBErrorCode.NotConnected) return false;
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), ArrivesLater, static () => UserNetwork.Relogin());
        return true;
    }

    void SendAnalytics(StorePurchase purchase)
    {
        var player = $"{user.AccountNetwork.GetAccountID()}";
        var shopItemID = IAPProductPreset.Instance.FindProductName(purchase.ProductID)!.shopPresetID;
        if (SubscriptionPreset.Instance.Find(shopItemID) is not null) Outside.Analytics.Send(SubscriptionBought, player);
        if (shopItemID == ConstData.PASS_ARTICLE_ID) Outside.Analytics.Send(PassBought, player);
        if (store.Find(purchase.ProductID) is { } product)
            Outside.Analytics.SendPayment(GetProductName(purchase), 1, product.Currency, product.Price, player);
    }

    /// <summary>Returns the product's name in the shop, or its ID in the store if the shop no longer sells it.</summary>
    static string GetProductName(StorePurchase purchase)
        => ShopPreset.Instance.Find(IAPProductPreset.Instance.FindProductName(purchase.ProductID)!.shopPresetID)?.name ?? purchase.ProductID;

    /// <summary>Shows a message about the purchase. Always returns false, so that the caller can return this result for a failed purchase.</summary>
    static bool ShowResult(string text)
    {
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), text);
        return false;
    }
}

using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Sells products for real money through the platform's store. The server grants the product first; only then is the purchase confirmed to the store.
/// The store delivers an unconfirmed purchase again after the next login, so an interruption loses nothing.
/// </summary>
public sealed class IAPurchasingController
{
    const string SubscriptionBought = "w8pz4n", PassBought = "h3rx6c";
    const string ArrivesAfterLogin = "付款已經完成，只是伺服器還沒有回覆。\n重新進入遊戲，買的東西就會送到。";
    const string ArrivesWithSpace = "付款已經完成，不用再付一次。\n東西還沒存進遊戲，磁碟可能滿了。\n清出一些空間，它就會自動送到。";

    readonly UserNetwork user = UserNetwork.GetInstance()!;
    readonly IStore store = Outside.Store;

    /// <summary>Transaction IDs of the purchases that were already processed. The store may deliver a purchase twice.</summary>
    readonly HashSet<string> processedIDs = [];

    /// <summary>IDs of paid products that the server has not given yet, for example because the disk is full.</summary>
    readonly List<string> undelivered = [];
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
            isBought = await ConfirmDate() && await LoadUI.Cover(() => Purchase(i_productName));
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

    /// <summary>
    /// Asks the player to confirm the date if it is before the day of the last login. Monthly cards, seasons and limits depend on the date, so a payment at a
    /// wrong date would count for the wrong time. Returns whether the date is right.
    /// </summary>
    async Task<bool> ConfirmDate()
    {
        var (last, now) = (user.Player.LastLoginTime, GameTimeController.Now);
        if (GameDay.Of(last) <= GameDay.Of(now)) return true;
        var question = $"裝置上的日期是 {now:yyyy/M/d}，你上次來卻是 {last:yyyy/M/d}。\n買的東西從這一天算起。\n日期不對的話，請先校正再買。";
        if (await Dialogs.Ask("日期好像不對", question, "日期沒錯", "先不買") != 0) return false;
        user.Player.LastLoginTime = now;
        return true;
    }

    async Task<bool> Purchase(string product)
    {
        if (undelivered.Contains(product)) return ShowResult(ArrivesWithSpace);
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
        if (await store.Buy(product) is { } purchase) return await ProcessPurchase(purchase, error => ExplainDelay(purchase, error)) == true;
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), string.Format(Tools.GetSystemText(SystemText.PurchaseFailedMsg), "", ""));
        return false;
    }

    /// <summary>
    /// Processes a purchase from an earlier session, or one that the server could not store. Repeats the request until the server has answered. The player sees a
    /// message when the product arrives.
    /// </summary>
    async Task ProcessLatePurchase(StorePurchase purchase)
    {
        undelivered.Add(purchase.ProductID);
        try
        {
            await MainThread.Until(() => !user.Exists() || !isPurchaseInProgress && !LoadUI.IsNeeded);
            bool? isReceived = null;
            if (store.Find(purchase.ProductID) is null
                || !await BackgroundRequest.Retry(user, async handleError => (isReceived = await ProcessPurchase(purchase, handleError)) is not null)
                || isReceived != true) return;
            Dialogs.m_resourcesUIControl.RefreshInfo();
            ShowResult(string.Format(Tools.GetSystemText(SystemText.PurchaseSucceedMsg), GetProductName(purchase)));
        }
        finally
        {
            undelivered.Remove(purchase.ProductID);
        }
    }

    /// <summary>
    /// Requests the paid product from the server, then confirms the purchase to the store. Returns whether the player has received the product; null if the
    /// server could not answer, so that the request must be repeated.
    /// </summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    async Task<bool?> ProcessPurchase(StorePurchase purchase, Func<SBErrorCode, bool> handleError)
    {
        if (!processedIDs.Add(purchase.TransactionID)) return false;
        var payload = JsonConvert.DeserializeObject<GooglePlayPayload>(JsonConvert.DeserializeObject<Reciept>(purchase.Receipt)!.Payload)!;
        if (await user.ShopNetwork.PurchaseAndroid(payload.json, payload.signature, purchase.ProductID, handleError: handleError) is not { } given)
        {
            processedIDs.Remove(purchase.TransactionID);
            return null;
        }
        if (!given.isPurchasingSucceed)
            return ShowResult($"{Tools.GetSystemText(SystemText.PurchaseFailedHint)}\n{((int)given.errorCode).GetDescription()}");
        if (!store.Confirm(purchase)) return ShowResult("Confirm Pending Purchase failed:\nProduct not found");

        // The player already has the product, so a failure of this request needs no message.
        var confirmation = await user.ShopNetwork.PurchaseConfirm(given.purchaseID, handleError: static _ => true);
        if (!user.Exists()) return false;
        SendAnalytics(purchase);
        // Load the mails: they contain products for which the player had no space, and the first reward of a monthly card.
        user.MailBoxNetwork.GetAllMails(handleError: static _ => true).Forget();
        return confirmation is not { isConfirmCheckOk: false } || ShowResult(string.Format(Tools.GetSystemText(SystemText.PurchaseNotConfirmMsg), GetProductName(purchase)));
    }

    /// <summary>Error handler after the payment. Tells the player when the product arrives, so that the player does not pay again.</summary>
    bool ExplainDelay(StorePurchase purchase, SBErrorCode error)
    {
        if (error is SBErrorCode.Storage_Full or SBErrorCode.Storage_Closed)
        {
            ShowResult(ArrivesWithSpace);
            ProcessLatePurchase(purchase).Forget();
        }
        else Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), ArrivesAfterLogin, static () => UserNetwork.Relogin());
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

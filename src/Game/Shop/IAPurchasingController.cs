using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Buys from the store of the platform. The server gives what the store says was paid for, and only then is the purchase closed there: whatever
/// comes between is made up for when the player is back.
/// </summary>
public sealed class IAPurchasingController
{
    const string SubscriptionBought = "w8pz4n", PassBought = "h3rx6c";
    const string StillToCome = "付款已經完成，只是伺服器還沒有回覆。\n重新進入遊戲，買的東西就會送到。";

    readonly UserNetwork user = UserNetwork.GetInstance()!;
    readonly IStore store = Outside.Store;

    /// <summary>The purchases that this controller has dealt with. The store may deliver one of them again.</summary>
    readonly HashSet<string> taken = [];
    bool isPurchaseInProgress;

    /// <summary>Whether the store can be reached.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Tells the store what it is to sell, and takes what is still to come from earlier.</summary>
    public async Task Initialized()
    {
        var products = IAPProductPreset.Instance.GetAll_IAPProduct().Select(row => (row.productName, Parser.ToEnum(row.productType, ProductType.Consumable)));
        IsInitialized = await store.Open(user.AccountNetwork.GetAccountID(), [.. products], purchase => TakeLate(purchase).Forget());
    }

    /// <summary>
    /// Sells one piece. The player is told of whatever goes wrong, and what she has bought is hers when the action runs. While one purchase goes on,
    /// another is not begun.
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

    /// <summary>Asks for what the player has bought on other devices, where the platform wants the game to.</summary>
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
        if (await store.Buy(product) is { } purchase) return await Take(purchase, Reassure);
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), string.Format(Tools.GetSystemText(SystemText.PurchaseFailedMsg), "", ""));
        return false;
    }

    /// <summary>Nobody waits for what was bought earlier, so the player is told when it has come, and not when it has not: the store offers it again.</summary>
    async Task TakeLate(StorePurchase purchase)
    {
        await MainThread.Until(() => user == null || !isPurchaseInProgress && !LoadUI.IsWanted);
        if (user == null || taken.Contains(purchase.TransactionID) || store.Find(purchase.ProductID) is null || !await Take(purchase, static _ => true)) return;
        Dialogs.m_resourcesUIControl.RefreshInfo();
        Say(string.Format(Tools.GetSystemText(SystemText.PurchaseSucceedMsg), NameOf(purchase)));
    }

    /// <summary>Has the server give what was paid for, and closes the purchase.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    async Task<bool> Take(StorePurchase purchase, Func<SBErrorCode, bool> refused)
    {
        taken.Add(purchase.TransactionID);
        var payload = JsonConvert.DeserializeObject<GooglePlayPayload>(JsonConvert.DeserializeObject<Reciept>(purchase.Receipt)!.Payload)!;
        if (await user.ShopNetwork.PurchaseAndroid(payload.json, payload.signature, purchase.ProductID, refused: refused) is not { } given) return false;
        if (!given.isPurchasingSucceed)
            return Say($"{Tools.GetSystemText(SystemText.PurchaseFailedHint)}\n{((int)given.errorCode).GetDescription()}");
        if (!store.Confirm(purchase)) return Say("Confirm Pending Purchase failed:\nProduct not found");

        if (await user.ShopNetwork.PurchaseConfirm(given.purchaseID, refused: refused) is not { } confirmation) return false;
        Report(purchase);
        // What had no room has come by mail, and so has the first gift of a monthly card.
        user.MailBoxNetwork.GetAllMails(refused: static _ => true).Forget();
        return confirmation.isConfirmCheckOk || Say(string.Format(Tools.GetSystemText(SystemText.PurchaseNotConfirmMsg), NameOf(purchase)));
    }

    /// <summary>The store has her money already, and goes on offering the purchase until the server has taken it.</summary>
    static bool Reassure(SBErrorCode error)
    {
        if (error != SBErrorCode.NotConnected) return false;
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), StillToCome, static () => UserNetwork.Relogin());
        return true;
    }

    void Report(StorePurchase purchase)
    {
        var player = $"{user.AccountNetwork.GetAccountID()}";
        var article = IAPProductPreset.Instance.FindProductName(purchase.ProductID)!.shopPresetID;
        if (SubscriptionPreset.Instance.Find(article) is not null) Outside.Analytics.Send(SubscriptionBought, player);
        if (article == ConstData.PASS_ARTICLE_ID) Outside.Analytics.Send(PassBought, player);
        if (store.Find(purchase.ProductID) is { } product)
            Outside.Analytics.SendPayment(NameOf(purchase), 1, product.Currency, product.Price, player);
    }

    /// <summary>What is no longer on sale has only the name that the store has for it.</summary>
    static string NameOf(StorePurchase purchase)
        => ShopPreset.Instance.Find(IAPProductPreset.Instance.FindProductName(purchase.ProductID)!.shopPresetID)?.name ?? purchase.ProductID;

    /// <summary>Always false, so that it can end what has failed.</summary>
    static bool Say(string text)
    {
        Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.PurchaseResult), text);
        return false;
    }
}

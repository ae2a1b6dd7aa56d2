namespace Kelto.Networking;

/// <summary>Requests to the shop, and the player's purchases.</summary>
public sealed class ShopNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>Purchases by the ID of the shop item.</summary>
    public Dictionary<int, TradeRecord> TradeRecordDict { get; } = [];

    public void RecvTradeRecordList(List<TradeRecord>? list) => TradeRecordDict.ReplaceAll(list, record => record.PresetID);

    /// <summary>Returns how many of a shop item the player has bought in the current period of its limit.</summary>
    public int GetBought(ShopPreset article) => TradeRecordDict.GetValueOrDefault(article.ID)?.Count ?? 0;

    /// <summary>Returns whether the player has reached the purchase limit of a shop item.</summary>
    public bool HasBoughtMax(ShopPreset article) => article.maximum > 0 && GetBought(article) >= article.maximum;

    /// <summary>Loads the shop items.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error.</param>
    public Task<ShopPresetData?> GetShopPresetFromServer(Action? action = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<ShopPresetData>("shop/getshoppresetdata", null, reply =>
        {
            ShopPreset.InitializeFromServer(reply.list);
            action?.Invoke();
        }, handleError);

    /// <summary>Buys a shop item. After any rejection by the server, the player stays on the screen. Returns null after a failure.</summary>
    public Task<ShopRes?> BuyItem(int itemID, int num, Action<ShopRes>? action = null)
        => Request("shop/buyitem", new BuyItemMsg { itemID = itemID, number = num }, action, static error => error != SBErrorCode.NotConnected && ShowErrorCode(error));

    /// <summary>
    /// Asks the server before a purchase with real money. If the purchase is impossible, the player sees the reason. Returns false after a failure.
    /// </summary>
    public Task<bool> CheckPurchase(string productName)
        => TryRequest<object>("shop/checkpurchase", new CheckPurchaseReq { productName = productName }, handleError: ShowReason);

    /// <summary>
    /// Sends the receipt of an Android purchase to the server. The action receives three values: whether the server has accepted the receipt, the ID of the
    /// purchase, and the error code if the receipt was rejected.
    /// </summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error.</param>
    public Task<PurchaseResMsg?> PurchaseAndroid(string json, string signature, string productName, Action<bool, long, SBErrorCode>? action = null,
        Func<SBErrorCode, bool>? handleError = null)
        => Request<PurchaseResMsg>("shop/purchaseandroid", new PurchaseAndroidReq { json = json, signature = signature, productName = productName },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.purchaseID, reply.errorCode), handleError);

    /// <summary>
    /// Sends the receipt of an iOS purchase to the server. The action receives three values: whether the server has accepted the receipt, the ID of the
    /// purchase, and the error code if the receipt was rejected.
    /// </summary>
    public Task<PurchaseResMsg?> PurchaseIOS(string payload, string productName, Action<bool, long, SBErrorCode>? action = null)
        => Request<PurchaseResMsg>("shop/purchaseios", new PurchaseIOSReq { payload = payload, productName = productName },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.purchaseID, reply.errorCode));

    /// <summary>Tells the server that the store has closed a purchase.</summary>
    /// <param name="action">Receives whether the server has accepted the confirmation.</param>
    /// <param name="handleError">Error handler. Returns true if it has handled the error.</param>
    public Task<PurchaseConfirmResponse?> PurchaseConfirm(long purchaseID, Action<bool>? action = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<PurchaseConfirmResponse>("shop/purchaseconfirm", new PurchaseConfirmMsg { purchaseID = purchaseID },
            reply => action?.Invoke(reply.isConfirmCheckOk), handleError);

    /// <summary>
    /// Starts a payment with a prepaid card. The action receives the code that the card service needs for this payment. Returns null after a failure.
    /// </summary>
    public Task<MyCardGetAuthCodeRes?> MyCardGetAuthCode(string productName, bool SandBoxMode, Action<string>? action = null)
        => Request<MyCardGetAuthCodeRes>("shop/mycardgetauthcode", new MyCardGetAuthCodeReq { isSandBoxMode = SandBoxMode, productName = productName },
            reply => action?.Invoke(reply.AuthCode));

    /// <summary>
    /// Completes a payment with a prepaid card. The action receives whether the payment has succeeded, and the error code if it has not. Returns null after a
    /// failure.
    /// </summary>
    public Task<PurchaseResMsg?> PurchaseMyCard(string AuthCode, bool SandBoxMode, Action<bool, SBErrorCode>? action = null)
        => Request<PurchaseResMsg>("shop/purchasemycard", new MyCardPurchaseReq { isSandBoxMode = SandBoxMode, AuthCode = AuthCode },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.errorCode));
}

namespace Kelto.Networking;

/// <summary>The shop.</summary>
public sealed class ShopNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    /// <summary>What the player has bought, by the articles.</summary>
    public Dictionary<int, TradeRecord> TradeRecordDict { get; } = [];

    public void RecvTradeRecordList(List<TradeRecord>? list) => TradeRecordDict.Refill(list, record => record.PresetID);

    /// <summary>How many of an article the player has bought since its limit began anew.</summary>
    public int GetBought(ShopPreset article) => TradeRecordDict.GetValueOrDefault(article.ID)?.Count ?? 0;

    /// <summary>Whether she can have no more of it for now.</summary>
    public bool HasBoughtMax(ShopPreset article) => article.maximum > 0 && GetBought(article) >= article.maximum;

    /// <summary>Fetches the articles.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<ShopPresetData?> GetShopPresetFromServer(Action? action = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<ShopPresetData>("shop/getshoppresetdata", null, reply =>
        {
            ShopPreset.InitializeFromServer(reply.list);
            action?.Invoke();
        }, refused);

    /// <summary>Buys an article. After a rejection, whatever its reason, the player stays in the shop.</summary>
    public Task<ShopRes?> BuyItem(int itemID, int num, Action<ShopRes>? action = null)
        => Ask("shop/buyitem", new BuyItemMsg { itemID = itemID, number = num }, action, static error => error != SBErrorCode.NotConnected && ShowName(error));

    /// <summary>Asks whether the player may have what the store sells, before she pays. Else she is told why not.</summary>
    public Task<bool> CheckPurchase(string productName)
        => Do<object>("shop/checkpurchase", new CheckPurchaseReq { productName = productName }, refused: SayWhy);

    /// <summary>Shows the server what the store says of a payment. The action hears whether it is true, its number, and else the reason.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<PurchaseResMsg?> PurchaseAndroid(string json, string signature, string productName, Action<bool, long, SBErrorCode>? action = null,
        Func<SBErrorCode, bool>? refused = null)
        => Ask<PurchaseResMsg>("shop/purchaseandroid", new PurchaseAndroidReq { json = json, signature = signature, productName = productName },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.purchaseID, reply.errorCode), refused);

    /// <inheritdoc cref="PurchaseAndroid"/>
    public Task<PurchaseResMsg?> PurchaseIOS(string payload, string productName, Action<bool, long, SBErrorCode>? action = null)
        => Ask<PurchaseResMsg>("shop/purchaseios", new PurchaseIOSReq { payload = payload, productName = productName },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.purchaseID, reply.errorCode));

    /// <summary>Tells the server that the store has closed a payment.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<PurchaseConfirmResponse?> PurchaseConfirm(long purchaseID, Action<bool>? action = null, Func<SBErrorCode, bool>? refused = null)
        => Ask<PurchaseConfirmResponse>("shop/purchaseconfirm", new PurchaseConfirmMsg { purchaseID = purchaseID },
            reply => action?.Invoke(reply.isConfirmCheckOk), refused);

    /// <summary>Begins a payment by card.</summary>
    public Task<MyCardGetAuthCodeRes?> MyCardGetAuthCode(string productName, bool SandBoxMode, Action<string>? action = null)
        => Ask<MyCardGetAuthCodeRes>("shop/mycardgetauthcode", new MyCardGetAuthCodeReq { isSandBoxMode = SandBoxMode, productName = productName },
            reply => action?.Invoke(reply.AuthCode));

    /// <summary>Ends a payment by card.</summary>
    public Task<PurchaseResMsg?> PurchaseMyCard(string AuthCode, bool SandBoxMode, Action<bool, SBErrorCode>? action = null)
        => Ask<PurchaseResMsg>("shop/purchasemycard", new MyCardPurchaseReq { isSandBoxMode = SandBoxMode, AuthCode = AuthCode },
            reply => action?.Invoke(reply.isPurchasingSucceed, reply.errorCode));
}

using Kelto.Networking;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Local replacement for the store. Nothing costs real money. Open purchases are stored in a file, so that they survive a lost connection and the end of the
/// game.
/// </summary>
public sealed class LocalStore : IStore
{
    readonly HashSet<string> sold = [];
    int buyer;
    Action<StorePurchase>? delivered;

    public StoreAnswer Answer { get; set; }

    /// <summary>Duration of a payment, in seconds.</summary>
    public float PaymentSeconds { get; set; }

    public bool IsReachable { get; set; } = true;

    /// <summary>IDs of products that cannot be bought at the moment.</summary>
    public HashSet<string> Unavailable { get; } = [];

    static string FilePath => Path.Combine(DataFolder.Path, "Store.json");

    public Task<bool> Open(int buyer, List<(string ID, ProductType Type)> products, Action<StorePurchase> delivered)
    {
        if (!IsReachable) return Task.FromResult(false);
        (this.buyer, this.delivered) = (buyer, delivered);
        sold.Clear();
        sold.UnionWith(products.Select(product => product.ID));
        Restore();
        return Task.FromResult(true);
    }

    public StoreProduct? Find(string productID)
    {
        if (!sold.Contains(productID) || IAPProductPreset.Instance.FindProductName(productID) is not { } row) return null;
        var price = ShopPreset.Instance.Find(row.shopPresetID)?.PriceDataList.FirstOrDefault()?.price ?? 0;
        return new StoreProduct(productID, !Unavailable.Contains(productID), "TWD", price);
    }

    public async Task<StorePurchase?> Buy(string productID)
    {
        var purchase = new StoreReceipt($"{Guid.NewGuid()}", productID, buyer);
        if (PaymentSeconds > 0) await MainThread.Delay(PaymentSeconds);
        if (Answer is StoreAnswer.Cancel or StoreAnswer.Refuse) return null;
        try
        {
            SaveOpenPurchases([.. ReadOpenPurchases(), purchase]);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The purchase cannot be stored, so cancel it before the player pays.
            Log.Error(exception);
            return null;
        }
        if (Answer == StoreAnswer.DeliverLater) return null;
        if (Answer == StoreAnswer.DeliverTwice) delivered?.Invoke(ToPurchase(purchase));
        return ToPurchase(purchase);
    }

    public bool Confirm(StorePurchase purchase)
    {
        try
        {
            var open = ReadOpenPurchases();
            if (open.RemoveAll(entry => entry.TransactionID == purchase.TransactionID) == 0) return false;
            SaveOpenPurchases(open);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The purchase stays open. When the store delivers it again, the server recognizes the receipt and gives nothing twice.
            Log.Warning($"A purchase cannot be closed: {exception.Message}");
        }
        return true;
    }

    public void Restore()
    {
        foreach (var purchase in ReadOpenPurchases().Where(purchase => purchase.Buyer == buyer)) delivered?.Invoke(ToPurchase(purchase));
    }

    static List<StoreReceipt> ReadOpenPurchases()
        => SafeFile.ReadOrSetAside(FilePath, static text => JsonConvert.DeserializeObject<OpenPurchases>(text)!.List) ?? [];

    static void SaveOpenPurchases(List<StoreReceipt> open) => SafeFile.Write(FilePath, JsonConvert.SerializeObject(new OpenPurchases(open)));

    static StorePurchase ToPurchase(StoreReceipt purchase)
    {
        var (json, signature) = purchase.Write();
        var receipt = new Reciept
        {
            Store = "Local", TransactionID = purchase.TransactionID,
            Payload = JsonConvert.SerializeObject(new GooglePlayPayload { json = json, signature = signature }),
        };
        return new StorePurchase(purchase.TransactionID, purchase.ProductID, JsonConvert.SerializeObject(receipt));
    }

    sealed record OpenPurchases(List<StoreReceipt> List);
}

/// <summary>How the local store answers a purchase.</summary>
public enum StoreAnswer
{
    Deliver, DeliverTwice,

    /// <summary>The player has paid, but the store delivers the purchase only when it is opened again.</summary>
    DeliverLater,
    Cancel, Refuse,
}

namespace Kelto;

/// <summary>
/// Sells for money. What was paid for stays open until the game has confirmed it, and is delivered anew each time that the store is opened.
/// </summary>
public interface IStore
{
    /// <summary>Prepares to sell. False where the store cannot be reached.</summary>
    /// <param name="buyer">The number of her account. Only what she has paid for is delivered.</param>
    /// <param name="delivered">Hears of every purchase that was paid for; of one that <see cref="Buy"/> returns perhaps, too.</param>
    Task<bool> Open(int buyer, List<(string ID, ProductType Type)> products, Action<StorePurchase> delivered);

    /// <summary>Null where the store does not know it.</summary>
    StoreProduct? Find(string productID);

    /// <summary>Asks the player for the money. Null where she has changed her mind, or the payment has failed or takes longer.</summary>
    Task<StorePurchase?> Buy(string productID);

    /// <summary>Closes a purchase. False where it is not open.</summary>
    bool Confirm(StorePurchase purchase);

    /// <summary>Delivers once more what the player has bought on other devices.</summary>
    void Restore();
}

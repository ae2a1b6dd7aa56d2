namespace Kelto;

/// <summary>
/// Store for purchases with real money. A paid purchase stays open until the game confirms it. The store delivers open purchases each time it is opened.
/// </summary>
public interface IStore
{
    /// <summary>Connects to the store. Returns false if that fails.</summary>
    /// <param name="buyer">ID of the account. The store delivers only purchases of this account.</param>
    /// <param name="delivered">Receives each paid purchase, possibly also one that <see cref="Buy"/> returns.</param>
    Task<bool> Open(int buyer, List<(string ID, ProductType Type)> products, Action<StorePurchase> delivered);

    /// <summary>Returns a product with its price; null if the store does not have it.</summary>
    StoreProduct? Find(string productID);

    /// <summary>Lets the player pay for a product. The result is null if the player cancels, if the payment fails, or if it is not completed yet.</summary>
    Task<StorePurchase?> Buy(string productID);

    /// <summary>Tells the store that the player has received a purchase. Returns false if the store has no such open purchase.</summary>
    bool Confirm(StorePurchase purchase);

    /// <summary>Delivers the purchases that the player has made on other devices.</summary>
    void Restore();
}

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

    /// <summary>Returns null if the store does not have the product.</summary>
    StoreProduct? Find(string productID);

    /// <summary>Lets the player pay. The result is null if the player cancels, or if the payment fails or takes longer.</summary>
    Task<StorePurchase?> Buy(string productID);

    /// <summary>Closes a delivered purchase. Returns false if it is not open.</summary>
    bool Confirm(StorePurchase purchase);

    /// <summary>Delivers the purchases that the player has made on other devices.</summary>
    void Restore();
}

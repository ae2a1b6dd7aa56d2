namespace Kelto;

/// <summary>A product with its price in the store.</summary>
public sealed record StoreProduct(string ID, bool IsAvailable, string Currency, double Price);

public enum ProductType
{
    Consumable, NonConsumable, Subscription,
}

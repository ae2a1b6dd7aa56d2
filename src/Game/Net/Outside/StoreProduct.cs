namespace Kelto;

/// <summary>What the store says of something that it sells.</summary>
public sealed record StoreProduct(string ID, bool IsAvailable, string Currency, double Price);

public enum ProductType
{
    Consumable, NonConsumable, Subscription,
}

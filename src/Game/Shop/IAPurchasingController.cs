namespace Kelto;

/// <summary>Buys from the store of the platform.</summary>
[Unbuilt]
public sealed class IAPurchasingController
{
    /// <summary>Tells the store what it is to sell.</summary>
    public void Initialized()
    {
    }
}

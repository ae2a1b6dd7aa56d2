namespace Kelto.Editors;

/// <summary>A sample dialog in which the player selects a quantity and sees the price.</summary>
public sealed class PurchaseSample : Component
{
    const int Price = 300, Most = 99;

    [Authored] public QuantityControlUI amount = null!;
    [Authored] public Text cost = null!;

    public void Open() => Object.ActiveSelf = true;

    public void Close() => Object.ActiveSelf = false;

    protected override void OnStarted()
    {
        amount.SetupExtraUpdateAction(count => cost.Value = $"{count * Price}");
        amount.SetupMaxQuantity(Most);
    }
}

/*
 * Reports a quantity of 1 at all times; resetting or setting a maximum changes nothing.
 */
namespace Kelto;

/// <summary>Counts up and down.</summary>
[Unbuilt]
public sealed class QuantityControlUI : Component
{
    public int curQuantity => 1;

    public void ResetUI()
    {
    }

    public void SetupMaxQuantity(int maxQuantity)
    {
    }
}

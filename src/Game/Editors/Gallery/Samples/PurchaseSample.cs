/*
 * Keeps a count within limits and rewrites the amount and cost texts at each Add.
 */
namespace Kelto.Editors;

/// <summary>A dialog that counts what would be bought.</summary>
public sealed class PurchaseSample : Component
{
    const int Price = 300;

    [Authored] public Text amount = null!;
    [Authored] public Text cost = null!;

    int count = 3;

    public void Open() => Object.ActiveSelf = true;

    public void Close() => Object.ActiveSelf = false;

    public void Add(int more)
    {
        // From 3, adding 200 stops at 99, and the cost becomes 29700.
        count = Math.Clamp(count + more, 1, 99);
        amount.Value = $"{count}";
        cost.Value = $"{count * Price}";
    }
}

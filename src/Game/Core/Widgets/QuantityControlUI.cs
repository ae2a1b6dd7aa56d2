namespace Kelto;

/// <summary>Lets the player select a quantity: by typing a number, or with buttons for plus, minus, minimum and maximum.</summary>
public sealed class QuantityControlUI : Component
{
    [Authored] public InputField quantityInput = null!;
    [Authored] public Button addButton = null!, minusButton = null!, maxButton = null!, minButton = null!;

    /// <summary>Whether the buttons for the minimum and the maximum are visible.</summary>
    [Authored(Optional = true)] public bool bUseMaxMinButton;

    Action<int>? extraUpdate;

    /// <summary>Maximum quantity. If it is 0, the player cannot change the quantity.</summary>
    public int maxQuantity { get; private set; }

    public int curQuantity { get; private set; } = 1;

    public bool hasMax => maxQuantity != 0;

    public void EnableMaxMin(bool isUsed)
    {
        bUseMaxMinButton = isUsed;
        maxButton.Object.ActiveSelf = minButton.Object.ActiveSelf = isUsed;
    }

    /// <summary>Sets the quantity to 1 and removes the callback.</summary>
    public void ResetUI()
    {
        extraUpdate = null;
        Change(1);
    }

    public void SetupMaxQuantity(int quantity)
    {
        maxQuantity = Math.Max(quantity, 0);
        Change(curQuantity);
    }

    /// <summary>Sets the callback for changes of the quantity.</summary>
    /// <param name="action">Runs with the new quantity after each change. Null removes the callback.</param>
    public void SetupExtraUpdateAction(Action<int>? action) => extraUpdate = action;

    protected override void OnCreated()
    {
        EnableMaxMin(bUseMaxMinButton);
        addButton.Clicked = () => Change(curQuantity + 1);
        minusButton.Clicked = () => Change(curQuantity - 1);
        maxButton.Clicked = () => Change(maxQuantity);
        minButton.Clicked = () => Change(1);
        quantityInput.Ended = text => Change(Parser.ToInt(text));
        Change(curQuantity);
    }

    void Change(int quantity)
    {
        curQuantity = Math.Max(hasMax ? Math.Min(quantity, maxQuantity) : quantity, 1);
        quantityInput.SetQuietly($"{curQuantity}");
        quantityInput.Interactable = hasMax;
        addButton.Interactable = maxButton.Interactable = curQuantity < maxQuantity;
        minusButton.Interactable = minButton.Interactable = hasMax && curQuantity > 1;
        extraUpdate?.Invoke(curQuantity);
    }
}

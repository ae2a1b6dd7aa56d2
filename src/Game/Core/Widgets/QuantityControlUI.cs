namespace Kelto;

/// <summary>Lets the player say how many: by typing, by single steps, or by holding a button.</summary>
public sealed class QuantityControlUI : Component
{
    [Authored] public InputField quantityInput = null!;
    [Authored] public Button addButton = null!, minusButton = null!, maxButton = null!, minButton = null!;

    /// <summary>Whether one can jump to the first and the last number.</summary>
    [Authored(Optional = true)] public bool bUseMaxMinButton;

    Action<int>? extraUpdate;

    /// <summary>0 for none, which leaves nothing to choose.</summary>
    public int maxQuantity { get; private set; }

    public int curQuantity { get; private set; } = 1;

    public bool hasMax => maxQuantity != 0;

    public void EnableMaxMin(bool isUsed)
    {
        bUseMaxMinButton = isUsed;
        maxButton.Object.ActiveSelf = minButton.Object.ActiveSelf = isUsed;
    }

    /// <summary>Begins again at one, and tells nobody any more.</summary>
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

    /// <param name="action">Told the number after every change.</param>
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

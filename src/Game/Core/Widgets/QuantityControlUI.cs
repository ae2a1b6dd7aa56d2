namespace Kelto;

/// <summary>Lets the player say how many: by typing, by single steps, or by holding a button, which soon runs faster and faster.</summary>
public sealed class QuantityControlUI : Component
{
    const float targetBurstTime = 1, changeSpeedMax = 0.1f, QuickerEachStep = 0.5f;

    [Authored] public InputField quantityInput = null!;
    [Authored] public Button addButton = null!, minusButton = null!, maxButton = null!, minButton = null!;

    /// <summary>Whether one can jump to the first and the last number.</summary>
    [Authored(Optional = true)] public bool bUseMaxMinButton;

    Action<int>? extraUpdate;
    int quantitySign;
    float heldSeconds, curChangeSpeed, untilNextStep;
    bool bQuantityChanging, hasSteppedWhileHeld;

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
        OnQuantityBtnPointerUp();
        Change(1);
    }

    public void SetupMaxQuantity(int quantity)
    {
        maxQuantity = Math.Max(quantity, 0);
        Change(curQuantity);
    }

    /// <param name="action">Told the number after every change.</param>
    public void SetupExtraUpdateAction(Action<int>? action) => extraUpdate = action;

    /// <param name="firstInterval">The seconds until the first step.</param>
    public void OnAddBtnPointerDown(float firstInterval) => StartChangeAmount(1, firstInterval);

    /// <inheritdoc cref="OnAddBtnPointerDown"/>
    public void OnMinusBtnPointerDown(float firstInterval) => StartChangeAmount(-1, firstInterval);

    public void OnQuantityBtnPointerUp() => bQuantityChanging = false;

    protected override void OnCreated()
    {
        EnableMaxMin(bUseMaxMinButton);
        addButton.Clicked = () => Step(1);
        minusButton.Clicked = () => Step(-1);
        maxButton.Clicked = () => Change(maxQuantity);
        minButton.Clicked = () => Change(1);
        quantityInput.Ended = text => Change(Parser.ToInt(text));
        Change(curQuantity);
    }

    protected override void OnUpdate()
    {
        if (!bQuantityChanging) return;
        heldSeconds += Clock.UnscaledDelta;
        untilNextStep -= Clock.UnscaledDelta;
        if (untilNextStep > 0) return;
        hasSteppedWhileHeld = true;
        Change(curQuantity + quantitySign);
        bQuantityChanging = CanStep(quantitySign);
        if (heldSeconds > targetBurstTime) curChangeSpeed = Math.Max(curChangeSpeed - QuickerEachStep, changeSpeedMax);
        untilNextStep = curChangeSpeed;
    }

    protected override void OnDisabled() => OnQuantityBtnPointerUp();

    void StartChangeAmount(int sign, float firstInterval)
    {
        (bQuantityChanging, hasSteppedWhileHeld) = (CanStep(sign), false);
        (quantitySign, heldSeconds, curChangeSpeed, untilNextStep) = (sign, 0, firstInterval, firstInterval);
    }

    bool CanStep(int sign) => (sign > 0 ? addButton : minusButton).Interactable;

    /// <summary>The tap that ends a hold is no step of its own.</summary>
    void Step(int sign)
    {
        if (!hasSteppedWhileHeld) Change(curQuantity + sign);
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

namespace Kelto;

/// <summary>Opens the box with the details of an item. All screens use it.</summary>
public sealed class ItemInfoBoxUIControl : UIControl, ISystemPanel
{
    [Authored] public ItemInfoBoxUI itemInfoBoxUIView = null!;
    [Authored] public SetQuantityUI setQuantityUI = null!;

    /// <summary>Notified when the box closes.</summary>
    public readonly ActionObserver Closed = new();

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        itemInfoBoxUIView.Initialize(this);
        setQuantityUI.Initialize(this);
    }

    /// <summary>Shows an item that the player owns.</summary>
    public void ShowItemInfoBox(Item item, ItemInfoBoxUI.InfoBoxMode mode)
    {
        itemInfoBoxUIView.SetupUI(item, mode);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Shows an item from the data table.</summary>
    public void ShowItemInfoBox(ItemsPreset row)
    {
        itemInfoBoxUIView.SetupUI(row);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Shows any name, description and icon.</summary>
    /// <param name="quantity">Number on the icon; -1 for none.</param>
    public void ShowInfoBox(string name, string tip, int quantity, Sprite? rarityBg, Sprite? icon, ItemInfoBoxUI.InfoBoxMode mode)
    {
        itemInfoBoxUIView.SetInfo(name, tip, quantity, rarityBg, icon, mode);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Shows a reward.</summary>
    public void ShowInfoBox(IconInfo reward, int quantity)
        => ShowInfoBox(reward.name, reward.tip, quantity, reward.rarityBg, reward.icon, ItemInfoBoxUI.InfoBoxMode.OnlyInfo);

    public void HideItemInfoBox() => itemInfoBoxUIView.Hide(true);

    // Call these methods before <c>ShowItemInfoBox</c>, which hides buttons without an action.

    public void SetupUseItemBtn(Action action) => itemInfoBoxUIView.useBtn.Clicked = action;

    /// <param name="action">Called with the quantity that the player has set.</param>
    public void SetupEquipBelongingsBtn(Action<int> action)
        => itemInfoBoxUIView.equipBtn.Clicked = () => action(itemInfoBoxUIView.GetEquipQuantity());

    public void SetupExchangeBelongingsBtn(Action action) => itemInfoBoxUIView.exchangeBtn.Clicked = action;

    public void SetupUnequipBelongingsBtn(Action action) => itemInfoBoxUIView.unequipBtn.Clicked = action;

    /// <summary>Opens the dialog in which the player sets how many packages to open.</summary>
    /// <param name="check">Returns true if the player has enough free slots for the units and accessories in this number of packages.</param>
    public void ShowSetQuantityUI(int itemID, int owned, Action<int> ok, Func<int, bool> check)
    {
        Open().Forget();

        async Task Open()
        {
            await setQuantityUI.SetupCurrentItemInfo(itemID, owned, ok, check);
            setQuantityUI.Show(true);
        }
    }

    public void HideSetQuantityUI() => setQuantityUI.Hide(true);

    public override void EnableInteractable(bool enable) => itemInfoBoxUIView.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => itemInfoBoxUIView.EnableBlocksRaycasts(enable);
}

namespace Kelto;

/// <summary>Tells of items, from wherever one is seen.</summary>
public sealed class ItemInfoBoxUIControl : UIControl, ISystemPanel
{
    [Authored] public ItemInfoBoxUI itemInfoBoxUIView = null!;
    [Authored] public SetQuantityUI setQuantityUI = null!;

    /// <summary>Nothing is told of any more.</summary>
    public readonly ActionObserver Closed = new();

    void ISystemPanel.Initialize() => Initialize(null, null);

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        itemInfoBoxUIView.Initialize(this);
        setQuantityUI.Initialize(this);
    }

    /// <summary>Tells of a stack that the player owns.</summary>
    public void ShowItemInfoBox(Item item, ItemInfoBoxUI.InfoBoxMode mode)
    {
        itemInfoBoxUIView.SetupUI(item, mode);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Tells of a kind of item.</summary>
    public void ShowItemInfoBox(ItemsPreset row)
    {
        itemInfoBoxUIView.SetupUI(row);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Tells of anything.</summary>
    /// <param name="quantity">-1 for none.</param>
    public void ShowInfoBox(string name, string tip, int quantity, Sprite? rarityBg, Sprite? icon, ItemInfoBoxUI.InfoBoxMode mode)
    {
        itemInfoBoxUIView.SetInfo(name, tip, quantity, rarityBg, icon, mode);
        itemInfoBoxUIView.Show(true);
    }

    /// <summary>Tells of a reward.</summary>
    public void ShowInfoBox(IconInfo reward, int quantity)
        => ShowInfoBox(reward.name, reward.tip, quantity, reward.rarityBg, reward.icon, ItemInfoBoxUI.InfoBoxMode.OnlyInfo);

    public void HideItemInfoBox() => itemInfoBoxUIView.Hide(true);

    // What an item can be used for has to be said before it is shown.

    public void SetupUseItemBtn(Action action) => itemInfoBoxUIView.useBtn.Clicked = action;

    /// <param name="action">Told how many.</param>
    public void SetupEquipBelongingsBtn(Action<int> action)
        => itemInfoBoxUIView.equipBtn.Clicked = () => action(itemInfoBoxUIView.GetEquipQuantity());

    public void SetupExchangeBelongingsBtn(Action action) => itemInfoBoxUIView.exchangeBtn.Clicked = action;

    public void SetupUnequipBelongingsBtn(Action action) => itemInfoBoxUIView.unequipBtn.Clicked = action;

    /// <summary>Lets the player say how many she wants to use.</summary>
    /// <param name="check">Whether there is room for so many.</param>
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

/*
 * Shows an item, a row of the data table or any given texts and icon in one shared box. Each way
 * of filling it ends in ShowDetails, which decides from the mode and the actions already set which
 * buttons are visible. Button actions must therefore be set before the box is filled. Show and
 * Hide also register and unregister the detection of taps outside, and Hide notifies Closed.
 */
namespace Kelto;

/// <summary>
/// Box with the description of an item and its sources. For a package, it shows the content instead of the sources. A tap outside closes the box.
/// </summary>
public sealed class ItemInfoBoxUI : UIView<ItemInfoBoxUIControl>
{
    const int MaxEquipQuantity = 5;

    [Authored] public RectTransform MainUIRect = null!;
    [Authored] public ItemSlot itemSlot = null!;
    [Authored] public Text nameText = null!, ownedText = null!, tipText = null!;
    [Authored] public Button useBtn = null!, equipBtn = null!, exchangeBtn = null!, unequipBtn = null!, closeBtn = null!;
    [Authored] public SceneObject equipQuantityGO = null!;
    [Authored] public QuantityControlUI quantityControl = null!;
    [Authored] public ItemTipsUI itemTipsUI = null!;

    public enum InfoBoxMode
    {
        OnlyInfo, Use, Equip, Exchange,
    }

    static GameUISystem? Pictures => GameManager.GetInstance()?.UISystem;

    public override void Initialize(SceneObject? setRootUI, ItemInfoBoxUIControl? setUIControl)
    {
        // The base call comes first because Hide below already uses uiControl to notify Closed.
        base.Initialize(setRootUI, setUIControl);
        closeBtn.Clicked = () => Hide(false);
        Hide(false);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        Pictures?.RegisterCloseDetect(SystemUI.GetInstance()?.UICamera, MainUIRect, () => Hide(true));
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        Pictures?.UnregisterCloseDetect(MainUIRect);
        // Notified as soon as the calls above return; it does not wait for completeAction. The
        // Hide call in Initialize notifies it too.
        uiControl.Closed.Notify();
    }

    public void SetupUI(Item item, InfoBoxMode mode)
    {
        var row = ItemsPreset.Instance.DictID[item.PresetID];
        itemSlot.UpdateData(item).Forget();
        quantityControl.ResetUI();
        // The player can equip at most 5 at once and no more than the item's quantity: 3 gives a
        // limit of 3, and 12 gives 5.
        quantityControl.SetupMaxQuantity(Math.Min(item.Quantity, MaxEquipQuantity));
        ShowDetails(row.name, row.tip, mode);
        ShowDetails(row);
    }

    public void SetupUI(ItemsPreset row)
    {
        itemSlot.UpdateData(row).Forget();
        ShowDetails(row.name, row.tip, InfoBoxMode.OnlyInfo);
        ShowDetails(row);
    }

    public void SetInfo(string name, string tip, int quantity, Sprite? rarityBg, Sprite? icon, InfoBoxMode mode)
    {
        itemSlot.SetQuantity(quantity);
        itemSlot.SetItemImages(rarityBg, icon);
        ShowDetails(name, tip, mode);
        // There is no table row here to give an owned quantity or sources, so what an earlier item
        // left in these two places is cleared.
        ownedText.Value = "";
        itemTipsUI.Clear();
    }

    public int GetEquipQuantity() => quantityControl.curQuantity;

    void ShowDetails(ItemsPreset row)
    {
        // Counts by the ID of the table row, so it also works for an item that is shown without an
        // Item record. Without a user network it shows 0.
        ownedText.Value = $"持有 {UserNetwork.GetInstance()?.ItemNetwork.GetItemQuantity(row.ID) ?? 0}";
        itemTipsUI.Show(row);
    }

    void ShowDetails(string name, string tip, InfoBoxMode mode)
    {
        (nameText.Value, tipText.Value) = (name, tip);
        Keep(useBtn, InfoBoxMode.Use);
        Keep(equipBtn, InfoBoxMode.Equip);
        // Exchange and unequip share one mode, so either button can appear without the other,
        // depending on which actions were set. In OnlyInfo, all four buttons lose their actions
        // and are hidden.
        Keep(exchangeBtn, InfoBoxMode.Exchange);
        Keep(unequipBtn, InfoBoxMode.Exchange);
        equipQuantityGO.ActiveSelf = mode == InfoBoxMode.Equip;

        // Shows a button only if it has an action and belongs to the current <see cref="InfoBoxMode"/>. The actions of other buttons were set for another item,
        // so they are removed.
        void Keep(Button button, InfoBoxMode own)
        {
            if (mode != own) button.Clicked = null;
            button.Object.ActiveSelf = button.Clicked is not null;
        }
    }
}

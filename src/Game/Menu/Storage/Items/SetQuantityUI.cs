/*
 * Prepares and shows the dialog for one item and reports the chosen number through a callback.
 * Initialize connects the buttons once, and SetupCurrentItemInfo must run for each item, because
 * it stores the callback and works out the limit. Show registers a close action for the dialog's
 * area and Hide removes it, so both overrides must stay paired.
 */
namespace Kelto;

/// <summary>Dialog in which the player sets how many packages to open. It shows a message if there are not enough free slots for their content.</summary>
public sealed class SetQuantityUI : UIView<ItemInfoBoxUIControl>
{
    [Authored] public RectTransform MainUIRect = null!;
    [Authored] public Text itemNameText = null!, itemOwnText = null!, remindText = null!;
    [Authored] public Image rarityBGImage = null!, itemIconImage = null!;
    [Authored] public QuantityControlUI quantityControl = null!;
    [Authored] public PublicButton m_okBtn = null!, m_cancelBtn = null!;

    readonly LatestLoad picture = new();
    Action<int>? okBtnAction;

    public override void Initialize(SceneObject? setRootUI, ItemInfoBoxUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_okBtn.SetBtnListener(Confirm);
        m_cancelBtn.SetBtnListener(() => Hide(true));
        // Starts hidden. This already runs the override below, before any close action is
        // registered.
        Hide(false);
    }

    /// <param name="check">Returns true if the player has enough free slots for the units and accessories in this number of packages.</param>
    public Task SetupCurrentItemInfo(int itemID, int owned, Action<int> ok, Func<int, bool> check)
    {
        // Throws for an ID that is not in the table.
        var row = ItemsPreset.Instance.DictID[itemID];
        // Counts up from 1 and stops at the first number that fails the check. With 5 owned and a
        // check that fails at 4, the result is 3. With none owned it is 0; a negative count
        // throws.
        var maxQuantity = Enumerable.Range(1, owned).TakeWhile(check).Count();
        okBtnAction = ok;
        itemNameText.Value = row.name;
        itemOwnText.Value = $"{Tools.GetSystemText(SystemText.OwnedQuantity_2)}: {owned}";
        SetupRemindText(Tools.GetSystemText(SystemText.AwardsReachesSlotLimit));

        quantityControl.ResetUI();
        // The reminder appears only when slots, not the owned number, set the limit: with 5 owned
        // and a maximum of 3 it shows from 3 on, but with a maximum of 5 it stays hidden.
        quantityControl.SetupExtraUpdateAction(quantity => remindText.Object.ActiveSelf = quantity >= maxQuantity && maxQuantity < owned);
        quantityControl.SetupMaxQuantity(maxQuantity);
        // A maximum of 0 means that not even one package fits, or none is owned.
        m_okBtn.SetBtnState(maxQuantity > 0 ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);

        rarityBGImage.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        return picture.Run(ItemsPreset.Instance.GetIconSprite(itemID), sprite => itemIconImage.Sprite = sprite);
    }

    public void SetupRemindText(string text) => remindText.Value = text;

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        GameManager.GetInstance()!.UISystem.RegisterCloseDetect(Dialogs.UICamera, MainUIRect, () =>
        {
            AudioController.Instance?.PlayButtonCancelClickSE();
            Hide(true);
        });
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        base.Hide(FadeOut, duration, completeAction);
        GameManager.GetInstance()?.UISystem.UnregisterCloseDetect(MainUIRect);
    }

    void Confirm()
    {
        // Hides first, so that the callback runs after the dialog has started to close.
        Hide(true);
        okBtnAction?.Invoke(quantityControl.curQuantity);
    }
}

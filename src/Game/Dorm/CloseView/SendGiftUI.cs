namespace Kelto.DormScene;

/// <summary>Shows a gift and lets the player select the quantity.</summary>
public sealed class SendGiftUI : UIView<SendGiftUIControl>
{
    [Authored] public Text itemNameText = null!, itemOwnText = null!;
    [Authored] public Image rarityBGImage = null!, itemIconImage = null!;
    [Authored] public QuantityControlUI amount = null!;
    [Authored] public PublicButton okBtn = null!, cancelBtn = null!;

    readonly LatestLoad picture = new();
    ItemsPreset curItemPreset = null!;

    public override void Initialize(SceneObject? setRootUI, SendGiftUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        okBtn.SetBtnListener(OnOkBtnClick);
        cancelBtn.SetBtnListener(() => Rooms.ClosePopOutUI(uiControl, null));
    }

    public Task SetupCurrentGiftInfo(int id)
    {
        var owned = Rooms.GiftOwned.GetValueOrDefault(id);
        curItemPreset = ItemsPreset.Instance.Find(id)!;
        (itemNameText.Value, itemOwnText.Value) = (curItemPreset.name, $"{Tools.GetSystemText(SystemText.OwnedQuantity_2)}：{owned}");
        amount.ResetUI();
        amount.SetupMaxQuantity(Math.Min(owned, InteractSystem.GetUsefulGifts(id)));
        rarityBGImage.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(curItemPreset.rarity);
        return picture.Run(ItemsPreset.Instance.GetIconSprite(id), sprite => itemIconImage.Sprite = sprite);
    }

    /// <summary>Sends the gift when the dialog has closed. The second tap of a double tap has no effect, because the dialog is already closed then.</summary>
    void OnOkBtnClick()
        => Rooms.ClosePopOutUI(uiControl, () => Core.GetSystem<InteractSystem>()!.ProcessSendPresentAction(curItemPreset.ID, amount.curQuantity).Forget());
}

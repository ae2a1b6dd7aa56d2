namespace Kelto.DormScene;

/// <summary>Shows the price of another room, and whether the player can pay it.</summary>
public sealed class BuyDormUI : UIView<BuyDormUIControl>
{
    [Authored] public Text price = null!;
    [Authored] public SceneObject coinNotEnoughObj = null!;
    [Authored] public PublicButton cancelButton = null!, confirmButton = null!;

    /// <summary>Color of the price if the player has enough crystals.</summary>
    [Authored] public Color enough;

    /// <summary>Color of the price if the player does not have enough crystals.</summary>
    [Authored] public Color notEnough;

    public bool IsPriceTooHigh { get; private set; }

    public override void Initialize(SceneObject? setRootUI, BuyDormUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        cancelButton.SetBtnListener(() => uiControl.Cancel());
        confirmButton.SetBtnListener(() => uiControl.Confirm());
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        var crystals = DormConstPreset.Instance.Find(1)!.GetDormPrice(Rooms.DormCollection.DormList.Count);
        IsPriceTooHigh = Tools.GetCurrencyCount(Currency.Crystal) < crystals;
        (price.Value, price.Color) = ($"{crystals}", IsPriceTooHigh ? notEnough : enough);
        coinNotEnoughObj.ActiveSelf = IsPriceTooHigh;
        confirmButton.SetBtnText(Tools.GetSystemText(IsPriceTooHigh ? SystemText.GoToBuy : SystemText.YES));
    }
}

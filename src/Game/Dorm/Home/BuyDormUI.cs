namespace Kelto.DormScene;

/// <summary>What one more room costs, and whether the player has as much.</summary>
public sealed class BuyDormUI : UIView<BuyDormUIControl>
{
    [Authored] public Text price = null!;
    [Authored] public SceneObject coinNotEnoughObj = null!;
    [Authored] public PublicButton cancelButton = null!, confirmButton = null!;

    /// <summary>Of a price that can be paid, and of one that cannot.</summary>
    [Authored] public Color enough, lacking;

    public bool IsShort { get; private set; }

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
        IsShort = Tools.GetCurrencyCount(Currency.Crystal) < crystals;
        (price.Value, price.Color) = ($"{crystals}", IsShort ? lacking : enough);
        coinNotEnoughObj.ActiveSelf = IsShort;
        confirmButton.SetBtnText(Tools.GetSystemText(IsShort ? SystemText.GoToBuy : SystemText.YES));
    }
}

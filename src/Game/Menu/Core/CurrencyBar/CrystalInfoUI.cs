namespace Kelto.ShopScene;

/// <summary>Shows how many of the player's crystals (a currency) were bought with real money, and how many were free.</summary>
public sealed class CrystalInfoUI : UIView<ResourcesUIControl>
{
    [Authored] public Text crystalValue_Total = null!, crystalValue_Free = null!, crystalValue_Paid = null!;
    [Authored] public Button closeButton = null!, buyButton = null!;

    public override void Initialize(SceneObject? setRootUI, ResourcesUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        closeButton.Clicked = () => Hide(false);
        Hide(false);
    }

    public void SetBuyButtonAction(Action i_act) => buyButton.Clicked = i_act;

    public void SetInfo(int i_paid, int i_free, int i_total)
        => (crystalValue_Paid.Value, crystalValue_Free.Value, crystalValue_Total.Value) = ($"{i_paid}", $"{i_free}", $"{i_total}");
}

namespace Kelto.DormScene;

/// <summary>Asks whether the player wants to buy furniture, and how many.</summary>
[Unbuilt]
public sealed class BuyFurnitureUIControl : UIControl
{
    public override void ShowUI(EventArgs? e)
    {
        var wanted = (BuyFurnitureUIEventArgs)e!;
        SystemUI.GetInstance()!.OpenDialog2Button(Tools.GetSystemText(SystemText.ConfirmBuy), $"{wanted.name}\n{wanted.standardCoin} + {wanted.premiumCoin}", () => wanted.okAction(1));
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

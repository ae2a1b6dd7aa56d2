namespace Kelto.DormScene;

/// <summary>Asks whether the player wants one more room.</summary>
[Unbuilt]
public sealed class BuyDormUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

namespace Kelto.DormScene;

/// <summary>Sells furniture and whole themes.</summary>
[Unbuilt]
public sealed class ShopUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

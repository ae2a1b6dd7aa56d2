namespace Kelto.DormScene;

/// <summary>Who lives in which room, and what the rooms are called.</summary>
[Unbuilt]
public sealed class DormUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

namespace Kelto.DormScene;

/// <summary>Lets the player furnish the room.</summary>
[Unbuilt]
public sealed class SetFurnitureUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

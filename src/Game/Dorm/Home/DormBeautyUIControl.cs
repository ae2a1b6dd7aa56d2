namespace Kelto.DormScene;

/// <summary>Where the beauty of the room comes from.</summary>
[Unbuilt]
public sealed class DormBeautyUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

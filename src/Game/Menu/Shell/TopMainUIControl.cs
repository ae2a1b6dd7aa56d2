namespace Kelto.MainScene;

/// <summary>What lies over all menus of the main scene.</summary>
[Unbuilt]
public sealed class TopMainUIControl : UIControl
{
    public void ForceOpenNormalNewsUI(Action? i_onClose)
    {
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

namespace Kelto;

/// <summary>The box that tells about an item.</summary>
[Unbuilt]
public sealed class ItemInfoBoxUIControl : UIControl
{
    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

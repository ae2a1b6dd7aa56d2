namespace Kelto;

/// <summary>The bar that shows what the player owns of some currencies.</summary>
[Unbuilt]
public sealed class ResourcesUIControl : UIControl
{
    public void RemoveAllResourceObjs()
    {
    }

    public void HideResourcesUI()
    {
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

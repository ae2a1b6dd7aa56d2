namespace Kelto.MainScene;

[Unbuilt]
public sealed class SubscriptionUIControl : UIControl
{
    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

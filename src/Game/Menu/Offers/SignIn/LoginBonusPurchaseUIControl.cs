namespace Kelto.MainScene;

/// <summary>The page on which the player makes up for days on which she was away. It is initialized once and shown whenever its tab is chosen, or a day begins.</summary>
[Unbuilt]
public sealed class LoginBonusPurchaseUIControl : UIControl
{
    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

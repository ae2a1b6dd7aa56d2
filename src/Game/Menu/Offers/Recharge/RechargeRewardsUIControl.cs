namespace Kelto.MainScene;

/// <summary>The page with the thanks for what was bought. It is initialized once and shown whenever its tab is chosen, or a day begins.</summary>
[Unbuilt]
public sealed class RechargeRewardsUIControl : UIControl
{
    /// <summary>The campaign that it is about.</summary>
    public const int Campaign = 1;

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}

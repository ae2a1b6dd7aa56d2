namespace Kelto;

/// <summary>What the special offers show.</summary>
[Unbuilt]
public abstract class SpecialOfferUI : UIView<SpecialOfferUIControl>
{
    public enum Tab
    {
        Null, Subscription, Packages, RechargeRewards, LoginRewards, BattlePass,
    }
}

/*
 * Prepares screenshots of the offer pages by entering the game, writing progress into the client's
 * User data and only then tapping the tab, because the pages choose what to show when they open.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>Opens the offer pages with a calendar or with rewards for purchases, for screenshots. The test player already has some progress there.</summary>
sealed class SignInScripts : UiScripts
{
    const int MissedDays = 3;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["sign-in"] = SignIn,
        ["sign-in-buy"] = async visitor =>
        {
            await SignIn(visitor);
            await visitor.Tap("Days/Page/Content/MakeUp", "MakeUpWindow/Box/Count/Most");
        },
        ["recharge"] = async visitor =>
        {
            await InGame(visitor);
            var spending = User.PurchaseRewardNetwork;
            // With step 1 recorded as claimed, the page opens at the first step after it that is
            // still unclaimed.
            spending.RecvPurchaseReward(new() { PurchaseRewardID = RechargeRewardsUIControl.CampaignID, Value = 560 });
            spending.RecvPurchaseRewardStepRecord(new() { PurchaseRewardStepID = 1 });
            await Open(visitor, "Thanks");
        },
    };

    static async Task SignIn(Visitor visitor)
    {
        await InGame(visitor);
        // On the 15th this gives 12 signed-in days. Early in the month the count stops at 0, so
        // fewer than three days are missed.
        User.Player.LoginDaysCount_Month = Math.Max(GameDay.Of(GameTimeController.Now).Day - MissedDays, 0);
        await Open(visitor, "Days");
    }

    static Task Open(Visitor visitor, string tab) => visitor.Tap("Season/Offers", $"Tabs/{tab}");
}

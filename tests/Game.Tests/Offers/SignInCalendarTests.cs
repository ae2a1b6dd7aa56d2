/*
 * Tests the sign-in calendar and the campaign rewards among the offers in a running game. The
 * calendar tests start on a chosen day of May 2030, make up the missed days and compare the
 * month's count, the cards and the crystals. One of them moves the ServerClock on, and another
 * stops and restarts the server to lose a reply. The campaign test claims a step and follows its
 * button to the shop and back.
 */
using Kelto.MainScene;
using static Kelto.Tests.OfferTests;

namespace Kelto.Tests;

public sealed class SignInCalendarTests
{
    const int MakeUpCard = 1201;

    /// <summary>
    /// Make-up cards pay first, and crystals pay for the remaining days. If a new day begins while the page is open, the page signs it automatically.
    /// </summary>
    [Fact]
    public void MissedDaysArePaidOnceAndNewDayIsSignedAutomatically()
    {
        // On May 4, days 1 to 3 are missed and today is signed on entering, which gives a count of
        // 1.
        var clock = new ServerClock(new DateTime(2030, 5, 4, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            await game.Tap("Tabs/Days");
            await game.Until(() => game.Text("Content/Signed") == "本月已累計簽到1天");
            await game.Tap("Content/MakeUp");
            await game.Tap("MakeUpWindow/Box/Count/Most");
            // Three missed days meet two cards, so the cards go from 2 to 0 and the third day
            // costs 20 crystals.
            Assert.Equal(("2 → 0", "補簽卡不足，需消耗20個隕鐵"), (game.Text("MakeUpWindow/Box/Cards"), game.Text("MakeUpWindow/Box/Note")));
            var crystals = User.Player.Crystal_Total;
            await game.Tap("MakeUpWindow/Box/Answers/Yes");
            await CloseRewards(game);
            // The reward of day 4 is 50 crystals.
            Assert.Equal((4, 0, crystals - 20 + 50), (User.Player.LoginDaysCount_Month, User.ItemNetwork.GetItemQuantity(MakeUpCard), User.Player.Crystal_Total));
            // Made-up days raise the month's count to 4 but not the total of login days.
            Assert.Equal(1, User.Player.LoginDaysCount_Total);
            Assert.False(Scenes.FindObject("Content/MakeUp")!.Get<Button>()!.Interactable);

            // The new day begins at 04:00. The test taps nothing, so the page itself must sign day
            // 5 and show its reward.
            clock.Now = new DateTime(2030, 5, 5, 4, 0, 1);
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(() => game.Text("Content/Signed") == "本月已累計簽到5天");
            await CloseRewards(game);

            clock.Now = new DateTime(2030, 6, 1, 4, 0, 1);
            GameTimeController.GetInstance()!.RefreshServerTime();
            // The page is looked up once, so the same object must change to June and start its
            // count at 1 again.
            var page = Scenes.Find<LoginBonusPurchaseUI>()!;
            await game.Until(() => (page.m_title.Value, page.m_daysCount.Value) == ("六月", "本月已累計簽到1天"));
        }, clock: clock);
    }

    /// <summary>The server has signed the missed days, but its response was lost.</summary>
    [Fact]
    public void LostResponseWhileSigningMissedDaysCostsOnlyOnce()
    {
        var clock = new ServerClock(new DateTime(2030, 5, 3, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            await game.Tap("Tabs/Days");
            await game.Tap("Content/MakeUp");
            await game.Tap("MakeUpWindow/Box/Count/Most");
            // Signs the two missed days behind the page's back. The open window still offers them,
            // just as if the reply to its own request had been lost.
            await User.NetworkManager.SendRequest<object>(User.NetworkConfig.ServerURL + "account/resignLoginBonus", new LoginBonusPurchaseRequest { ResignItemTimes = 2 });
            // With the server stopped, the window's request fails and the player is sent back to
            // the login.
            await game.StopServer();
            await game.Tap("MakeUpWindow/Box/Answers/Yes");
            await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
            await game.StartServer();
            await game.Tap("dialogUI/Box/Buttons/button1");
            await game.Tap("m_loginButton");
            await game.Until(static () => Scenes.FindObject("Announcements") is not null);
            await MainScreen.LeaveNews(game);
            await game.Tap("Season/Offers");
            await game.Tap("Tabs/Days");
            // Two made-up days and today give 3. The page must show the server's state after the
            // new login instead of offering the days again.
            await game.Until(() => game.Text("Content/Signed") == "本月已累計簽到3天");
            Assert.Equal(0, User.ItemNetwork.GetItemQuantity(MakeUpCard));
        }, clock: clock);
    }

    [Fact]
    public void CampaignRewardIsClaimedOnceAndNextStepIsShown() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Buying the card also reaches the first step of the campaign, which the mark on its tab
        // announces.
        await game.Tap("Card(Clone)/Buy");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await CloseRewards(game);
        await game.Until(static () => Scenes.FindObject("Tabs/Thanks/News") is not null);
        await game.Tap("Tabs/Thanks");
        var tickets = User.ItemNetwork.GetItemQuantity(1301);
        var steps = Scenes.Find<RechargeRewardsUI>()!;
        await game.Until(() => steps.timeLeft.Value.EndsWith("後歸零"));
        Seen().m_button.mainBtn.Click();
        await CloseRewards(game);
        await game.Until(() => Seen().m_title.Value == "Lv. 2");
        Assert.Equal((tickets + 2, "300/1000", "前往商城"), (User.ItemNetwork.GetItemQuantity(1301), Seen().m_amount.Value, Seen().m_button.mainBtnText.Value));
        Assert.Null(Scenes.FindObject("Tabs/Thanks/News"));

        // The same button that claimed the reward now leads to the shop, because 300 of 1000 is
        // not enough for step 2.
        Seen().m_button.mainBtn.Click();
        await game.Tap("Shop/Top/Back");
        // Coming back must restore the campaign's tab instead of the one shown on entering.
        await game.Until(static () => SpecialOfferUIControl.GetInstance() is { m_lastTab: SpecialOfferUI.Tab.RechargeRewards });

        // Reads the current slide at each call, because the page moves to the next step after a
        // claim.
        RechargeRewardsUI_Slide Seen() => steps.m_rewardSlideUIArray[steps.m_slideShow.GetCurrentSlideIndex()];
    });
}

/*
 * Plays the offer pages in a running game: monthly card, packages and season pass. The tests enter
 * through Enter or Open, tap objects by their path, confirm purchases in a dialog, and compare
 * texts and player data. To let days pass, they set the ServerClock and then call
 * RefreshServerTime, so that the client asks for the new time. SignInCalendarTests also uses Enter
 * and CloseRewards.
 */
using Kelto.MainScene;
using Kelto.Networking;
using Server;

namespace Kelto.Tests;

public sealed class OfferTests
{
    const string Rewards = "RewardWall(Clone)", Supplies = "出發補給", Agree = "dialogUI/Box/Buttons/button1";

    /// <summary>
    /// Searches again at each access, so it does not hold on to an object of a rebuilt page. Single
    /// throws if no package or more than one has this title, which is why the test first waits for
    /// all eight.
    /// </summary>
    static PackageItemUI Package => Scenes.FindAll<PackageItemUI>().Single(static package => package.m_titleText.Value == Supplies);

    /// <summary>Begins on the last day of a month and continues in the next month.</summary>
    [Fact]
    public void MonthlyCardUnlocksPackagesAndLimitsResetDaily()
    {
        var clock = new ServerClock(new DateTime(2030, 5, 31, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            await game.Tap("Tabs/Packages");
            await game.Until(() => Scenes.FindAll<PackageItemUI>().Count() == 8);
            // Without the card this does not buy the package. Confirming the dialog leads to the
            // card, which is bought next.
            Buy();
            await game.Tap(Agree);
            await game.Tap("Card(Clone)/Buy");
            await game.Tap(Agree);
            await CloseRewards(game);
            Assert.Equal("剩餘30天", game.Text("Card(Clone)/DaysLeft"));

            await game.Tap("Tabs/Packages");
            // Read after the card's rewards are closed, so that the difference below is the
            // package's price of 120 alone.
            var crystals = User.Player.Crystal_Total;
            Buy();
            await game.Tap("Unpack/Box/Answers/Yes");
            for (var tap = 0; tap < 3; tap++) await game.Press(Key.MouseLeft);
            await CloseRewards(game);
            Assert.Equal(crystals - 120, User.Player.Crystal_Total);
            await game.Until(() => Package.m_purchasedLock.ActiveSelf);

            var season = User.PassNetwork.Pass!.ID;
            // One second past 04:00 on the first of June begins a new day and a new month at once.
            // The package can be bought again, and the pass gets another ID.
            clock.Now = new DateTime(2030, 6, 1, 4, 0, 1);
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(() => !Package.m_purchasedLock.ActiveSelf);
            Assert.NotEqual(season, User.PassNetwork.Pass!.ID);
            await game.Tap("Tabs/Pass");
            // The season lasts until 04:00 on the first of the next month. One second less than 30
            // days remains, which is shown as 29.
            await game.Until(static () => Scenes.Find<BattlePassUI>()!.m_timeLeft.Value.StartsWith("29天"));

            // The card's first day is May 31, so its 30th is June 29. That game day runs until
            // 04:00 on June 30, and at 03:59 one day is still shown.
            clock.Now = new DateTime(2030, 6, 30, 3, 59, 0);
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Tap("Tabs/Cards");
            await game.Until(() => game.Text("Card(Clone)/DaysLeft") == "剩餘1天");
            await game.Tap("Tabs/Packages");
            // One minute later the card has ended, and the package must be locked again.
            clock.Now = new DateTime(2030, 6, 30, 4, 0, 0);
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(() => Package.m_subscriptionLock.ActiveSelf);
        }, clock: clock);

        static void Buy() => Package.m_priceTagButton.mainBtn.Click();
    }

    [Fact]
    public void BoughtPassGrantsRewardsOfReachedLevels() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Tabs/Pass");
        Assert.NotNull(Scenes.FindObject("Tabs/Pass/News"));
        // Taken before the first claim, so the sums below cover the free rewards and those of the
        // bought pass together.
        var (coins, notes) = (User.Player.Coin, User.ItemNetwork.GetItemQuantity(8009));
        await game.Tap("Content/TakeAll");
        await CloseRewards(game);
        Assert.Null(Scenes.FindObject("Tabs/Pass/News"));
        Assert.False(Scenes.FindObject("Content/TakeAll")!.Get<Button>()!.Interactable);

        await game.Tap("Content/Buy");
        await game.Tap(Agree);
        await game.Until(() => game.Text("Content/Buy") == "已購買");
        // Buying the pass opens further rewards for levels already reached, so the mark returns
        // after the first claim had removed it.
        Assert.NotNull(Scenes.FindObject("Tabs/Pass/News"));
        await game.Tap("Content/TakeAll");
        await CloseRewards(game);
        Assert.Equal((coins + 3000, notes + 1), (User.Player.Coin, User.ItemNetwork.GetItemQuantity(8009)));

        await game.Tap("Levels/Right");
        await game.Until(static () => Scenes.FindAll<BattlePassUI_Item>().Count() == 15);
        await game.Tap("Top/Back");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
    });

    [Fact]
    public void PassBoughtAtLastLevelGrantsAllRewards()
    {
        var folder = Directory.CreateTempSubdirectory("pass");
        GameClient.Play(async game =>
        {
            // Adds an operation for this test to the server's own ones. It puts the pass at level
            // 30 with the normal rewards already received, so that only the extra ones are left to
            // claim.
            await using var server = await GameServer.Start(Operations.All.Add("test/walk", static own =>
            {
                own.Pass!.Level = own.Pass.NormalReceivedLevel = 30;
                return null;
            }), folder.FullName, Content.FindShippedFolder());
            // Must come before MainScreen.Enter, so that the player logs in to this server.
            NetworkConfig.Connect(server.Address, server.ContentAddress);
            await MainScreen.Enter(game);
            // Sent before the offers are opened, so that the page is built with level 30.
            await User.NetworkManager.SendRequest<object>(User.NetworkConfig.ServerURL + "test/walk", null);
            await Open(game);
            await game.Tap("Tabs/Pass");
            // No arrow to the right and a visible level 30 mean that the page has opened at its
            // last levels.
            await game.Until(() => game.Text("Levels/Right") is null && Scenes.FindAll<BattlePassUI_Item>().Any(static level => level.m_title.Value == "30"));
            await game.Tap("Content/Buy");
            await game.Tap(Agree);
            await game.Until(() => game.Text("Content/Buy") == "已購買");
            await game.Tap("Content/TakeAll");
            await CloseRewards(game);
            Assert.Equal((30, 30), (User.PassNetwork.Pass!.Level, User.PassNetwork.Pass.ExtraReceivedLevel));
            Assert.False(Scenes.FindObject("Content/TakeAll")!.Get<Button>()!.Interactable);
        });
        // The server is disposed at the end of the lambda, so it no longer uses the folder here.
        folder.Delete(recursive: true);
    }

    /// <summary>The clock is two days behind, in the month before the last login. After one confirmation, the player is not asked again.</summary>
    [Fact]
    public void PlayerConfirmsDateBeforePaymentIfClockSeemsBehind()
    {
        var clock = new ServerClock(new DateTime(2030, 6, 1, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            clock.Now = clock.Now.AddDays(-2);
            // Logs in twice, so that the second login meets whatever the first one stored. The
            // earlier date must not replace the last login of June 1.
            foreach (var _ in new int[2]) await User.Login();
            Assert.Equal(new DateTime(2030, 6, 1, 12, 0, 0), User.Player.LastLoginTime);
            await game.Tap("Tabs/Pass");
            // The first round declines and the second one agrees. Both start at the buy button, so
            // declining must leave the purchase possible.
            foreach (var answer in new[] { "button2", "button1" })
            {
                await game.Tap("Content/Buy");
                // With the clock at May 30, the pass is that of May, and the player is told when
                // it ends before being asked about the date.
                Assert.Contains("這一季在6月1日04:00結束", game.Text("dialogUI/Box/contentText"));
                await game.Tap(Agree);
                await game.Until(() => game.Text("dialogUI/Box/contentText")?.StartsWith("裝置上的日期是 2030/5/30") == true);
                await game.Tap($"dialogUI/Box/Buttons/{answer}");
            }
            await game.Until(() => game.Text("Content/Buy") == "已購買");

            await User.Login();
            // Nobody answers a dialog here, so the purchase can succeed only if the confirmation
            // still holds after another login.
            Assert.True(await GameManager.IAPController!.DoPurchasing("mistyroad.crystal1"));
        }, clock: clock);
    }

    internal static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await Open(game);
    }

    /// <summary>
    /// Separate from Enter, because one test has to send a request between entering the main screen
    /// and opening the offers.
    /// </summary>
    static async Task Open(GameClient game)
    {
        await game.Tap("Season/Offers");
        // Waits for the first tab and for the full-screen object to disappear, so that following
        // taps meet a finished page.
        await game.Until(static () => SpecialOfferUIControl.GetInstance() is { m_lastTab: SpecialOfferUI.Tab.Subscription } && Scenes.FindObject("FullScreen") is null);
    }

    internal static async Task CloseRewards(GameClient game)
    {
        // The rewards appear only after the server's reply, so wait for them before leaving.
        await game.Until(static () => Scenes.FindObject(Rewards) is not null);
        await MainScreen.Leave(game, Rewards);
    }
}

/*
 * Checks the workshop, where players draw units and accessories for tickets, crystals or points.
 * Enter logs in and calls Open, which waits until the page is ready; tests then tap through the
 * choice of payment, the question and the result. Many cases guard against paying twice or for
 * nothing: repeated taps, lost responses, refused draws and offers that expire while they are
 * displayed. Tests about time pass their own server clock and move it past 4:00, and the game has
 * to ask for the server's time to notice.
 */
using Kelto.MainScene;
using Kelto.Networking;
using Server;
using static Kelto.MainScene.ForgingUIControl;

namespace Kelto.Tests;

public sealed class WorkshopTests
{
    const string Yes = "Question/Box/Answers/Yes", No = "Question/Box/Answers/No";
    const int Ticket = 1301;

    static WorkshopUIControl Workshop => WorkshopUIControl.GetInstance()!;

    static ForgingUIControl Draws => Workshop.m_forgingUIControl;

    /// <summary>
    /// The quantity is read anew on each access, so a test that compares must store the earlier
    /// number first.
    /// </summary>
    static int Tickets => User.ItemNetwork.GetItemQuantity(Ticket);

    [Fact]
    public void RepeatedTapsDrawTenUnitsOnce() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The result then appears directly, without the draw animation.
        Workshop.m_skipAnimation = true;
        var before = Tickets;
        await game.Tap("Ways/TenTicket");
        // The question already shows the number of tickets after payment, although none are spent
        // before Yes.
        await game.Until(() => game.Text("Question/Box/Title") == "10次鍛造" && game.Text("Tickets/Then") == $"{before - 10}");
        await game.Tap(No);
        await game.Tap("Ways/TenTicket");
        // The block runs while the answer to the draw is still outstanding. That is the time in
        // which further taps could start a second draw.
        await game.BeforeResponse("workshop/newforging", async () =>
        {
            await game.Tap(Yes);
            // Simulate more taps at the position of the button, which is no longer visible.
            for (var i = 0; i < 3; i++)
            {
                InputFeed.Set(Key.MouseLeft, isDown: true);
                InputFeed.Set(Key.MouseLeft, isDown: false);
            }
            // Input is processed by frames, so some must pass for the extra taps to take effect.
            await game.Frames(7);
        });
        await game.Until(static () => Draws.gachaResultUI.Object.ActiveInHierarchy);
        // Exactly ten tickets and ten visible cards prove that only one draw took place.
        Assert.Equal((before - 10, 10), (Tickets, Draws.gachaResultUI.GachaResultItem.Count(static card => card.Object.ActiveSelf)));
        await game.Tap("Units/Close");
        // Ten draws earn ten points, and the page still shows the same draw after the refresh.
        await game.Until(() => game.Text("Points/Number") == "10" && game.Text("ForgingUI/Name") == "山上的鐘聲");

        // The free draw is available once a day and uses no tickets.
        await game.Tap("Content/Draw2");
        await game.Tap("Ways/Free");
        await game.Tap(Yes);
        await game.Tap("Accessories/Close");
        await game.Until(() => game.Text("ForgingUI/Name") == "慢工細活" && Scenes.FindObject("Ways/OneTicket") is not null);
        Assert.Null(Scenes.FindObject("Ways/Free"));
    });

    [Fact]
    public void TicketsFromMailReplaceCrystalPayment() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Nine is one ticket too few for ten draws, so the page offers payment with crystals. The
        // number is changed only locally, which is why the page must be refreshed by hand.
        User.ItemNetwork.GetItemByPresetID(Ticket)!.Quantity = 9;
        await Draws.forgingUIView.RefreshInBackground();
        await game.Until(static () => Scenes.FindObject("Ways/Ten") is not null);
        await User.MailBoxNetwork.GetAllMails();
        // There is no refresh here on purpose: the page itself must react to the tickets from the
        // mail.
        await User.MailBoxNetwork.ReceiveAllMailSpoil([.. User.MailBoxNetwork.MailsDict.Keys]);
        await game.Until(static () => Scenes.FindObject("Ways/TenTicket") is not null && Scenes.FindObject("Ways/Ten") is null);
    });

    [Fact]
    public void ExchangePointsAreSpentOnce()
    {
        var folder = Directory.CreateTempSubdirectory("points");
        GameClient.Play(async game =>
        {
            // The added operation sets the player's points on the server, which would otherwise
            // take hundreds of draws.
            await using var server = await GameServer.Start(Operations.All.Add("test/points", static own =>
            {
                (own.ForgingDraws[2], own.SeikoDraws[1]) = (new Draws { Points = 399 }, new Draws { Points = 81 });
                return null;
            }), folder.FullName, Content.FindShippedFolder());
            // The game must know this server before it logs in.
            NetworkConfig.Connect(server.Address, server.ContentAddress);
            await MainScreen.Enter(game);
            // The points are set after the login and before the workshop opens, so the page
            // displays them from the start.
            await User.NetworkManager.SendRequest<object>(User.NetworkConfig.ServerURL + "test/points", null);
            await Open(game);
            Workshop.m_skipAnimation = true;

            await Exchange(game, "399");
            await game.Until(static () => Draws.gachaResultUI.Object.ActiveInHierarchy);
            Assert.Contains(User.SabrelNetwork.SabrelDict.Values, static unit => unit.PresetID == 12);
            await game.Tap("Units/Close");
            // The unit costs 200 points: 399 - 200 = 199. A second exchange caused by the extra
            // clicks would change this number.
            await game.Until(() => game.Text("Points/Number") == "199");

            await game.Tap("Content/Draw2");
            var accessories = User.AccessoryNetwork.AccessoryDict.Count;
            await Exchange(game, "81");
            await game.Until(static () => Scenes.FindObject("RewardWall(Clone)") is not null);
            await MainScreen.Leave(game, "RewardWall(Clone)");
            // The accessory costs 80, which leaves 1 of 81 points, and exactly one has been added.
            Assert.Equal(accessories + 1, User.AccessoryNetwork.AccessoryDict.Count);
            await game.Tap("Content/Draw2");
            await game.Until(() => game.Text("Points/Number") == "1");
        });
        // The server has stopped by now, because it is disposed at the end of the played block.
        folder.Delete(recursive: true);

        static async Task Exchange(GameClient game, string points)
        {
            await game.Until(() => game.Text("Points/Number") == points);
            await game.Tap("Points/Exchange");
            await game.Tap("Article(Clone)/Exchange");
            // The extra clicks hit the place of the button that was just tapped, like an impatient
            // player.
            for (var i = 0; i < 3; i++) await game.Press(Key.MouseLeft);
        }
    }

    [Fact]
    public void ImpossibleDrawExplainsWhyAndCostsNothing() => GameClient.Play(async game =>
    {
        await Enter(game);
        var player = User.Player;
        (player.Crystal, player.Crystal_Paid) = (30, 10);
        // The draw costs 150 crystals. Free ones are used first: 30 of them leave 0, and the other
        // 120 would turn 10 paid crystals into -110.
        Draws.ForgingCheck(eClickGachaType.eMoneyOne);
        await game.Until(() => game.Text("Free/Then") == "0" && game.Text("Paid/Then") == "-110");
        await game.Tap(Yes);
        // The second button turns down the offer of the dialog, and the question must still be
        // there afterwards.
        await game.Tap("dialogUI/Box/Buttons/button2");
        Assert.NotNull(Scenes.FindObject("Question"));

        // A draw for paid crystals does not accept free ones.
        (player.Crystal, player.Crystal_Paid) = (5000, 49);
        Draws.ForgingCheck(eClickGachaType.eDaily);
        Assert.False(Draws.forgingCheckUIView.CheckResourse());
        // The price is 50, so a single paid crystal decides between refusal and acceptance.
        player.Crystal_Paid = 50;
        Assert.True(Draws.forgingCheckUIView.CheckResourse());

        var places = player.ExtraArmorySlots;
        // A negative number of extra places shrinks the armory until the player's units already
        // fill it. The real number is put back afterwards so that the next refusal has only its
        // own reason.
        player.ExtraArmorySlots = -50;
        await Refuse("旅伴持有數量已達上限,無法繼續進行當前操作");
        player.ExtraArmorySlots = places;

        // The question is opened while the draw is valid. Its period is then moved into the past,
        // so the refusal comes from the check after Yes.
        Draws.ForgingCheck(eClickGachaType.eDaily);
        (Draws.currentForgingGaechData!.startDate, Draws.currentForgingGaechData.endDate) = ("2020:01:01.04:00", "2020:02:01.04:00");
        await Refuse("已超過可以鍛造的時間");

        await game.Tap("Content/Draw2");
        await game.Until(static () => Draws.currentGachaType == eGachaType.eSeiko && Scenes.FindObject("Ways/TenTicket") is not null);
        // With 150 basic places, this leaves room for nine more accessories, one fewer than the
        // ten to be drawn.
        player.ExtraAccessorySlots = (short)(User.AccessoryNetwork.AccessoryDict.Count + 9 - 150);
        Draws.ForgingCheck(eClickGachaType.eTicketTen);
        await Refuse("飾品數量已達上限。\n 請拆解多餘飾品或擴充飾品庫。");

        // Expects an open question that can't be fulfilled. It compares a description of the
        // player before and after, so any payment or reward would be noticed.
        async Task Refuse(string reason)
        {
            var before = PlayerTests.Describe();
            await game.Tap(Yes);
            await game.Until(() => game.Text("dialogUI/Box/contentText") == reason);
            await game.Tap("dialogUI/Box/Buttons/button1");
            // The comparison waits until the question is closed and nothing is loading, otherwise
            // a late change could be missed.
            await game.Until(static () => Scenes.FindObject("Question") is null && !LoadUI.IsNeeded);
            Assert.Equal(before, PlayerTests.Describe());
        }
    });

    [Fact]
    public void DrawAnimationPlaysOnceOrIsSkipped() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The colour depends on the drawn units: none or only unit 2 give blue, and unit 1 adds
        // purple.
        Assert.Equal("blue", IsForgingUI.CalculateGetShowType([]));
        Assert.Equal(["blue", "purple"], new[] { 2, 1 }.Select(static unit => IsForgingUI.CalculateGetShowType([2, unit])));
        // With unit 10, rainbow appears only by chance. If the probability is 0.8, the middle of
        // the accepted range, the count varies by about 13 around 800, so the limits are far
        // enough away.
        var crowns = Enumerable.Range(0, 1000).Count(static _ => IsForgingUI.CalculateGetShowType([2, 10, 1]) == "rainbow");
        Assert.InRange(crowns, 700, 900);

        var ended = 0;
        // The callback passed by Open counts how often the animation ends. The title and the
        // return button must stay hidden until then.
        Open();
        Assert.Equal(0, ended);
        Assert.Null(Scenes.FindObject("ReturnAndTitle"));
        await game.Tap("SkipButton");
        await game.Until(() => ended == 1);
        Assert.NotNull(Scenes.FindObject("ReturnAndTitle"));

        Open();
        await game.Tap("ScreenButton");
        var start = Clock.Time;
        Assert.Null(Scenes.FindObject("SkipButton"));
        // After the tap on the screen, the animation can no longer be skipped. This tap elsewhere
        // must not shorten it, so it still lasts about four seconds.
        await MainScreen.TapBeside(game, frames: 5);
        await game.Until(() => ended == 2);
        Assert.InRange(Clock.Time - start, 3.9f, 4.2f);
        // One more second or so shows whether the callback is called again.
        await game.Frames(60);
        Assert.Equal(2, ended);

        void Open() => Workshop.m_isForgingUIControl.OpenGetShowUI([2, 10, 1], () => ended++);
    });

    [Fact]
    public void LeavingWhileDrawAnimationLoadsCausesNoError() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The task isn't awaited yet, so the workshop is destroyed while the result is still being
        // prepared.
        var showing = Workshop.ShowForgingResult([.. User.SabrelNetwork.SabrelDict.Values], [new ForgingResult { SBID = 2 }], null);
        Workshop.Object.Destroy();
        await game.Until(() => showing.IsCompleted);
        // Awaiting the completed task throws any exception that occurred in it, which would fail
        // the test.
        await showing;
    });

    /// <summary>The server has processed the draw, but its response was lost.</summary>
    [Fact]
    public void UnitsDrawnDuringConnectionLossAppearAtNextLogin() => GameClient.Play(async game =>
    {
        await Enter(game);
        var before = Tickets;
        // A second client with the same device ID draws for this player, so the server has the
        // result and the game doesn't.
        using (var device = new ServerClient(new Uri(User.NetworkConfig.ServerURL), NetworkManager.DeviceID))
            await device.Ask<NewForgingMsg>("workshop/newforging", new ForgingType { typeID = 2, gachaType = (int)eClickGachaType.eTicketTen });
        // The game's own request now fails at once, and its dialog leads back to the login screen.
        User.NetworkManager.ResponseTimeout = 0;
        await game.Tap("Ways/TenTicket");
        await game.Tap(Yes);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => GameManager.GetInstance() is { m_nowScene: "LoginScene", m_hasInit: true });
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        Assert.Equal(before - 10, Tickets);
        // Ten points and ten missing tickets mean that the draw was counted once, although it was
        // requested from two sides.
        Assert.Equal(10, (await User.WorkshopNetwork.GetWorkshopData())!.ForgingList.Single(static draw => draw.ID == 2).gachaPoint);
    });

    /// <summary>Another device uses the free draw, so this device shows a message. At 4:00, the next free draw becomes available.</summary>
    [Fact]
    public void FreeDrawIsOfferedOncePerDay()
    {
        // One minute before the daily change at 4:00.
        var clock = new ServerClock(new DateTime(2030, 5, 4, 3, 59, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            await game.Tap("Content/Draw2");
            await game.Until(static () => Scenes.FindObject("Ways/Free") is not null);
            // The game isn't told about this draw and goes on offering the free one.
            using (var device = new ServerClient(new Uri(User.NetworkConfig.ServerURL), NetworkManager.DeviceID))
                await device.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = (int)eClickGachaType.eFree });
            await game.Tap("Ways/Free");
            await game.Tap(Yes);
            await game.Until(() => game.Text("dialogUI_mini") == "已達每日免費精工上限");
            // After the refusal, the page must correct itself and offer tickets, without jumping
            // to another draw.
            await game.Until(() => Scenes.FindObject("Ways/Free") is null && Scenes.FindObject("Ways/OneTicket") is not null);
            Assert.Equal("慢工細活", game.Text("ForgingUI/Name"));

            clock.Now = new DateTime(2030, 5, 4, 4, 0, 1);
            // Moving the server's clock alone has no effect on the game, which must ask for the
            // time again.
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(static () => Scenes.FindObject("Ways/Free") is not null);
            Assert.Equal("慢工細活", game.Text("ForgingUI/Name"));
        }, clock: clock);
    }

    [Fact]
    public void ExchangePanelClosesWhenPointsExpire()
    {
        // One minute before the points expire on the first day of the month.
        var clock = new ServerClock(new DateTime(2030, 6, 1, 3, 59, 0));
        GameClient.Play(async game =>
        {
            await Enter(game);
            await game.Tap("Points/Exchange");
            await game.Until(static () => Scenes.FindObject("Article(Clone)/Exchange") is not null);

            clock.Now = new DateTime(2030, 6, 1, 4, 0, 1);
            GameTimeController.GetInstance()!.RefreshServerTime();
            // The player first has to confirm the message, and the panel must be gone after that.
            await game.Tap("dialogUI/Box/Buttons/button1");
            Assert.Null(Scenes.FindObject("Article(Clone)/Exchange"));
            // The next period ends one second less than 30 days later, which is rounded down to
            // 29.
            await game.Until(() => game.Text("Points/Time") == "剩下29天");
        }, clock: clock);
    }

    /// <summary>
    /// Remaining time is rounded down: one minute less than 99 days shows 98, and one minute less
    /// than a day shows 23 hours. Above 99 days, the text stays at "99+", and a time in the past
    /// reads as less than a minute. The extra half second makes up for the time that passes before
    /// the method reads the clock; without it, exactly one day would already show as 23 hours.
    /// </summary>
    [Theory]
    [InlineData(99 * 24 * 60 - 1, "剩下98天")]
    [InlineData(99 * 24 * 60 + 1, "剩下99+天")]
    [InlineData(24 * 60, "剩下1天")]
    [InlineData(24 * 60 - 1, "剩下23小時")]
    [InlineData(59, "剩下59分鐘")]
    [InlineData(-5, "剩下不到1分鐘")]
    public void RemainingTimeIsShownInLargestUnit(int minutes, string text)
        => Assert.Equal(text, GetCountDownDayText(GameTimeController.Now.AddMinutes(minutes).AddSeconds(0.5)));

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await Open(game);
    }

    /// <summary>
    /// Expects the main screen. It is separate from Enter so that a test can prepare data between
    /// login and opening.
    /// </summary>
    static async Task Open(GameClient game)
    {
        await game.Tap("FunctionButtons/Buttons/Workshop");
        // The button for ten tickets appears only if the player has at least ten, so this would
        // wait in vain with fewer.
        await game.Until(static () => WorkshopUIControl.GetInstance()?.nowShowUI is not null && Scenes.FindObject("Ways/TenTicket") is not null && !LoadUI.IsNeeded);
    }
}

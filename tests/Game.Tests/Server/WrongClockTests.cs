using Kelto.Networking;
using Newtonsoft.Json;
using Server;

namespace Kelto.Tests;

/// <summary>The clock of the machine shows a wrong time for a while. That must not take anything from the player, nor give anything twice.</summary>
public sealed class WrongClockTests : PlayerOnServer
{
    static readonly string[] products = ["monthly1", "monthly2", "pass", "pass", "crystal1"];

    /// <summary>Quests with a lower ID begin again each day or week.</summary>
    const int FirstLastingQuest = 301;

    int receipts;

    protected override Operations Operations => base.Operations.Add("test/play", account =>
    {
        account.Pass!.Level += 10;
        (account.Stages.Values.First().PassTimes, account.Player.QuestActivity) = (2, 30);
        foreach (var unit in account.Units.Values) (unit.Fatigue, unit.FatigueChangeTime) = (900, Clock.Now);
        return null;
    }).Add("test/letters", account =>
    {
        for (var id = 1000; id < 1000 + 2 * global::Server.Account.MaxExpiredMails; id++)
            account.Mails.Add(id, new Mail { ID = id, IsTimeLimited = true, RevokeTimeSpan = TimeSpan.FromDays(3), ReceiveTime = Clock.Now });
        return null;
    }).Add("test/forget", static account =>
    {
        account.Periods.Clear();
        account.MonthlyCards.Clear();
        return null;
    });

    /// <summary>Two players do the same at the same times. In between, one of them starts the game with a wrong clock again and again.</summary>
    /// <param name="isOldAccount">Whether the accounts were stored before the server kept periods.</param>
    [Theory]
    [InlineData(20, false)]
    [InlineData(27, true)]
    public async Task CorrectedClockLeavesTheAccountAsItWas(int seed, bool isOldAccount)
    {
        using var other = new ServerClient(Server);
        var steady = (Client: other, LoginResponse: await other.LogIn());
        var unsteady = (Client, LoginResponse);
        foreach (var (client, login) in new[] { steady, unsteady })
        {
            await Play(client, login);
            if (isOldAccount) await client.Ask<object>("test/forget");
        }

        var random = new Random(seed);
        for (var step = 0; step < 80; step++)
        {
            var now = Clock.Now;
            foreach (var _ in new int[random.Next(3)])
            {
                Clock.Now = random.Next(6) switch
                {
                    0 => new DateTime(1970, 1, 1).AddHours(random.Next(100)),
                    1 => now.AddHours(-random.Next(24)),
                    2 => now.AddDays(-random.Next(100)),
                    3 => now.AddHours(random.Next(24)),
                    4 => now.AddDays(random.Next(40)),
                    _ => now.AddDays(random.Next(1000)),
                };
                await GetState(unsteady.Client, unsteady.LoginResponse);
            }
            Clock.Now = now;
            var (expected, actual) = (await GetState(other, steady.LoginResponse), await GetState(Client, LoginResponse));
            Assert.True(expected.State.SequenceEqual(actual.State),
                $"{now}: {string.Join("; ", expected.State.Except(actual.State))} became {string.Join("; ", actual.State.Except(expected.State))}");
            Assert.All(expected.Waits.Zip(actual.Waits), static wait => Assert.True(wait.Second <= wait.First, $"{wait.Second} instead of {wait.First}"));
            if (step % 25 == 24)
                foreach (var (client, login) in new[] { steady, unsteady })
                {
                    await Pay(client, login, "monthly1");
                    await client.Ask<object>("test/play");
                }
            Clock.Now = now.AddHours(random.Next(40));
        }
    }

    /// <summary>A player who sets the clock ahead and back gets the gifts earlier, but not more of them.</summary>
    [Fact]
    public async Task SettingTheClockGivesNothingTwice()
    {
        var start = Clock.Now;
        await Pay(Client, LoginResponse, "monthly1");
        var (gifts, draws) = (0, 0);
        for (var day = 0; day < 40; day++)
            foreach (var ahead in new[] { 0, 1, -1, 30, 0 })
            {
                Clock.Now = start.AddDays(day + ahead);
                // This purchase must not make an earlier day of the clock forget that its draws are used.
                if ((day, ahead) == (10, -1)) await Pay(Client, LoginResponse, "monthly1");
                var mails = (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails;
                gifts += mails.Count(static mail => mail.MailTitle == "月卡的心意");
                await Client.Ask<object>("mailbox/receiveAllMailSpoil", new ChangeMailsMessage { MailIDs = [.. mails.Select(static mail => mail.ID)] });
                await Client.Ask<object>("mailbox/deleteMails", new ChangeMailsMessage { MailIDs = [.. mails.Select(static mail => mail.ID)] });
                if (await Client.Try("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 }) == SBErrorCode.Success) draws++;
            }
        // The clock has shown 71 dates, from the day before the first one to the last one and 30 days more.
        Assert.Equal((60, 71), (gifts, draws));
    }

    /// <summary>What the player buys and starts while the clock is ahead is there after the correction.</summary>
    [Fact]
    public async Task PurchasesAndErrandsOfAFutureDateBeginAfterTheCorrection()
    {
        await Client.Ask<object>("test/play");
        Clock.Now = new DateTime(2031, 8, 1, 12, 0, 0);
        await Pay(Client, LoginResponse, "monthly1");
        await Pay(Client, LoginResponse, "pass");
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        var errand = (await Client.Ask<ErrandDataMessage>("errand/starterrand", new ErrandExecuteRequest { presetID = 1 })).Errand;

        Clock.Now = new DateTime(2030, 5, 15, 12, 0, 0);
        var now = await Client.LogIn(LoginResponse.Account);
        Assert.Equal((new DateTime(2030, 6, 14, 4, 0, 0), 11, true), (now.SubscriptionList.Single().ExpireTime, now.Pass!.Level, now.Pass.UnlockExtra));
        Clock.Now += errand.TimeSpan;
        Assert.NotEmpty((await Client.Ask<ErrandFinishResponse>("errand/errandcomplete", errand.ID)).dropsPresetID);

        // The payment counts for the reward of the real month, and does not count again in the other one.
        var reward = new PurchaseRewardMessage { purchaseRewardStepID = 1 };
        await Client.Ask<object>("shop/getpurchasereward", reward);
        Clock.Now = new DateTime(2031, 8, 1, 12, 0, 0);
        Assert.Equal(SBErrorCode.Trade_Not_Exist, await Client.Try("shop/getpurchasereward", reward));
    }

    /// <summary>
    /// The player pays and claims rewards while the clock shows a later month. After the correction, everything that was paid counts, and nothing can be claimed
    /// twice, neither now nor in the later month.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(12)]
    public async Task PaymentsOfALaterMonthCountAfterTheCorrectionAlsoAfterAClaim(int monthsAhead)
    {
        var (start, pass) = (Clock.Now, new PassMessage { PassID = LoginResponse.Pass!.PassID });
        await Client.Ask<object>("test/play");
        Clock.Now = start.AddMonths(monthsAhead);
        await Pay(Client, LoginResponse, "pass");
        foreach (var _ in new int[2]) await Pay(Client, LoginResponse, "crystal6");
        await Client.Ask<object>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });
        var points = (await Client.Ask<WorkshopData>("workshop/getworkshopdata")).SeikoList.Sum(static draw => draw.gachaPoint);
        var amount = (await Client.LogIn(LoginResponse.Account)).PurchaseRewardList.Single().Value;
        Assert.Equal((true, true), (points > 0, amount > 3000));
        var early = await Client.Ask<PassResponse>("pass/getpassreward", pass);
        Assert.Equal(SBErrorCode.Success, await Claim(1));

        Clock.Now = start;
        var now = await Client.LogIn(LoginResponse.Account);
        Assert.Equal((true, 1, 11), (now.Pass!.UnlockExtra, now.Pass.ExtraReceivedLevel, now.Pass.Level));
        Assert.Equal((amount, 1), (now.PurchaseRewardList.Single().Value, now.PurchaseRewardStepRecordList.Single().PurchaseRewardStepID));
        Assert.Equal(points, (await Client.Ask<WorkshopData>("workshop/getworkshopdata")).SeikoList.Sum(static draw => draw.gachaPoint));
        Assert.Equal([SBErrorCode.PurchaseReward_Received, SBErrorCode.Success], [await Claim(1), await Claim(2)]);
        await Client.Ask<PassResponse>("pass/getpassreward", pass);

        Clock.Now = start.AddMonths(monthsAhead);
        now = await Client.LogIn(LoginResponse.Account);
        Assert.Equal((false, 0), (now.Pass!.UnlockExtra, now.PurchaseRewardList.Single().Value));
        Assert.Equal(SBErrorCode.Trade_Not_Exist, await Claim(3));

        Task<SBErrorCode> Claim(int step) => Client.Try("shop/getpurchasereward", new PurchaseRewardMessage { purchaseRewardStepID = step });
    }

    /// <summary>
    /// One of two players buys the pass while the clock is one month ahead. After the correction, and after the end of the season, both have the same, also if they
    /// have claimed nothing.
    /// </summary>
    [Fact]
    public async Task PassBoughtAtALaterDateUnlocksTheCurrentSeason()
    {
        using var other = new ServerClient(Server);
        var players = new[] { (Client: other, LoginResponse: await other.LogIn()), (Client, LoginResponse) };
        var start = Clock.Now;
        foreach (var (client, login) in players)
        {
            Clock.Now = client == other ? start : start.AddMonths(1);
            await Pay(client, login, "pass");
        }
        Clock.Now = start;
        foreach (var (client, _) in players) await client.Ask<object>("test/play");
        foreach (var months in new[] { 0, 1, 2 })
        {
            Clock.Now = start.AddMonths(months);
            Assert.Equal(await GetOffers(other, await other.LogIn(players[0].LoginResponse.Account)), await GetOffers(Client, await Client.LogIn(LoginResponse.Account)));
        }
    }

    /// <summary>The clock shows the previous season for a while, in which the player has reached levels without paying.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task PassStaysUnlockedAfterTheClockWasBehind(bool isClaimed)
    {
        var start = Clock.Now;
        await Client.Ask<object>("test/play");
        Clock.Now = start.AddMonths(1);
        await Pay(Client, LoginResponse, "pass");
        await Client.Ask<object>("test/play");
        if (isClaimed) await Client.Ask<object>("pass/getpassreward", new PassMessage { PassID = LoginResponse.Pass!.PassID });
        var before = await GetOffers(Client, await Client.LogIn(LoginResponse.Account));
        Clock.Now = start;
        await Client.LogIn(LoginResponse.Account);
        await Client.Ask<object>("test/play");
        Clock.Now = start.AddMonths(1);
        var after = await GetOffers(Client, await Client.LogIn(LoginResponse.Account));
        Assert.Equal(before[0], after[0]);
    }

    /// <summary>One of two players buys something while the clock shows 1970. After the correction, both have the same.</summary>
    [Fact]
    public async Task PurchaseWithAClockWithoutPowerIsThereAfterTheCorrection()
    {
        string[] purchases = ["monthly1", "monthly2", "pass", "crystal1"];
        using var other = new ServerClient(Server);
        var players = new[] { (Client: other, LoginResponse: await other.LogIn()), (Client, LoginResponse) };
        foreach (var (client, login) in players) await Pay(client, login, "monthly1");
        var now = Clock.Now = Clock.Now.AddDays(5);
        foreach (var (client, login) in players)
        {
            await client.Ask<object>("test/play");
            await client.Ask<object>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });
        }
        foreach (var product in purchases) await Pay(other, players[0].LoginResponse, product);
        Clock.Now = new DateTime(1970, 1, 1);
        foreach (var product in purchases) await Pay(Client, LoginResponse, product);
        foreach (var later in new[] { 0, 1, 20 })
        {
            Clock.Now = now.AddDays(later);
            Assert.Equal((await GetState(other, players[0].LoginResponse)).State, (await GetState(Client, LoginResponse)).State);
        }
    }

    [Fact]
    public async Task ClientLearnsTheLatestLoginTimeFromAClockThatIsBehind()
    {
        var latest = Clock.Now;
        Clock.Now = latest.AddDays(-28);
        for (var login = 0; login < 2; login++)
        {
            Assert.Equal(latest, (await Client.LogIn(LoginResponse.Account)).Player!.LastLoginTime);
            Clock.Now = Clock.Now.AddDays(1);
        }
    }

    /// <summary>The account file must not grow forever, but mails that only seem to have expired return.</summary>
    [Fact]
    public async Task ExpiredMailsReturnAfterTheCorrectionUpToAMaximum()
    {
        var now = Clock.Now;
        await Client.Ask<object>("test/letters");
        Clock.Now = now.AddDays(40);
        Assert.Equal(0, await Count());
        Clock.Now = now;
        Assert.Equal(global::Server.Account.MaxExpiredMails, await Count());

        async Task<int> Count() => (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Count(static mail => mail.IsTimeLimited);
    }

    async Task Play(ServerClient client, LoginResponseMessage login)
    {
        foreach (var product in products) await Pay(client, login, product);
        await client.Ask<object>("test/play");
        await client.Ask<object>("pass/getpassreward", new PassMessage { PassID = login.Pass!.PassID });
        await client.Ask<object>("test/play");
        await client.Ask<object>("shop/getpurchasereward", new PurchaseRewardMessage { purchaseRewardStepID = 1 });
        foreach (var article in new[] { 301, 321, 206 }) await client.Ask<object>("shop/buyitem", new BuyItemMsg { itemID = article, number = 2 });
        await client.Ask<object>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });
        await client.Ask<object>("spa/SlotSet", new SpaSlotSetReq { SlotSetDict = { [1] = login.SabrelList[0].ID } });
        await client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await client.Ask<object>("errand/starterrand", new ErrandExecuteRequest { presetID = 1 });
    }

    async Task Pay(ServerClient client, LoginResponseMessage login, string product)
    {
        product = $"mistyroad.{product}";
        var (json, signature) = new StoreReceipt($"{++receipts}", product, login.Player.ID).Write();
        var reply = await client.Ask<PurchaseResMsg>("shop/purchaseandroid", new PurchaseAndroidReq { json = json, signature = signature, productName = product });
        Assert.True(reply.isPurchasingSucceed, $"{product}: {reply.errorCode}");
    }

    /// <summary>Returns the pass, the monthly cards, the rewards for purchases, and the mails.</summary>
    async Task<List<object>> GetOffers(ServerClient client, LoginResponseMessage now)
    {
        var mails = (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails;
        return
        [
            JsonConvert.SerializeObject(now.Pass),
            .. now.SubscriptionList.Where(card => card.ExpireTime > Clock.Now).Select(static card => new { card.PresetID, card.ExpireTime }),
            .. now.PurchaseRewardList.Select(static reward => new { reward.PurchaseRewardID, reward.Value }),
            .. now.PurchaseRewardStepRecordList.Select(static step => new { step.PurchaseRewardStepID }),
            .. mails.CountBy(static mail => $"{mail.MailTitle} {string.Join(", ", mail.SpoilList.Select(static gift => $"{gift.quantity} {gift.spoilID}"))}")
                .OrderBy(static mail => mail.Key),
        ];
    }

    /// <summary>Logs in and returns the state that must not depend on wrong clocks, and the remaining times for recovery and errands.</summary>
    async Task<(List<object> State, List<double> Waits)> GetState(ServerClient client, LoginResponseMessage login)
    {
        var now = await client.LogIn(login.Account);
        var quests = now.QuestList.Where(static quest => quest.PresetID < FirstLastingQuest);
        var draws = (await client.Ask<WorkshopData>("workshop/getworkshopdata")).SeikoList;
        var errands = await client.Ask<Errand[]>("errand/geterranddata");
        List<object> state =
        [
            now.Player.QuestActivity,
            .. await GetOffers(client, now),
            .. quests.OrderBy(static quest => quest.PresetID).Select(static quest => new { quest.PresetID, quest.CompleteCount, quest.State }),
            .. now.TradeRecordList.OrderBy(static trade => trade.PresetID).Select(static trade => new { Article = trade.PresetID, trade.Count }),
            .. now.StageList.OrderBy(static stage => stage.PresetID).Select(static stage => new { Stage = stage.PresetID, stage.PassTimes }),
            .. draws.Select(static draw => new { draw.ID, draw.freeCount }),
        ];
        return (state, [.. now.SabrelList.Select(static unit => (double)unit.Fatigue), .. errands.Select(static errand => errand.TimeSpan.TotalSeconds)]);
    }
}

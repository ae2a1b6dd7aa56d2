/*
 * Plays against a running server and checks that what it tells the player, such as end dates,
 * quest counts and purchase limits, comes true. The added test operations change the account
 * directly, to reach states that would take long to play for. Time passes only when a test sets
 * the shared clock. Ask fails the test on any error code, so a request whose result is ignored is
 * still a check. Stage 102 is fought only after the talk of stage 101 is finished.
 */
using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>What the game announces to players is true on the server.</summary>
public sealed class PromiseTests : PlayerOnServer
{
    const int TrainingBook = 8007, SpaTicket = 1001, SweepsAtOnce = 40;

    protected override Operations Operations => base.Operations
        .Add("test/claimable", static account => account.Quests.Values.Where(static quest => quest.State == QuestState.Completed).Select(static quest => quest.PresetID).ToList())
        .Add("test/points", static account =>
        {
            // Both kinds of draws get new entries for the IDs 1 and 2, which replace what was
            // there. The expiry test expects these 50 points back.
            foreach (var draws in (Dictionary<int, Draws>[])[account.ForgingDraws, account.SeikoDraws])
                for (var id = 1; id <= 2; id++) draws[id] = new Draws { Points = 50 };
            return null;
        })
        .Add("test/forget", static account =>
        {
            // Takes back all levels and experience, so that a later request cannot profit from
            // what an earlier victory brought.
            foreach (var unit in account.Units.Values) (unit.Level, unit.Exp) = (1, 0);
            return null;
        })
        .Add("test/fill", static account =>
        {
            // The IDs run from minus the base amount up to -1, which gives exactly that many
            // accessories, apart from any positive ID. Another call overwrites the same entries
            // instead of adding more.
            for (var id = -ConstData.ACCESSORY_SLOTS_BASE_AMOUNT; id < 0; id++) account.Accessories[id] = new Accessory { ID = id, PresetID = 1 };
            foreach (var unit in account.Units.Values) unit.Fatigue = 0;
            // Sets 41 tickets for a round of 40 sweeps, whatever was left before. The account must
            // already have an entry for this item.
            account.Items[ConstData.SWEEP_TICKET_ITEM_ID].Quantity = SweepsAtOnce + 1;
            return null;
        });

    /// <summary>The player claims all daily and weekly quests and plays four stages a day, but never sweeps.</summary>
    [Theory]
    [InlineData("2030-06-01")]
    [InlineData("2031-02-01")]
    public async Task DiligentPlayerFinishesThePassAboutFiveDaysBeforeTheMonthEnds(string month)
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        var start = DateTime.Parse(month);
        var end = start.AddMonths(1);
        // The weekly quests of the first day began on Monday, perhaps in the month before.
        var guest = 0;
        // Both tested months begin on a Saturday, so play starts five days earlier, on Monday the
        // 27th.
        for (var day = GameDay.WeekOf(start.AddHours(12)); day < end; day = day.AddDays(1))
        {
            Clock.Now = day.AddHours(12);
            // The index flips before its use: the second unit is the guest on the first day, the
            // first unit on the next, and so on.
            await PlayDay(LoginResponse.SabrelList[guest = 1 - guest].ID);
            // Days before the month never end the loop. The level comes from a new login because
            // LoginResponse keeps the state of the first one.
            if (day < start || (await Client.LogIn(LoginResponse.Account)).Pass!.Level < 30) continue;
            // Whole days left in the month, including the current one if it starts at midnight.
            // Level 30 on 25 June would then give 6.
            Assert.InRange((end - day).Days, 3, 8);
            return;
        }
        Assert.Fail($"The month ends at level {(await Client.LogIn(LoginResponse.Account)).Pass!.Level}.");
    }

    /// <summary>
    /// Quests are claimed last, because only those already completed by the day's actions are on
    /// the list.
    /// </summary>
    async Task PlayDay(long guest)
    {
        await Client.Ask<object>("account/checkloginbonus");
        for (var battle = 0; battle < 4; battle++) await Win();
        await Client.Ask<object>("spa/SlotSet", new SpaSlotSetReq { SlotSetDict = { [1] = guest } });
        await Client.Ask<object>("Sabrel/Enhance", new SabrelStrengthenRequest { SBID = guest, UseItems = { [TrainingBook] = 1 } });
        await Client.Ask<object>("dorm/sendgift", new SendGiftReq { SBFlowID = guest, GiftID = 3002, Quantity = 1 });
        await Client.Ask<object>("shop/buyitem", new BuyItemMsg { itemID = 301, number = 1 });
        // Claiming the other quests completes the one that counts them.
        for (var round = 0; round < 2; round++)
        {
            // Asked again in each round, so the second one finds quests that the claims of the
            // first completed. IDs from 300 on stay unclaimed.
            var quests = (await Client.Ask<List<int>>("test/claimable")).Where(static id => id < 300).ToList();
            if (quests.Count > 0) await Client.Ask<object>("quest/ReceiveQuest", new ReceiveQuestReq { questIds = quests });
        }
        for (var reward = 1; reward <= 4; reward++) await Client.Ask<object>("quest/ReceiveQuestActivity", reward);
    }

    [Fact]
    public async Task PointsOfDrawsExpireWhenTheWorkshopSays()
    {
        await Client.Ask<object>("test/points");
        // Single also fails if the draws announce different end dates, or if there are none.
        var end = (await Draws()).Select(static draw => draw.exchangeEndDate).Distinct().Single();
        Clock.Now = end.AddSeconds(-1);
        Assert.All(await Draws(), static draw => Assert.Equal(50, draw.gachaPoint));
        // The end is exclusive: one second earlier all 50 points count, at the announced moment
        // none.
        Clock.Now = end;
        Assert.All(await Draws(), static draw => Assert.Equal(0, draw.gachaPoint));

        async Task<List<GachaList>> Draws()
        {
            var offer = await Client.Ask<WorkshopData>("workshop/getworkshopdata");
            return [.. offer.ForgingList, .. offer.SeikoList];
        }
    }

    [Fact]
    public async Task StageWithAllFlowersCountsForItsQuest()
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await Win();
        const int firstFlowerQuest = 321;
        Assert.Equal(1, (await Client.LogIn(LoginResponse.Account)).QuestList.Single(static quest => quest.PresetID == firstFlowerQuest).CompleteCount);
    }

    /// <summary>The victory itself raises the level of the team.</summary>
    [Fact]
    public async Task TeamCanSweepWithThePowerOfItsVictory()
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        for (var battle = 0; battle < 3; battle++)
        {
            // Each battle starts at level 1, without the levels gained in the one before.
            await Client.Ask<object>("test/forget");
            await Win();
        }
        Assert.Contains((await Client.LogIn(LoginResponse.Account)).SabrelList, static unit => unit.Level > 1);
        // The levels are gone again, so the sweep is accepted only if the server does not judge
        // the team by its present level.
        await Client.Ask<object>("test/forget");
        await Client.Ask<object>("stage/QuickBattle", new QuickBattleStartReq { StageID = 102, QuickCount = 1 });
    }

    [Fact]
    public async Task MailWithAccessoriesNamesTheStorageThatIsFull()
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await Win();
        // One victory in six brings an accessory.
        for (var round = 0; round < 3; round++)
        {
            // Each round needs a full storage, tickets and rested units. Three rounds make 120
            // sweeps, which at one in six bring about 20 accessories.
            await Client.Ask<object>("test/fill");
            await Client.Ask<object>("stage/QuickBattle", new QuickBattleStartReq { StageID = 102, QuickCount = SweepsAtOnce });
        }
        var mails = (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails
            .Where(static mail => mail.SpoilList.Exists(static gift => gift.spoilType == SpoilType.Accessory)).ToList();
        // Assert.All passes on an empty list, so without this line the test would succeed even if
        // no accessory came by mail.
        Assert.NotEmpty(mails);
        Assert.All(mails, static mail => Assert.Equal("飾品庫滿了", mail.MailTitle));
    }

    /// <summary>The player has one ticket from the start.</summary>
    [Fact]
    public async Task ShopSellsOnlyAsManySpaTicketsAsThereArePlaces()
    {
        var article = (await Client.Ask<ShopPresetData>("shop/getshoppresetdata")).list.Single(static row => row.contentID == SpaTicket);
        await Client.Ask<object>("shop/buyitem", new BuyItemMsg { itemID = article.ID, number = article.maximum });
        // With too few tickets an unlock fails here; with too many, some remain for the check
        // below.
        for (var slot = LoginResponse.SpaRoomList!.Count + 1; slot <= ConstData.SPA_AMOUNT; slot++)
            await Client.Ask<object>("spa/UnlockSlot", new SpaUnlockSlotReq { slotIdx = slot });
        Assert.DoesNotContain((await Client.LogIn(LoginResponse.Account)).ItemList, static item => item.PresetID == SpaTicket);
    }

    /// <summary>
    /// No battle is computed: the client starts stage 102 and reports it as won. Tests that sweep
    /// this stage call it first.
    /// </summary>
    async Task Win()
    {
        await Client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
        await Client.Ask<object>("stage/battlefinished", new BattleFinishedReq { Victory = true, Hps = [100, 100, 100, 100, 100] });
    }
}

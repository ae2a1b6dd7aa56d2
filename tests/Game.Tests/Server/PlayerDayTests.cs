/*
 * Follows one player through days and months by setting Clock and asking the server again. A game
 * day begins at four in the morning, so many checks are made in pairs, just before a boundary and
 * on it. States that would take long to reach by playing are set through extra operations, which
 * PlayerOnServer registers through the overridden Operations property. The tests compare answers
 * from before and after a step, and take the starting values from LoginResponse.
 */
using Kelto.DormScene;
using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>Limits and gifts of a new player over several days.</summary>
public sealed class PlayerDayTests : PlayerOnServer
{
    /// <summary>
    /// These operations change or read the account directly. Where they need a time they read Clock
    /// when called, not when registered, so they follow a clock that a test has moved.
    /// </summary>
    protected override Operations Operations => base.Operations.Add("test/letter", account =>
    {
        account.Mails.Add(9, new Mail { ID = 9, IsTimeLimited = true, RevokeTimeSpan = TimeSpan.FromDays(3), ReceiveTime = Clock.Now });
        return null;
    }).Add("test/tire", account =>
    {
        // The time of the change is set along with the fatigue. With an old time, the server would
        // count the recovery since then and the units would not be tired.
        foreach (var unit in account.Units.Values) (unit.Fatigue, unit.FatigueChangeTime) = (101, Clock.Now);
        return null;
    }).Add("test/points", static account =>
    {
        // Replaces the whole record, so the player has exactly 1000 points after each call,
        // however many were spent.
        account.SeikoDraws[1] = new Draws { Points = 1000 };
        return null;
    }).Add("test/tickets", account => account.Items[ConstData.RECOVER_FATIGUE_ITEM_ID]);

    [Fact]
    public async Task NewDayBeginsAtFourAndRenewsGiftsAndFreeDraws()
    {
        // The bonus and the free draw of the first day are used up here, so that the checks at
        // 3:59 and 4:00 can tell whether a new day has begun.
        await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
        await Client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });
        var (json, signature) = new StoreReceipt("receipt 1", "mistyroad.monthly1", LoginResponse.Player.ID).Write();
        var card = new PurchaseAndroidReq { json = json, signature = signature, productName = "mistyroad.monthly1" };
        Assert.True((await Client.Ask<PurchaseResMsg>("shop/purchaseandroid", card)).isPurchasingSucceed);
        // Counted after the card was bought, so mails that came with the purchase are already
        // included and are not part of the 29 below.
        var letters = (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Count;

        // One minute before four still belongs to 14 May, so neither the bonus nor the free draw
        // is renewed, although the date has changed.
        Clock.Now = new DateTime(2030, 5, 15, 3, 59, 0);
        Assert.False((await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).newBonus);
        Assert.Equal(SBErrorCode.Seiko_DailyFree_Over_Limit, await Client.Try("workshop/newseiko", new SeikoReq
        {
            typeID = 1, gachaType = 6,
        }));
        Clock.Now = new DateTime(2030, 5, 15, 4, 0, 0);
        var bonus = await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
        Assert.Equal((true, 2), (bonus.newBonus, bonus.daysCount));
        await Client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });

        // In July, the card has sent a mail for each of its days, one more contains the unclaimed reward for purchases in May, and the month has no login days.
        Clock.Now = new DateTime(2030, 7, 1, 12, 0, 0);
        Assert.Equal(letters + 29 + 1, (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Count);
        // Logging in does not count as a login day by itself. The count becomes 1 only with the
        // bonus that is requested next.
        Assert.Equal(0, (await Client.LogIn(LoginResponse.Account)).Player.LoginDaysCount_Month);
        Assert.Equal(1, (await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).daysCount);
    }

    /// <summary>After a limit has begun again, the client receives the new count with the shop items.</summary>
    [Theory]
    [InlineData(301, "2030-05-15")]
    [InlineData(321, "2030-05-20")]
    [InlineData(206, "2030-06-01")]
    [InlineData(21003, "2030-06-01")]
    public async Task PurchaseLimitHoldsUntilItsPeriodEnds(int article, string next)
    {
        // Some of the articles are paid with points from draws, so the player needs them before
        // buying.
        await Client.Ask<object>("test/points");
        var exchanges = (await Client.Ask<WorkshopData>("workshop/getworkshopdata")).SeikoList.SelectMany(static draw => draw.gachaexchanges);
        // The article may be in the shop or among the exchanges of the workshop, so both lists are
        // searched. Single fails if it is in neither or in both. Buying the maximum at once uses
        // up the limit.
        var most = new BuyItemMsg { itemID = article, number = (await Goods()).list.Concat(exchanges).Single(row => row.ID == article).maximum };
        await Client.Ask<object>("shop/buyitem", most);

        // 3.99 hours are 3:59:24, the last minute before the new day. The limit must still hold
        // then, and end at four.
        Clock.Now = DateTime.Parse(next).AddHours(3.99);
        Assert.Equal(SBErrorCode.Maximum_Reached, await Client.Try("shop/buyitem", new BuyItemMsg { itemID = article, number = 1 }));
        Clock.Now = DateTime.Parse(next).AddHours(4);
        // The client keeps its own count of purchases, so the reply has to carry a record for this
        // article with a count of 0.
        Assert.Contains((await Goods()).SnapshotList, change => change.SnapshotType == SnapshotType.ModifyTradeRecord
            && change.Content!.ToObject<TradeRecord>() is { Count: 0 } record && record.PresetID == article);
        // The first purchase may have spent the points. Buying the full maximum again succeeds
        // only if the whole limit was renewed.
        await Client.Ask<object>("test/points");
        await Client.Ask<object>("shop/buyitem", most);

        Task<ShopPresetData> Goods() => Client.Ask<ShopPresetData>("shop/getshoppresetdata");
    }

    /// <summary>Furniture on sale costs less only if the player buys the whole theme. Units that like a gift give something in return.</summary>
    [Fact]
    public async Task FurnitureIsCheaperOnlyWithItsWholeTheme()
    {
        var goods = (await Client.Ask<FurnitureShopPresetData>("dorm/getshoppresetdata")).list;
        // The sale row with the lowest discounted price. Any piece would do, as long as it is
        // bought alone.
        var cheaper = goods.Where(row => row.tab == ShopTabType.Sale).MinBy(row => row.DiscountStandard)!;
        // This request is meant for whole themes, so one piece at the price of the sale is
        // refused.
        Assert.Equal(SBErrorCode.Number_Wrong, await Client.Try("dorm/buyfurnitures", new BuyFurnituresReq { BuyDict = { [cheaper.ID] = 1 } }));
        // The contentID of the sale row is the number under which the same furniture is sold
        // singly. The player then pays FurCoinStandard, the full price, as the next check shows.
        await Client.Ask<object>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = cheaper.contentID, Quantity = 1 });
        Assert.Equal(LoginResponse.Player.FurCoinStandard - cheaper.FurCoinStandard, (await Client.LogIn(LoginResponse.Account)).Player.FurCoinStandard);

        const int tea = 3001, book = 8007;
        var reply = await Client.Ask<SendGiftRes>("dorm/sendgift", new SendGiftReq { SBFlowID = LoginResponse.SabrelList[0].ID, GiftID = book, Quantity = 1 });
        Assert.All(reply.SpoilList, thanks => Assert.True(thanks.quantity > 0));
        await Client.Ask<object>("dorm/sendgift", new SendGiftReq { SBFlowID = LoginResponse.SabrelList[0].ID, GiftID = tea, Quantity = 1 });
        // The player has none of this item, so nothing can be given.
        Assert.Equal(SBErrorCode.Gift_Not_Own, await Client.Try("dorm/sendgift", new SendGiftReq { SBFlowID = LoginResponse.SabrelList[0].ID, GiftID = 1301, Quantity = 1 }));
    }

    [Fact]
    public async Task EachDateGivesItsLoginBonusOnce()
    {
        var days = new List<(bool, int)>();
        // The clock also jumps back, which must not give a bonus twice. Each month keeps its own
        // count: 1 June starts at 1, the return to 15 May shows 2 again, and 16 May continues with
        // 3.
        foreach (var (month, day) in ((int, int)[])[(5, 14), (5, 15), (5, 14), (5, 15), (6, 1), (5, 15), (5, 16), (6, 1), (6, 2)])
        {
            Clock.Now = new DateTime(2030, month, day, 12, 0, 0);
            var bonus = await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
            days.Add((bonus.newBonus, bonus.daysCount));
        }
        Assert.Equal([(true, 1), (true, 2), (false, 2), (false, 2), (true, 1), (false, 2), (true, 3), (false, 1), (true, 2)], days);
    }

    [Fact]
    public async Task SpaTicketThatIsNoLongerNeededIsKept()
    {
        // Offers two tickets, though one will turn out to be enough.
        var request = new SpaUseItemReq { slotIdx = -1, SBID = LoginResponse.SabrelList[0].ID, itemId = ConstData.RECOVER_FATIGUE_ITEM_ID, itemNum = 2 };
        var before = await Tickets();
        await Client.Ask<object>("test/tire");
        // During this minute the fatigue falls a little from 101, so that a single ticket removes
        // the rest. The second one must stay with the player.
        Clock.Now += TimeSpan.FromMinutes(1);
        await Client.Ask<object>("spa/UseItem", request);
        Assert.Equal(before - 1, await Tickets());

        async Task<int> Tickets() => (await Client.Ask<Networking.Item>("test/tickets")).Quantity;
    }

    [Fact]
    public async Task BadlyWoundedMemberTakesNoPartInBattle()
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await Client.Ask<object>("test/tire"); // A unit without fatigue recovers from its wounds at once.
        // This battle is lost and leaves the first member with state 2, which is DeadState.Dying.
        // It has to come first, as the next battle needs a member in that state.
        await Fight(new BattleFinishedReq { DeadStates = [2, 0, 0, 0, 0] });
        var before = await Client.Ask<GetSabrelListMessage>("Sabrel/GetSabrelList");
        // The first member has no health left, but it did not take part. The second goal is
        // therefore still reached, and the third, which needs that member, is not.
        var reply = await Fight(new BattleFinishedReq { Victory = true, Hps = [0, 9, 9, 9, 9] });
        var after = await Client.Ask<GetSabrelListMessage>("Sabrel/GetSabrelList");

        // The goals are to win, to win without a defeated unit, and to win with the first unit of the team.
        Assert.Equal([true, true, false], reply.StageList[0].Achievements);
        // The first member gains no experience and no fatigue. The other four gain experience and
        // 22 fatigue each.
        Assert.Equal([(false, 0), (true, 22), (true, 22), (true, 22), (true, 22)], LoginResponse.TeamList[0].GetMembers().Select(id =>
        {
            // Units are matched by ID, since the order of the list need not be that of the team.
            var (old, now) = (before.SabrelList.First(unit => unit.ID == id), after.SabrelList.First(unit => unit.ID == id));
            return (now.Exp > old.Exp, now.Fatigue - old.Fatigue);
        }));

        // A result is accepted only for a battle that was started, so the two requests belong
        // together.
        async Task<BattleFinishedRes> Fight(BattleFinishedReq result)
        {
            await Client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
            return await Client.Ask<BattleFinishedRes>("stage/battlefinished", result);
        }
    }

    [Fact]
    public async Task InjuriesHealWithTimeAndMailsShowTheRemainingTime()
    {
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await Client.Ask<object>("test/letter");
        // Both battles report the same wounds. After the second, the injured member must still be
        // injured and not worse.
        for (var battle = 0; battle < 2; battle++)
        {
            await Client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
            await Client.Ask<object>("stage/battlefinished", new BattleFinishedReq { Victory = true, Hps = [9, 9, 9, 9, 9], DeadStates = [2, 1, 0, 0, 0] });
        }
        Assert.Equal([DeadState.Dying, DeadState.Injury, DeadState.None], await States());
        // Five minutes heal an injury, but not a dying unit.
        Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal([DeadState.Dying, DeadState.None, DeadState.None], await States());
        // Together with the five minutes above, exactly one day has passed since the battles, and
        // this heals the dying unit too.
        Clock.Now += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(5);
        Assert.Equal([DeadState.None, DeadState.None, DeadState.None], await States());
        // The letter arrived with three days left, and one has passed. The exact comparison works
        // because the clock moves only when the test moves it.
        Assert.Equal(TimeSpan.FromDays(2), (await Client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Single(mail => mail.IsTimeLimited).RevokeTimeSpan);

        // Asks the server anew on each call, because healing shows only in a fresh list. The
        // result follows the order of the team, not that of the list.
        async Task<List<DeadState>> States()
        {
            var units = (await Client.Ask<GetSabrelListMessage>("Sabrel/GetSabrelList")).SabrelList.ToDictionary(unit => unit.ID);
            return [.. LoginResponse.TeamList[0].GetMembers().Take(3).Select(id => units[id].DeadState)];
        }
    }
}

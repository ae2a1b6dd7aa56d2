using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>What a new player can do at once, and what the next days bring.</summary>
public sealed class PlayerDayTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly ServerClock clock = new(new DateTime(2030, 5, 14, 12, 0, 0));

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task ANewPlayerCanTryEverything()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var own = await client.LogIn();
        var units = own.SabrelList.Select(unit => unit.ID).ToArray();
        Assert.Equal(6, units.Length);

        Assert.True((await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).newBonus);
        await client.Ask<object>("player/updateselfintroduction", new UpdateSelfIntroductionReq { Content = "走路的人" });
        await client.Ask<object>("player/changesecretary", new ChangeSecretaryReq { SBID = units[1] });
        await client.Ask<object>("Tutorial/TutorialQuest", new TutorialQuestRequest { TutorialQuestType = TutorialQuestEnum.OpenHelp });
        await client.Ask<TutorialResponse>("tutorial/savetutorial", new TutorialRequest { TutorialStatus = 3 });
        await client.Ask<object>("misc/SerialNumber", "mistyroad");

        // Growth
        await client.Ask<object>("Sabrel/Enhance", new SabrelStrengthenRequest { SBID = units[0], UseItems = { [8008] = 5 } });
        await client.Ask<object>("Sabrel/ReformSabrel", new SabrelReformRequest
        {
            ReformSBID = units[0], ReformSlot = 1, ReformContentID = 101,
        });
        await client.Ask<object>("strengthen/reformRollBack", new ReformRollBackRequest { ReformSBID = units[0] });
        await client.Ask<object>("strengthen/skillStrengthen", new SkillStrengthenRequest { skillStrengthenSBID = units[0] });
        var choice = new OpenGiftPackageMessage { presetID = 9008, quantity = 1, order = 24 };
        Assert.Equal(2602, (await client.Ask<OpenGiftPackageResponseMessage>("item/opengiftpackage", choice)).receivedGifts.Single().spoilID);
        await client.Ask<object>("sabrel/soulfusion", new SoulFusionReq { sbId = units[0], soulStoneId = 2602 });
        await client.Ask<object>("sabrel/souldefusion", new SoulDefusionMessage { sbId = units[0] });

        // Accessories
        var worn = own.AccessoryList.Select(accessory => accessory.ID).ToArray();
        await client.Ask<object>("accessory/accessoryequip", new AccessoryEquipReq { SBID = units[0], EquipAccessoryID = worn[0] });
        Assert.Equal(SBErrorCode.Accessory_Using, await client.Try("accessory/accessorydismantling", worn[..1]));
        await client.Ask<object>("accessory/accessorystrengthen", new AccessoryStrengthenReq { ID = worn[0], IDs = [worn[1]] });
        await client.Ask<object>("accessory/accessorydismantling", worn[2..]);

        // Draws and shops
        Assert.Equal(10, (await client.Ask<NewForgingMsg>("workshop/newforging", new ForgingType { typeID = 2, gachaType = 4 })).ForgingResult.Length);
        Assert.Equal(10, (await client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 4 })).newAccessory.Length);
        Assert.Equal(10, (await client.Ask<WorkshopData>("workshop/getworkshopdata")).ForgingList.Single(list => list.ID == 2).gachaPoint);
        Assert.Equal(SBErrorCode.Currency_Not_Enough, await client.Try("shop/buyitem", new BuyItemMsg { itemID = 20012, number = 1 }));
        Assert.Equal(SBErrorCode.No_Subscription, await client.Try("shop/buyitem", new BuyItemMsg { itemID = 902, number = 1 }));
        var (json, signature) = new StoreReceipt("receipt 1", "mistyroad.crystal6", own.Player.ID).Write();
        var receipt = new PurchaseAndroidReq { json = json, signature = signature, productName = "mistyroad.crystal6" };
        var purchase = await client.Ask<PurchaseResMsg>("shop/purchaseandroid", receipt);
        Assert.Equal(purchase.purchaseID, (await client.Ask<PurchaseResMsg>("shop/purchaseandroid", receipt)).purchaseID);
        var confirmation = new PurchaseConfirmMsg { purchaseID = purchase.purchaseID };
        Assert.True((await client.Ask<PurchaseConfirmResponse>("shop/purchaseconfirm", confirmation)).isConfirmCheckOk);
        var card = await client.Ask<MyCardGetAuthCodeRes>("shop/mycardgetauthcode", new MyCardGetAuthCodeReq { productName = "mistyroad.crystal6" });
        Assert.Equal([true, false], new[] { card.AuthCode, "invented/mistyroad.crystal6" }
            .Select(code => client.Ask<PurchaseResMsg>("shop/purchasemycard", new MyCardPurchaseReq { AuthCode = code }).Result.isPurchasingSucceed));
        await client.Ask<object>("shop/getpurchasereward", new PurchaseRewardMessage { purchaseRewardStepID = 4 });

        // Rooms
        await client.Ask<object>("dorm/buyDorm", new BuyDormReq());
        await client.Ask<object>("dorm/savedormitorydata", new SaveDormitoryReq
        {
            DefaultDormID = 1, DormNameDict = { [1] = "貓房" }, CharacterDict = { [1] = [.. units[..5]] },
        });
        await client.Ask<object>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = 40, Quantity = 1 });
        var room = new SaveDormPlacementReq
        {
            DormID = 1, MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5,
            NewList = [new FurnitureSetting { FurnitureID = 40, Grid = 1 }],
        };
        var placed = (await client.Ask<SaveDormPlacementRes>("dorm/savedormplacement", room)).NewList.Single().ID;
        Assert.NotEqual(0, placed);
        // Whoever has lost the answer asks again.
        Assert.Equal(placed, (await client.Ask<SaveDormPlacementRes>("dorm/savedormplacement", room)).NewList.Single().ID);
        await client.Ask<object>("dorm/sendgift", new SendGiftReq { SBFlowID = units[0], GiftID = 3001, Quantity = 3 });
        Assert.Equal(5, (await client.Ask<GetFavorabilityEventRes>("dorm/getfavorabilityevent", new GetFavorabilityEventReq())).DormEventSBs.Count);
        var talk = new DoFavorabilityEventReq { SBFlowID = units[0] };
        Assert.Equal(4, (await client.Ask<DoFavorabilityEventRes>("dorm/dofavorabilityevent", talk)).DormEventSBs.Count);

        // Stages
        await client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
        var battle = await client.Ask<BattleFinishedRes>("stage/battlefinished", new BattleFinishedReq
        {
            Victory = true, Hps = [100, 100, 100, 100, 100], MVPID = units[0],
        });
        Assert.NotEqual(0, battle.BattleFatigue);
        Assert.Equal(SBErrorCode.Stage_No_Data, await client.Try("stage/battlefinished", new BattleFinishedReq { Victory = true }));
        await client.Ask<object>("stage/QuickBattle", new QuickBattleStartReq { StageID = 102, QuickCount = 2 });
        await client.Ask<object>("Stage/StageTeamLogRead", new StageTeamLogReadReq { StageID = 102 });

        // Rest and errands
        await client.Ask<object>("spa/SlotSet", new SpaSlotSetReq { SlotSetDict = { [1] = units[0], [2] = 0, [19] = -1 } });
        await client.Ask<object>("spa/UnlockSlot", new SpaUnlockSlotReq { slotIdx = 6 });
        await client.Ask<object>("spa/UseTeamItem", new SpaUseTeamItemReq());
        var errand = (await client.Ask<ErrandDataMessage>("errand/starterrand", new ErrandExecuteRequest { presetID = 1 })).Errand;
        Assert.Equal(SBErrorCode.Errand_NotComplete, await client.Try("errand/errandcomplete", errand.ID));
        Assert.Equal(SBErrorCode.Team_Is_Lock, await client.Try("Stage/BattleStart", new StageBattleStartReq { StageID = 102 }));
        var whoIsHome = units.First(unit => !errand.SBIDs.Contains(unit));
        Assert.Equal(SBErrorCode.Character_In_Errand_Cannot_Be_Edit, await client.Try("accessory/accessoryequip", new AccessoryEquipReq { SBID = whoIsHome, EquipAccessoryID = worn[0] }));
        clock.Now += TimeSpan.FromHours(1);
        Assert.NotEmpty((await client.Ask<ErrandFinishResponse>("errand/errandcomplete", errand.ID)).dropsPresetID);

        var again = await client.LogIn(own.Account);
        Assert.Equal(102, again.Player.NowStageID);
        Assert.Equal("貓房", again.DormRelatedData.DormList[1].DormName);
        Assert.Contains(again.QuestList, quest => quest.State == QuestState.Completed);
        Assert.True(again.Illustration.TalkLineGetList.Count > own.Illustration.TalkLineGetList.Count, "A gift must open lines.");
    }

    /// <summary>The changes that replies tell must add up to what the next login tells.</summary>
    [Fact]
    public void TheClientKeepsUpWithAllThatChanges() => GameClient.Play(async game =>
    {
        await game.Start();
        await PresetBatches.LoadAtLogin();
        await PresetBatches.LoadAtMainScene();
        var user = UserNetwork.GetInstance()!;
        Assert.True(await user.Login());
        Assert.NotNull(await user.ShopNetwork.GetShopPresetFromServer());
        Assert.NotNull(await user.LoginBonusNetwork.CheckLoginBonus());
        var unit = user.TeamNetwork.teamList[0].Member0;
        var accessories = user.AccessoryNetwork.AccessoryDict.Keys.ToList();

        Assert.NotNull(await user.SabrelNetwork.StrengthenSBAttr(new SabrelStrengthenRequest { SBID = unit, UseItems = { [8008] = 10 } }));
        Assert.True(await user.SabrelNetwork.ReformSB(new SabrelReformRequest
        {
            ReformSBID = unit, ReformSlot = 1, ReformContentID = 101,
        }));
        Assert.NotNull(await user.SabrelNetwork.SkillStrengthenSB(new SkillStrengthenRequest { skillStrengthenSBID = unit }));
        Assert.NotNull(await user.ItemNetwork.OpenGiftPackage(9008, 1, 24));
        Assert.NotNull(await user.SabrelNetwork.SoulFusionRequest(unit, 0, 2602));
        Assert.True(await user.AccessoryNetwork.AccessoryEquip(unit, accessories[0], 0));
        Assert.True(await user.AccessoryNetwork.AccessoryEquip(user.TeamNetwork.teamList[0].Member1, accessories[0], 0));
        Assert.NotNull(await user.AccessoryNetwork.AccessoryStrengthen(accessories[0], [accessories[1]]));
        Assert.NotNull(await user.AccessoryNetwork.AccessoryDismantling(accessories[2..]));
        Assert.NotNull(await user.WorkshopNetwork.NewForging(2, 4));
        var (json, signature) = new StoreReceipt("1", "mistyroad.monthly1", user.Player.ID).Write();
        Assert.NotNull(await user.ShopNetwork.PurchaseAndroid(json, signature, "mistyroad.monthly1"));

        Assert.NotNull(await user.IllustrationNetwork.SendPlayTalkDone(101, 101));
        Assert.True(await user.StageNetwork.StageBattleStart(102, 0));
        Assert.NotNull(await user.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        Assert.Equal(Tools.GetTeamCombatValue(user.TeamNetwork.teamList[0]), user.StageNetwork.StageTeamLogDict[102].LastPower);

        // Sweeping and stories make the player grow, too. The battle after them brings her a cheer.
        var sweep = (await user.StageNetwork.StartQuickBattle(102, 0, 3))!;
        Assert.Equal((sweep.PlayerLevel, sweep.PlayerExp), (user.Player.Level, user.Player.Exp));
        Assert.NotNull(await user.IllustrationNetwork.SendPlayTalkDone(103, 103));
        Assert.NotEqual(sweep.PlayerExp, user.Player.Exp);
        Assert.Equal([1], user.Player.CheerUpSkillList!);
        Assert.True(await user.StageNetwork.StageBattleStart(102, 0));
        Assert.NotNull(await user.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        Assert.Equal([1, 2], user.Player.CheerUpSkillList!);
        Assert.True(await user.SpaNetwork.SpaUnlockSlot(6));
        Assert.True(await user.SpaNetwork.SpaSlotSet(new(user.SpaNetwork.SpaRoomList) { [6] = unit }));
        Assert.True(await user.SpaNetwork.SpaUseTeamItem(0));
        Assert.NotNull(await user.ErrandNetwork.StartErrand(new ErrandExecuteRequest { presetID = 1 }));

        Assert.True(await user.QuestNetwork.RefreshQuestList());
        var before = PlayerTests.Describe();
        Assert.True(await user.Login());
        Assert.Equal(before, PlayerTests.Describe());
    });

    [Fact]
    public async Task TheNextDayBeginsAtFourAndBringsItsOwn()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var own = await client.LogIn();
        await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
        await client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });
        var (json, signature) = new StoreReceipt("receipt 1", "mistyroad.monthly1", own.Player.ID).Write();
        var card = new PurchaseAndroidReq { json = json, signature = signature, productName = "mistyroad.monthly1" };
        Assert.True((await client.Ask<PurchaseResMsg>("shop/purchaseandroid", card)).isPurchasingSucceed);
        var letters = (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Count;

        clock.Now = new DateTime(2030, 5, 15, 3, 59, 0);
        Assert.False((await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).newBonus);
        Assert.Equal(SBErrorCode.Seiko_DailyFree_Over_Limit, await client.Try("workshop/newseiko", new SeikoReq
        {
            typeID = 1, gachaType = 6,
        }));
        clock.Now = new DateTime(2030, 5, 15, 4, 0, 0);
        var bonus = await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
        Assert.Equal((true, 2), (bonus.newBonus, bonus.daysCount));
        await client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 6 });

        // A month later, the card has sent a letter for each of its days, two bring what was not taken in May, and the counting of days begins anew.
        clock.Now = new DateTime(2030, 7, 1, 12, 0, 0);
        Assert.Equal(letters + 29 + 2, (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Count);
        Assert.Equal(0, (await client.LogIn(own.Account)).Player.LoginDaysCount_Month);
        Assert.Equal(1, (await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).daysCount);
    }

    /// <summary>What has a limit for a day, a week or a month can be had again when that begins, and the client hears of it with the goods.</summary>
    [Theory]
    [InlineData(301, "2030-05-15")]
    [InlineData(321, "2030-05-20")]
    [InlineData(206, "2030-06-01")]
    public async Task ALimitHoldsUntilItsPeriodEnds(int article, string next)
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        var most = new BuyItemMsg { itemID = article, number = (await Goods()).list.Single(row => row.ID == article).maximum };
        await client.Ask<object>("shop/buyitem", most);

        clock.Now = DateTime.Parse(next).AddHours(3.99);
        Assert.Equal(SBErrorCode.Maximum_Reached, await client.Try("shop/buyitem", new BuyItemMsg { itemID = article, number = 1 }));
        clock.Now = DateTime.Parse(next).AddHours(4);
        Assert.Contains((await Goods()).SnapshotList, change => change.SnapshotType == SnapshotType.ModifyTradeRecord
            && change.Content!.ToObject<TradeRecord>() is { Count: 0 } record && record.PresetID == article);
        await client.Ask<object>("shop/buyitem", most);

        Task<ShopPresetData> Goods() => client.Ask<ShopPresetData>("shop/getshoppresetdata");
    }

    /// <summary>What is on sale costs less only with all of its theme. Whoever likes a gift gives something back.</summary>
    [Fact]
    public async Task FurnitureAndGiftsCostWhatTheyShould()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var own = await client.LogIn();
        var goods = (await client.Ask<FurnitureShopPresetData>("dorm/getshoppresetdata")).list;
        var cheaper = goods.Where(row => row.tab == 3).MinBy(row => row.DiscountStandard)!;
        Assert.Equal(SBErrorCode.Number_Wrong, await client.Try("dorm/buyfurnitures", new BuyFurnituresReq { BuyDict = { [cheaper.ID] = 1 } }));
        await client.Ask<object>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = cheaper.ID, Quantity = 1 });
        Assert.Equal(own.Player.FurCoinStandard - cheaper.FurCoinStandard, (await client.LogIn(own.Account)).Player.FurCoinStandard);

        const int tea = 3001, book = 8007;
        var reply = await client.Ask<SendGiftRes>("dorm/sendgift", new SendGiftReq { SBFlowID = own.SabrelList[0].ID, GiftID = book, Quantity = 1 });
        Assert.All(reply.SpoilList, thanks => Assert.True(thanks.quantity > 0));
        await client.Ask<object>("dorm/sendgift", new SendGiftReq { SBFlowID = own.SabrelList[0].ID, GiftID = tea, Quantity = 1 });
        Assert.Equal(SBErrorCode.Gift_Not_Own, await client.Try("dorm/sendgift", new SendGiftReq { SBFlowID = own.SabrelList[0].ID, GiftID = 1301, Quantity = 1 }));
    }

    /// <summary>The clock of the machine has been ahead for one start. What was done then counts for today, and no longer.</summary>
    [Fact]
    public async Task AClockThatWasAheadHoldsNothingUpForLong()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var draw = new SeikoReq { typeID = 1, gachaType = 6 };
        clock.Now = new DateTime(2031, 1, 1, 2, 0, 0);
        var own = await client.LogIn();
        await client.Ask<SeikoRes>("workshop/newseiko", draw);
        Assert.Equal((true, 12), (await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")) is var bonus ? (bonus.newBonus, bonus.month) : default);
        await client.Ask<object>("errand/starterrand", new ErrandExecuteRequest { presetID = 1 });

        clock.Now = new DateTime(2030, 5, 14, 12, 0, 0);
        Assert.Equal(SBErrorCode.Seiko_DailyFree_Over_Limit, await client.Try("workshop/newseiko", draw));
        Assert.InRange((await client.Ask<Errand[]>("errand/geterranddata")).Single().TimeSpan, TimeSpan.Zero, TimeSpan.FromDays(1));
        clock.Now = new DateTime(2030, 5, 15, 12, 0, 0);
        await client.Ask<SeikoRes>("workshop/newseiko", draw);
        Assert.True((await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).newBonus);
        Assert.Equal(own.Account.ID, (await client.LogIn(own.Account)).Account.ID);
    }

    [Fact]
    public async Task EachDayGivesItsBonusOnceHoweverTheClockIsSet()
    {
        await using var server = await GameServer.Start(Operations.All, folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        await client.LogIn();
        var days = new List<(bool, int)>();
        foreach (var (month, day) in ((int, int)[])[(5, 14), (5, 15), (5, 14), (5, 15), (6, 1), (5, 15), (5, 16), (6, 1), (6, 2)])
        {
            clock.Now = new DateTime(2030, month, day, 12, 0, 0);
            var bonus = await client.Ask<LoginBonusResponseMsg>("account/checkloginbonus");
            days.Add((bonus.newBonus, bonus.daysCount));
        }
        Assert.Equal([(true, 1), (true, 2), (false, 2), (false, 2), (true, 1), (false, 2), (true, 3), (false, 1), (true, 2)], days);
    }

    [Fact]
    public async Task InjuriesLastUntilSheHasRestedAndLettersTellWhatIsLeftOfTheirTime()
    {
        await using var server = await GameServer.Start(Operations.All.Add("test/letter", own =>
        {
            own.Mails.Add(9, new Mail { ID = 9, IsTimeLimited = true, RevokeTimeSpan = TimeSpan.FromDays(3), ReceiveTime = clock.Now });
            return null;
        }), folder, Content.FindShippedFolder(), clock);
        using var client = new ServerClient(server.Address);
        var own = await client.LogIn();
        await client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await client.Ask<object>("test/letter");
        for (var battle = 0; battle < 2; battle++)
        {
            await client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
            await client.Ask<object>("stage/battlefinished", new BattleFinishedReq { Victory = true, Hps = [9, 9, 9, 9, 9], DeadStates = [2, 1, 0, 0, 0] });
        }
        Assert.Equal([DeadState.Dying, DeadState.Injury, DeadState.None], await States());
        clock.Now += TimeSpan.FromMinutes(5);
        Assert.Equal([DeadState.Dying, DeadState.None, DeadState.None], await States());
        clock.Now += TimeSpan.FromDays(1) - TimeSpan.FromMinutes(5);
        Assert.Equal([DeadState.None, DeadState.None, DeadState.None], await States());
        Assert.Equal(TimeSpan.FromDays(2), (await client.Ask<GetAllMailsMessage>("mailbox/checkmail")).Mails.Single(mail => mail.IsTimeLimited).RevokeTimeSpan);

        async Task<List<DeadState>> States()
        {
            var units = (await client.Ask<GetSabrelListMessage>("Sabrel/GetSabrelList")).SabrelList.ToDictionary(unit => unit.ID);
            return [.. own.TeamList[0].GetMembers().Take(3).Select(id => units[id].DeadState)];
        }
    }
}

/*
 * Walks a fresh account through the parts of the game and checks that the server accepts each
 * request. The base class PlayerOnServer supplies the logged-in Client, the LoginResponse and a
 * Clock that tests can move. Within a test the order of requests matters, because many need what
 * an earlier one gave, opened or equipped. Ask is used where a request has to succeed and Try
 * where a certain error is expected. LoginResponse is the state at the start, so tests log in
 * again to see what has changed.
 */
using Kelto.Networking;

namespace Kelto.Tests;

/// <summary>A new player can try every part of the game at once.</summary>
public sealed class NewPlayerTests : PlayerOnServer
{
    /// <summary>
    /// Taken from the first login, so the list does not follow later changes. The tests rely on its
    /// order, as Units[0] has to be the same unit throughout.
    /// </summary>
    long[] Units => [.. LoginResponse.SabrelList.Select(static unit => unit.ID)];

    long[] Accessories => [.. LoginResponse.AccessoryList.Select(static accessory => accessory.ID)];

    [Fact]
    public async Task NewPlayerCanEditTheProfile()
    {
        Assert.Equal(6, Units.Length);
        Assert.True((await Client.Ask<LoginBonusResponseMsg>("account/checkloginbonus")).newBonus);
        await Client.Ask<object>("player/updateselfintroduction", new UpdateSelfIntroductionReq { Content = "走路的人" });
        await Client.Ask<object>("player/changesecretary", new ChangeSecretaryReq { SBID = Units[1] });
        await Client.Ask<object>("Tutorial/TutorialQuest", new TutorialQuestRequest { TutorialQuestType = TutorialQuestEnum.OpenHelp });
        await Client.Ask<TutorialResponse>("tutorial/savetutorial", new TutorialRequest { TutorialStatus = 3 });
        await Client.Ask<object>("misc/SerialNumber", "mistyroad");
        // The quests come from a new login, because the first response was made before any of
        // these actions.
        Assert.Contains((await Client.LogIn(LoginResponse.Account)).QuestList, static quest => quest.State == QuestState.Completed);
    }

    [Fact]
    public async Task NewPlayerCanStrengthenUnits()
    {
        var unit = Units[0];
        await Client.Ask<object>("Sabrel/Enhance", new SabrelStrengthenRequest { SBID = unit, UseItems = { [8008] = 5 } });
        await Client.Ask<object>("Sabrel/ReformSabrel", new SabrelReformRequest { ReformSBID = unit, ReformSlot = 1, ReformContentID = 101 });
        // Needs the reform made just before, as it takes back a change of the same unit.
        await Client.Ask<object>("strengthen/reformRollBack", new ReformRollBackRequest { ReformSBID = unit });
        await Client.Ask<object>("strengthen/skillStrengthen", new SkillStrengthenRequest { skillStrengthenSBID = unit });
        // The package lets the player choose, and order 24 must yield the soul stone 2602. The
        // fusion below uses that stone, so it would lack its material if this step gave something
        // else.
        var choice = new OpenGiftPackageMessage { presetID = 9008, quantity = 1, order = 24 };
        Assert.Equal(2602, (await Client.Ask<OpenGiftPackageResponseMessage>("item/opengiftpackage", choice)).receivedGifts.Single().spoilID);
        await Client.Ask<object>("sabrel/soulfusion", new SoulFusionReq { sbId = unit, soulStoneId = 2602 });
        await Client.Ask<object>("sabrel/souldefusion", new SoulDefusionMessage { sbId = unit });
    }

    [Fact]
    public async Task NewPlayerCanUseAccessories()
    {
        // Read once and then split: the first is worn, the second is used to strengthen it, and
        // the rest are dismantled.
        var worn = Accessories;
        await Client.Ask<object>("accessory/accessoryequip", new AccessoryEquipReq { SBID = Units[0], EquipAccessoryID = worn[0] });
        // The range passes an array with just the worn accessory. It must be refused, or a unit
        // would wear something that no longer exists.
        Assert.Equal(SBErrorCode.Accessory_Using, await Client.Try("accessory/accessorydismantling", worn[..1]));
        await Client.Ask<object>("accessory/accessorystrengthen", new AccessoryStrengthenReq { ID = worn[0], IDs = [worn[1]] });
        // Starts at the third, because the second was spent as material in the step above.
        await Client.Ask<object>("accessory/accessorydismantling", worn[2..]);
    }

    [Fact]
    public async Task NewPlayerCanDrawAndBuy()
    {
        Assert.Equal(10, (await Client.Ask<NewForgingMsg>("workshop/newforging", new ForgingType { typeID = 2, gachaType = 4 })).ForgingResult.Length);
        Assert.Equal(10, (await Client.Ask<SeikoRes>("workshop/newseiko", new SeikoReq { typeID = 1, gachaType = 4 })).newAccessory.Length);
        // The ten units drawn from list 2 above have earned one point each.
        Assert.Equal(10, (await Client.Ask<WorkshopData>("workshop/getworkshopdata")).ForgingList.Single(static list => list.ID == 2).gachaPoint);
        // The two purchases fail for different reasons: the first costs more than the player has,
        // the second requires a subscription.
        Assert.Equal(SBErrorCode.Currency_Not_Enough, await Client.Try("shop/buyitem", new BuyItemMsg { itemID = 20012, number = 1 }));
        Assert.Equal(SBErrorCode.No_Subscription, await Client.Try("shop/buyitem", new BuyItemMsg { itemID = 902, number = 1 }));
    }

    /// <summary>A receipt that is sent twice is one purchase. An invented code is none.</summary>
    [Fact]
    public async Task ReceiptCountsOnceAndInventedCodesAreRejected()
    {
        const string crystals = "mistyroad.crystal6";
        // The receipt is made out for this player's ID and signed by the test's StoreReceipt, so
        // the server can check it like one from the store.
        var (json, signature) = new StoreReceipt("receipt 1", crystals, LoginResponse.Player.ID).Write();
        var receipt = new PurchaseAndroidReq { json = json, signature = signature, productName = crystals };
        var purchase = await Client.Ask<PurchaseResMsg>("shop/purchaseandroid", receipt);
        // The second answer must name the same purchase. A client that missed the first answer can
        // so repeat the request without buying twice.
        Assert.Equal(purchase.purchaseID, (await Client.Ask<PurchaseResMsg>("shop/purchaseandroid", receipt)).purchaseID);
        var confirmation = new PurchaseConfirmMsg { purchaseID = purchase.purchaseID };
        Assert.True((await Client.Ask<PurchaseConfirmResponse>("shop/purchaseconfirm", confirmation)).isConfirmCheckOk);
        var card = await Client.Ask<MyCardGetAuthCodeRes>("shop/mycardgetauthcode", new MyCardGetAuthCodeReq { productName = crystals });
        // The invented code ends with the name of a real product, so a check of that part alone
        // would accept it. The refusal is a normal answer with isPurchasingSucceed false, not an
        // error code, which is why Ask is used.
        foreach (var (code, isGood) in ((string, bool)[])[(card.AuthCode, true), ("invented/" + crystals, false)])
            Assert.Equal(isGood, (await Client.Ask<PurchaseResMsg>("shop/purchasemycard", new MyCardPurchaseReq { AuthCode = code })).isPurchasingSucceed);
        await Client.Ask<object>("shop/getpurchasereward", new PurchaseRewardMessage { purchaseRewardStepID = 4 });
    }

    [Fact]
    public async Task NewPlayerCanFurnishRoomsAndGiveGifts()
    {
        await Client.Ask<object>("dorm/buyDorm", new BuyDormReq());
        // Five units move into room 1. The events counted further down depend on this.
        await Client.Ask<object>("dorm/savedormitorydata", new SaveDormitoryReq
        {
            DefaultDormID = 1, DormNameDict = { [1] = "貓房" }, CharacterDict = { [1] = [.. Units[..5]] },
        });
        await Client.Ask<object>("dorm/buyfurniture", new BuyFurnitureReq { FurnitureShopID = 40, Quantity = 1 });
        // The new furniture is sent without an ID. The server assigns one and returns it, and the
        // check for a value other than 0 relies on that.
        var room = new SaveDormPlacementReq
        {
            DormID = 1, MatFloor = 2, MatWall = 3, MatBkG = 4, Corridor = 5,
            NewList = [new FurnitureSetting { FurnitureID = 40, Grid = 1 }],
        };
        var placed = (await Client.Ask<SaveDormPlacementRes>("dorm/savedormplacement", room)).NewList.Single().ID;
        Assert.NotEqual(0, placed);
        // The client sends the request again if it has not received the response.
        Assert.Equal(placed, (await Client.Ask<SaveDormPlacementRes>("dorm/savedormplacement", room)).NewList.Single().ID);
        await Client.Ask<object>("dorm/sendgift", new SendGiftReq { SBFlowID = Units[0], GiftID = 3001, Quantity = 3 });
        // There is one event for each of the five units that moved in. Talking to one uses up its
        // event, so four remain: 5 - 1 = 4.
        Assert.Equal(5, (await Client.Ask<GetFavorabilityEventRes>("dorm/getfavorabilityevent", new GetFavorabilityEventReq())).DormEventSBs.Count);
        var talk = new DoFavorabilityEventReq { SBFlowID = Units[0] };
        Assert.Equal(4, (await Client.Ask<DoFavorabilityEventRes>("dorm/dofavorabilityevent", talk)).DormEventSBs.Count);

        // A new login shows that the name of the room was stored and not just accepted.
        var again = await Client.LogIn(LoginResponse.Account);
        Assert.Equal("貓房", again.DormRelatedData.DormList[1].DormName);
        Assert.True(again.Illustration.TalkLineGetList.Count > LoginResponse.Illustration.TalkLineGetList.Count, "A gift must open lines.");
    }

    [Fact]
    public async Task NewPlayerCanFightAndSweep()
    {
        // Stage 102 is a battle that follows the talk of stage 101. The tests here finish the talk
        // before they start it.
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        await Client.Ask<object>("Stage/BattleStart", new StageBattleStartReq { StageID = 102 });
        var battle = await Client.Ask<BattleFinishedRes>("stage/battlefinished", new BattleFinishedReq
        {
            Victory = true, Hps = [100, 100, 100, 100, 100], MVPID = Units[0],
        });
        Assert.NotEqual(0, battle.BattleFatigue);
        // The first result has ended the battle, so a second one has nothing to refer to.
        // Otherwise a repeated request could collect the rewards again.
        Assert.Equal(SBErrorCode.Stage_No_Data, await Client.Try("stage/battlefinished", new BattleFinishedReq { Victory = true }));
        // Comes after the victory in stage 102, as it repeats that stage twice without a fight.
        await Client.Ask<object>("stage/QuickBattle", new QuickBattleStartReq { StageID = 102, QuickCount = 2 });
        await Client.Ask<object>("Stage/StageTeamLogRead", new StageTeamLogReadReq { StageID = 102 });
        Assert.Equal(102, (await Client.LogIn(LoginResponse.Account)).Player.NowStageID);
    }

    [Fact]
    public async Task NewPlayerCanUseSpaAndErrands()
    {
        // Besides a unit's ID, the request carries 0 and -1 as values of slots. The server has to
        // accept all three in one request.
        await Client.Ask<object>("spa/SlotSet", new SpaSlotSetReq { SlotSetDict = { [1] = Units[0], [2] = 0, [19] = -1 } });
        await Client.Ask<object>("spa/UnlockSlot", new SpaUnlockSlotReq { slotIdx = 6 });
        await Client.Ask<object>("spa/UseTeamItem", new SpaUseTeamItemReq());

        // The accessory is put on before the unit leaves, because the check below needs it on a
        // unit that is away.
        var worn = new AccessoryEquipReq { SBID = Units[0], EquipAccessoryID = Accessories[0] };
        await Client.Ask<object>("accessory/accessoryequip", worn);
        await Client.Ask<object>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = 101 });
        var errand = (await Client.Ask<ErrandDataMessage>("errand/starterrand", new ErrandExecuteRequest { presetID = 1 })).Errand;
        // No time has passed on the clock, so the errand cannot be complete yet.
        Assert.Equal(SBErrorCode.Errand_NotComplete, await Client.Try("errand/errandcomplete", errand.ID));
        // The errand has taken members of the team, so the team cannot fight until they are back.
        Assert.Equal(SBErrorCode.Team_Is_Lock, await Client.Try("Stage/BattleStart", new StageBattleStartReq { StageID = 102 }));
        // Accessories of a unit on an errand cannot be given to another unit.
        worn.SBID = Units.First(unit => !errand.SBIDs.Contains(unit));
        // The receiving unit is at home, so the error can only stem from the present wearer,
        // Units[0], being on the errand.
        Assert.Equal(SBErrorCode.Character_In_Errand_Cannot_Be_Edit, await Client.Try("accessory/accessoryequip", worn));
        // Moves the server's time instead of waiting. An hour is enough for errand 1.
        Clock.Now += TimeSpan.FromHours(1);
        Assert.NotEmpty((await Client.Ask<ErrandFinishResponse>("errand/errandcomplete", errand.ID)).dropsPresetID);
    }
}

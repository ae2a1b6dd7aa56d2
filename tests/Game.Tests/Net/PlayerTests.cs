/*
 * Runs a real client against the built-in server and compares what both know after play, lost
 * connections and restarts. Most tests call Enter first, perform actions through the networks of
 * the current User, and end with AssertServerHasSameData, which logs in again and compares the
 * descriptions made before and after. Failures are produced by stopping the server, by a
 * forwarding server that drops chosen answers, or by connecting to a closed port. User gives the
 * current instance, which is replaced when the game returns to the title, so code that spans such
 * a return keeps the old one in a variable.
 */
using Newtonsoft.Json.Linq;

namespace Kelto.Tests;

/// <summary>Actions of a player who is connected to the built-in server.</summary>
public class PlayerTests
{
    /// <summary>After many different actions, the client's data must equal the data of the next login.</summary>
    [Fact]
    public void ActionsOfPlayerAreSavedByServer() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.True((await User.LoginBonusNetwork.CheckLoginBonus())!.newBonus);

        Assert.True((await User.PlayerNetwork.ModifyPlayerName("阿霧"))!.IsModify);
        // The first two members swap places locally; the server learns of it only through
        // AddModifiedTeams and SendModifyTeam.
        var team = User.TeamNetwork.teamList[0];
        (team.Member0, team.Member1) = (team.Member1, team.Member0);
        User.TeamNetwork.AddModifiedTeams();
        Assert.True(await User.TeamNetwork.SendModifyTeam());

        const int withOneTicket = 3;
        GachaList[] unitDraws = [], accessoryDraws = [];
        // The available draws arrive through the callback, so they are filled only once this call
        // has been awaited. Their first entries supply valid IDs for the two draws below.
        await User.WorkshopNetwork.GetWorkshopData((newUnitDraws, newAccessoryDraws) => (unitDraws, accessoryDraws) = (newUnitDraws, newAccessoryDraws));
        Assert.Single((await User.WorkshopNetwork.NewForging(unitDraws[0].ID, withOneTicket))!.ForgingResult);
        Assert.Single((await User.WorkshopNetwork.NewSeiko(accessoryDraws[0].ID, withOneTicket))!.newAccessory);
        Assert.NotNull(await User.ShopNetwork.BuyItem(201, 2));

        Assert.NotNull(await User.MailBoxNetwork.GetAllMails());
        Assert.NotEmpty((await User.MailBoxNetwork.ReceiveAllMailSpoil([.. User.MailBoxNetwork.MailsDict.Keys]))!.SuccessMailIDs);
        Assert.NotEmpty((await User.QuestNetwork.ReceiveQuest([101]))!.DropsList);

        // The first stage is a story. It unlocks the first battle.
        Assert.NotNull(await User.IllustrationNetwork.SendPlayTalkDone(101, 101));
        // A battle must be started before its result is reported, and stage 102 only opens through
        // the story above.
        Assert.True(await User.StageNetwork.StageBattleStart(102, 0));
        Assert.True((await User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]))!.Victory);

        await AssertServerHasSameData();
        Assert.Equal("阿霧", User.Player.Name);
    });

    /// <summary>Like the test above, with the growth of units, purchases and the spa.</summary>
    [Fact]
    public void ResponsesContainAllChanges() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.NotNull(await User.LoginBonusNetwork.CheckLoginBonus());
        var unit = User.TeamNetwork.teamList[0].Member0;
        // The keys are copied into a list because later calls change the dictionary. Item 0 is
        // equipped and strengthened, item 1 is used up for that, and the rest are dismantled, so
        // no accessory is needed after it is gone.
        var accessories = User.AccessoryNetwork.AccessoryDict.Keys.ToList();

        Assert.NotNull(await User.SabrelNetwork.StrengthenSBAttr(new SabrelStrengthenRequest { SBID = unit, UseItems = { [8008] = 10 } }));
        Assert.True(await User.SabrelNetwork.ReformSB(new SabrelReformRequest { ReformSBID = unit, ReformSlot = 1, ReformContentID = 101 }));
        Assert.NotNull(await User.SabrelNetwork.SkillStrengthenSB(new SkillStrengthenRequest { skillStrengthenSBID = unit }));
        Assert.NotNull(await User.ItemNetwork.OpenGiftPackage(9008, 1, 24));
        Assert.NotNull(await User.SabrelNetwork.SoulFusionRequest(unit, 0, 2602));
        Assert.True(await User.AccessoryNetwork.AccessoryEquip(unit, accessories[0], 0));
        // The same accessory goes straight from the first member to the second. The final
        // comparison also shows whether the client took it away from the first one.
        Assert.True(await User.AccessoryNetwork.AccessoryEquip(User.TeamNetwork.teamList[0].Member1, accessories[0], 0));
        Assert.NotNull(await User.AccessoryNetwork.AccessoryStrengthen(accessories[0], [accessories[1]]));
        Assert.NotNull(await User.AccessoryNetwork.AccessoryDismantling(accessories[2..]));
        Assert.NotNull(await User.WorkshopNetwork.NewForging(2, 4));
        var (json, signature) = new StoreReceipt("1", "mistyroad.monthly1", User.Player.ID).Write();
        Assert.NotNull(await User.ShopNetwork.PurchaseAndroid(json, signature, "mistyroad.monthly1"));

        Assert.NotNull(await User.IllustrationNetwork.SendPlayTalkDone(101, 101));
        // Calculated after the units have grown and before the battle, because the battle log must
        // record the strength with which the team went in.
        var power = Tools.GetTeamCombatValue(User.TeamNetwork.teamList[0]);
        Assert.True(await User.StageNetwork.StageBattleStart(102, 0));
        Assert.NotNull(await User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        Assert.Equal(power, User.StageNetwork.StageTeamLogDict[102].LastPower);

        // Sweeps and stories also give experience to the player. The next victory unlocks the second cheer skill.
        var quickBattle = (await User.StageNetwork.StartQuickBattle(102, 0, 3))!;
        // The level and experience in the response must already be applied to the client's player
        // when the call returns.
        Assert.Equal((quickBattle.PlayerLevel, quickBattle.PlayerExp), (User.Player.Level, User.Player.Exp));
        Assert.NotNull(await User.IllustrationNetwork.SendPlayTalkDone(103, 103));
        // The story gave experience as well, so the value has to differ from the one after the
        // sweep.
        Assert.NotEqual(quickBattle.PlayerExp, User.Player.Exp);
        Assert.Equal([1], User.Player.CheerUpSkillList!);
        Assert.True(await User.StageNetwork.StageBattleStart(102, 0));
        Assert.NotNull(await User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        Assert.Equal([1, 2], User.Player.CheerUpSkillList!);
        Assert.True(await User.SpaNetwork.SpaUnlockSlot(6));
        // Slot 6 must be unlocked first. The new dictionary is a copy, so the client's own list
        // changes only through the server's response.
        Assert.True(await User.SpaNetwork.SpaSlotSet(new(User.SpaNetwork.SpaRoomList) { [6] = unit }));
        Assert.True(await User.SpaNetwork.SpaUseTeamItem(0));
        Assert.NotNull(await User.ErrandNetwork.StartErrand(new ErrandExecuteRequest { presetID = 1 }));

        await AssertServerHasSameData();
    });

    [Fact]
    public void VictoryCountsOnceAfterServerRestart() => GameClient.Play(async game =>
    {
        await game.Start();
        await PresetBatches.LoadAtLogin();
        Assert.True(await User.Login());
        Assert.NotNull(await User.IllustrationNetwork.SendPlayTalkDone(101, 101));
        Assert.True(await User.StageNetwork.StageBattleStart(102, 0));

        // The server goes away between the start and the end of the battle, so the report cannot
        // be delivered at first.
        await game.StopServer();
        // Not awaited here: the call waits until the message is confirmed, and the tap that does
        // so comes further down. Awaiting it at once would never end.
        var report = LoadUI.Cover(() => User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        await game.Until(() => game.Text("dialogUI") is not null);
        await game.StartServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        // The button sends the same report again to the restarted server, which must still know
        // the battle that was started before.
        Assert.True((await report)!.Victory);
        Assert.Equal(1, User.StageNetwork.StageDict[102].PassTimes);
        // The count was right in the client; a new login shows that the server has stored 1 as
        // well, and not 2.
        Assert.True(await User.Login());
        Assert.Equal(1, User.StageNetwork.StageDict[102].PassTimes);
    });

    /// <summary>The server processes three requests, but their responses are lost. The next response must contain all changes.</summary>
    [Fact]
    public void ChangesOfLostResponsesAreSentAgain() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.NotNull(await User.MailBoxNetwork.GetAllMails());
        var server = new Uri(User.NetworkConfig.ServerURL);
        // The function receives the server's finished answer, so the request has been processed by
        // then. For the three listed paths the connection is closed instead of passing the answer
        // on.
        using var proxy = TestServer.Forward(server, static (path, answer)
            => Task.FromResult(path is "account/checkloginbonus" or "mailbox/receiveAllMailSpoil" or "shop/buyitem" ? new TestServer.Answer("", ClosesConnection: true) : answer));
        NetworkConfig.Connect(proxy.Address, proxy.Address);
        var coins = User.Player.Coin;
        Assert.Null(await User.MailBoxNetwork.ReceiveAllMailSpoil([.. User.MailBoxNetwork.MailsDict.Keys]));
        Assert.Null(await User.ShopNetwork.BuyItem(201, 2));
        // The handler returns true to mark the error as handled.
        Assert.Null(await User.LoginBonusNetwork.CheckLoginBonus(handleError: static _ => true));
        // The client still shows the old coins, although the server has already changed them.
        Assert.Equal(coins, User.Player.Coin);
        // The quest request inside is the next one to get an answer, and it must bring all the
        // missed changes. The coins differ afterwards, which proves that the comparison did not
        // pass merely because nothing had happened.
        await AssertServerHasSameData();
        Assert.NotEqual(coins, User.Player.Coin);
        NetworkConfig.Connect(server, server);
    });

    /// <summary>The login bonus and the victory count only once, but the player must still see both after the connection returns.</summary>
    [Fact]
    public void GiftAndVictoryAppearAfterConnectionLoss() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.NotNull(await User.IllustrationNetwork.SendPlayTalkDone(101, 101));
        var server = new Uri(User.NetworkConfig.ServerURL);
        using var proxy = TestServer.Forward(server, static (path, answer)
            => Task.FromResult(path is "account/checkloginbonus" or "stage/battlefinished" ? new TestServer.Answer("", ClosesConnection: true) : answer));
        NetworkConfig.Connect(proxy.Address, proxy.Address);
        Assert.Null(await User.LoginBonusNetwork.CheckLoginBonus(handleError: static _ => true));
        Assert.True(await User.StageNetwork.StageBattleStart(102, 0));
        var report = LoadUI.Cover(() => User.StageNetwork.BattleFinished(true, [100, 100, 100, 100, 100], new byte[5], new byte[5]));
        await game.Until(() => game.Text("dialogUI") is not null);
        // The direct connection is restored while the message is open, so the repeated report gets
        // through. The server has already counted the victory and must return its drops without
        // counting it again.
        NetworkConfig.Connect(server, server);
        await game.Tap("dialogUI/Box/Buttons/button1");
        Assert.NotEmpty((await report)!.DropsList);
        Assert.Equal(1, User.StageNetwork.StageDict[102].PassTimes);

        Assert.True(await User.Login());
        // The bonus was granted when its answer was lost, yet it is announced as new once more.
        // The second call returns false because this answer did arrive.
        Assert.True((await User.LoginBonusNetwork.CheckLoginBonus())!.newBonus);
        Assert.False((await User.LoginBonusNetwork.CheckLoginBonus())!.newBonus);
    });

    /// <summary>Data that is saved in the background must not cause an error message, because the player may be in a battle.</summary>
    [Fact]
    public void FailedBackgroundSaveShowsNoErrorAndIsRepeated() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Port 1 of the own machine is assumed to have no listener, so requests fail without a
        // server being stopped.
        var (server, closedPort) = (new Uri(User.NetworkConfig.ServerURL), new Uri("http://127.0.0.1:1/"));
        NetworkConfig.Connect(closedPort, closedPort);
        User.TeamNetwork.teamList[0].SetAiStrategy(0, (int)AiStrategy.LowestHp);
        User.TeamNetwork.AddModifiedTeam(0);
        await GameManager.GetInstance()!.SaveAiStrategy();
        TutorialTools.AddAndSaveFinishedFirstTime(TutorialFlag.Formation);
        User.NetworkManager.Finish();
        // A message would need a moment to appear, so some frames pass before its absence is
        // checked.
        await game.Frames(2);
        Assert.Null(game.Text("dialogUI"));

        NetworkConfig.Connect(server, server);
        // No change is registered again here. The strategy can only reach the server if the failed
        // save has kept the team marked as modified, and the login then reads it back.
        Assert.True(await User.TeamNetwork.SendModifyTeam());
        Assert.True(await User.Login());
        Assert.Equal((int)AiStrategy.LowestHp, User.TeamNetwork.teamList[0].GetAiStrategies(0));
    });

    [Fact]
    public void LostServerShowsMessageAndLeadsToTitle() => GameClient.Play(async game =>
    {
        const string confirm = "dialogUI/Box/Buttons/button1", text = "dialogUI/Box/contentText";
        await game.Start();
        var user = User;
        // Confirming this message leaves the same user in place. With the black background shown,
        // or after a login, the same error leads to a new user, as BeginAnew expects.
        user.HandleCommonError(404);
        Assert.Equal("查無功能", game.Text(text));
        await game.Tap(confirm);
        Assert.Equal(user, User);

        // The game also returns to the title if an error occurs before the login.
        Dialogs.ShowBlackBackground();
        await BeginAnew();
        await PresetBatches.LoadAtLogin();
        Assert.True(await User.Login());
        await BeginAnew();

        user = User;
        var closedPort = new Uri("http://127.0.0.1:1/");
        NetworkConfig.Connect(closedPort, closedPort);
        await LoadUI.Cover(() => user.AccountNetwork.GetServerTime());
        // While the message is open the old user still exists; it is replaced only after the tap.
        Assert.Equal((user, "無法連線"), (User, game.Text(text)));
        await game.Tap(confirm);
        await game.Until(() => !user.Exists() && UserNetwork.GetInstance() is not null);

        // The old user is remembered first, since User refers to another object after the restart.
        // Waiting for m_hasInit keeps the caller from going on while the new game is still
        // starting.
        async Task BeginAnew()
        {
            var oldUser = User;
            oldUser.HandleCommonError(404);
            await game.Tap(confirm);
            await game.Until(() => !oldUser.Exists() && GameManager.GetInstance() is { m_hasInit: true });
        }
    });

    /// <summary>
    /// Brings the client to the state after a login. The preset tables are loaded before Login, and
    /// the shop's offers come from the server and need the login.
    /// </summary>
    static async Task Enter(GameClient game)
    {
        await game.Start();
        await PresetBatches.LoadAtLogin();
        await PresetBatches.LoadAtMainScene();
        Assert.True(await User.Login());
        Assert.NotNull(await User.ShopNetwork.GetShopPresetFromServer());
    }

    internal static async Task AssertServerHasSameData()
    {
        // A battle can unlock stories. This request makes sure that the client has received them.
        Assert.True(await User.QuestNetwork.RefreshQuestList());
        // Taken after the quest request and before the login, which overwrites the client's data
        // with the server's.
        var expected = Describe();
        Assert.True(await User.Login());
        Assert.Equal(expected, Describe());
    }

    /// <summary>
    /// Turns the client's data into sorted lines of path and value, such as "Player.Name: 阿霧", so a
    /// failed comparison points to the field that differs. Sorting makes the order of dictionary
    /// entries irrelevant.
    /// </summary>
    internal static IEnumerable<string> Describe()
    {
        // FromObject copies the values, so a later login cannot alter a description that has
        // already been made.
        var state = JObject.FromObject(new
        {
            User.Player,
            Units = User.SabrelNetwork.SabrelDict, Accessories = User.AccessoryNetwork.AccessoryDict, Items = User.ItemNetwork.ItemDict,
            Teams = User.TeamNetwork.teamList, Stages = User.StageNetwork.StageDict, Logs = User.StageNetwork.StageTeamLogDict,
            User.IllustrationNetwork.Illustration, Plots = User.IllustrationNetwork.PlotDict, Quests = User.QuestNetwork.QuestDict,
            Trades = User.ShopNetwork.TradeRecordDict, Furniture = User.DormNetwork.furnitureList, Spa = User.SpaNetwork.SpaRoomList, User.PassNetwork.Pass,
        });
        // Leave out the time of the last login and the data of the last battle, which differ in any case.
        foreach (var name in (string[])["LastLoginTime", "NowStageID", "ExploreUnyongs", "IsStageCheerUpSkillUsed"]) state["Player"]![name]!.Parent!.Remove();
        // "PairBuff" is only calculated when an accessory is displayed.
        return state.Descendants().OfType<JValue>().Where(static value => !value.Path.EndsWith("PairBuff")).Select(value => $"{value.Path}: {value}").Order().ToList();
    }
}

/*
 * Checks that the player's changes survive each way of leaving, and that the question about
 * unsaved changes appears when it is needed and does not get in the way otherwise. The tests
 * change user data or the UI and then leave, through Leave or UnsavedChanges. Restart shuts the
 * game down and logs in again, so that later assertions see what was really saved. Other tests cut
 * the connection with NetworkConfig.Connect and restore it before the save that has to succeed.
 */
using Kelto.DormScene;
using Kelto.MainScene;

namespace Kelto.Tests;

public class UnsavedChangesTests
{
    /// <summary>Every way out of a screen. In the tests, the close button of the window is a call of the method that it calls.</summary>
    public enum Exit { CloseButton, Escape, Signal, OtherScene, LogOut, Error }

    /// <summary>
    /// Looked up on each use, because the test enters the room several times and restarts the game
    /// in between.
    /// </summary>
    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    [Theory]
    [InlineData(Exit.CloseButton)]
    [InlineData(Exit.Escape)]
    [InlineData(Exit.Signal)]
    [InlineData(Exit.OtherScene)]
    [InlineData(Exit.LogOut)]
    [InlineData(Exit.Error)]
    public void ChangesAreSavedOnEveryWayOut(Exit exit) => GameClient.Play(async game =>
    {
        // Teams, locks, and a self-introduction that is still being typed
        await MainScreen.Enter(game);
        // A unit that is in no team yet makes sure that the assignment below is a real change.
        var unitWithoutTeam = User.SabrelNetwork.SabrelDict.Keys.First(static id => !User.TeamNetwork.GetAllSBIDWithinAnyTeam().Contains(id));
        User.TeamNetwork.teamList[0][0] = unitWithoutTeam;
        ButtonFunctionTools.OpenArmoryUI();
        await game.Tap("Tools/Lock");
        var card = Scenes.Find<CharacterListUI>()!.slotDict.Values.First();
        // The new name gives the card a path that Tap can find. With the lock tool chosen before,
        // the tap locks the card instead of opening it.
        card.Object.Name = "Locked";
        await game.Tap("Content/Locked");
        Scenes.Find<PlayerInfoUIControl_V2>()!.ShowUI(null);
        Scenes.Find<PlayerInfoUI_V2>()!.m_introductionInputField.ActivateEditing();
        await game.Type("路過的人");
        await Leave(game, exit);
        await Restart(game);
        // The user data was loaded anew by the login, so these values can only come from what was
        // saved. The card is an object from before the restart and just supplies the ID.
        Assert.Equal((unitWithoutTeam, true, "路過的人"), (User.TeamNetwork.teamList[0][0], User.SabrelNetwork.SabrelDict[card.ID].Lock, User.Player.SelfIntroduction));

        // Names and residents of rooms
        await OpenRoom(game);
        Rooms.CurrentDorm.dormName = "貓房";
        Rooms.CurrentDorm.characterList.RemoveAt(0);
        // A copy, so that the expected residents do not depend on the room object that is left
        // behind.
        var residents = Rooms.CurrentDorm.characterList.ToList();
        await Leave(game, exit);
        await Restart(game);
        var room = User.DormNetwork.dormList[0];
        Assert.Equal("貓房", room.DormName);
        Assert.Equal(residents, room.CharacterList);

        // A layout: the player decides.
        await OpenRoom(game);
        Rooms.OpenUI(Rooms.setFurnitureUI, null);
        // Emptying the room is the unsaved change. An empty room at the end of the test therefore
        // means that the layout was saved.
        Placement.ClearRoom();
        // The game can also end without a signal.
        if (exit != Exit.Signal) await Leave(game, exit);
        // Confirming an error leaves the player in the middle of furnishing with the change
        // intact. The question appears only when the game is then closed.
        if (exit == Exit.Error)
        {
            await game.Frames(30);
            Assert.True(Rooms.setFurnitureUI is { IsFurnishing: true, ChangeFlag: true });
            UnsavedChanges.Quit();
        }
        if (exit != Exit.Signal)
        {
            await game.Until(() => game.Text("dialogUI/Box/titleText") == Tools.GetSystemText(SystemText.LayoutNotSaved));
            // The first button saves the layout, which the final assertions rely on.
            await game.Tap("dialogUI/Box/Buttons/button1");
        }
        // For Exit.Signal nothing has been left or answered before, so the shutdown in Restart
        // ends the game in the middle of furnishing.
        await Restart(game);
        await OpenRoom(game);
        // After such an end, the room still has its old furniture and the cleared layout is kept
        // separately as UnsavedLayout. Entering the furnishing screen offers to restore it, and
        // the first button accepts.
        if (exit == Exit.Signal)
        {
            Assert.NotEmpty(Placement.itemList);
            await game.Tap("BaseUI/View/SetFurniture");
            await game.Tap("dialogUI/Box/Buttons/button1");
            await game.Until(static () => !LoadUI.IsNeeded);
            // The game may end again before the player saves.
            Assert.NotNull(DormManager.LoadMySet(Rooms.UnsavedLayout));
            Rooms.setFurnitureUI.BackToBaseUI(save: true);
            await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        }
        // Whichever way was taken, saving must also remove the separate copy, or the game would
        // offer it again.
        Assert.Null(DormManager.LoadMySet(Rooms.UnsavedLayout));
        Assert.Empty(Placement.itemList);
    });

    [Fact]
    public void WonBattleIsKeptIfTheGameClosesDuringTheVictory() => GameClient.Play(async game =>
    {
        await BattleField.BeginTurn(game);
        var fight = BattleField.Manager.Fight;
        // Passing the handler of the rules makes them notice each defeat, so that RoundOver finds
        // the battle won.
        foreach (var enemy in fight.Characters.EnemyAliveList) enemy.SetHp(0, fight.Rules.OnAnyCharacterHpChanged);
        BattleField.Manager.RoundOver();
        await game.Until(static () => BattleField.Manager.IsOver);
        Assert.True(await UnsavedChanges.SaveOrAsk());
        // The button for leaving is not there yet, so the game is closed while the victory is
        // still being shown.
        Assert.Null(Scenes.FindObject("EndUI/Leave"));
        await Restart(game);
        Assert.True(User.StageNetwork.GetStageClear(102));
    });

    /// <summary>The player quits with the button in the dialog, or with the close button of the window.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void PlayerWhoQuitsAfterLostBattleReportIsAskedOnce(bool usesDialog) => GameClient.Play(async game =>
    {
        const string title = "dialogUI/Box/titleText";
        await BattleField.BeginTurn(game);
        // The real address is kept for reconnecting. Nothing is expected to listen on the other
        // one, so requests to it fail.
        var (server, closedPort) = (new Uri(User.NetworkConfig.ServerURL), new Uri("http://127.0.0.1:1/"));
        NetworkConfig.Connect(closedPort, closedPort);
        BattleField.Manager.GiveUp();
        await game.Until(() => game.Text(title) == "提醒");
        if (usesDialog)
        {
            // The dialog about the failed report already is the question, so its second button
            // quits at once without asking again.
            await game.Tap("dialogUI/Box/Buttons/button2");
            Assert.True(Loop.IsQuitting);
            return;
        }
        UnsavedChanges.Quit();
        await game.Until(() => game.Text(title) == "尚未儲存");
        // Tries to save while the connection is still down. The failure brings the same question
        // back instead of quitting.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text(title) is not null);
        Assert.Equal("尚未儲存", game.Text(title));
        NetworkConfig.Connect(server, server);
        // The same button now reaches the server, so the game quits, and NowStageID is 0 because
        // the report has arrived.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Loop.IsQuitting);
        Assert.Equal(0, User.Player.NowStageID);
    });

    /// <summary>The connection fails only when the player is already asked about the changes. The error message must not replace that question.</summary>
    [Fact]
    public void LateFailureLeavesTheQuestionOpen() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (server, content, failure) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url), new TaskCompletionSource());
        // Holds each request back until the test completes the failure, then closes the
        // connection. This lets the error arrive at a chosen moment.
        using var line = TestServer.Forward(server, async (_, _) =>
        {
            await failure.Task;
            return new TestServer.Answer("", ClosesConnection: true);
        });
        NetworkConfig.Connect(line.Address, content);
        // An unsaved team change, without which there would be nothing to ask about.
        User.TeamNetwork.teamList[0][0] = 0;
        UnsavedChanges.Quit();
        await game.Until(() => game.Text("dialogUI/Box/titleText") == "尚未儲存");
        // The question is already open when the held request fails. Finish and the following
        // frames give an error message the chance to appear, and the tap on the first button then
        // shows that the question is still there.
        failure.SetResult();
        User.NetworkManager.Finish();
        await game.Frames(10);
        NetworkConfig.Connect(server, content);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Loop.IsQuitting);
        // Quitting alone would not prove the save. The changes must also be gone after the
        // connection is back.
        Assert.False(User.TeamNetwork.HasChanges);
    });

    /// <summary>An empty name, and one with a character that names cannot have.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("a<b>")]
    public void RejectedNameDoesNotKeepTheGameOpen(string name) => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Scenes.Find<PlayerInfoUIControl_V2>()!.ShowUI(null);
        var field = Scenes.Find<PlayerInfoUI_V2>()!.m_playerNameInputField;
        field.ActivateEditing();
        field.SetInputFieldText(name);
        // Leaving the field submits the name, which is then rejected.
        InputField.Focused!.Leave();
        await game.Frames(3);
        // The forbidden character opens a dialog that has to be closed first, while the empty name
        // opens none.
        if (name != "") await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Frames(3);
        // A rejected name must not count as an unsaved change, or the game would wait here for an
        // answer.
        UnsavedChanges.Quit();
        await game.Until(static () => Loop.IsQuitting);
    });

    static async Task Leave(GameClient game, Exit exit)
    {
        switch (exit)
        {
            case Exit.CloseButton: UnsavedChanges.Quit(); break;
            case Exit.Signal: UnsavedChanges.QuitWithoutQuestion(); break;
            case Exit.OtherScene: ButtonFunctionTools.OpenShopUI(); break;
            case Exit.Escape:
                // The first press would only end the typing.
                InputField.Focused?.Leave();
                await game.Press(Key.Escape);
                break;
            case Exit.LogOut: ButtonFunctionTools.ConfirmRelogin(); break;
            // Hands the error code straight to the handler, so the connection itself keeps working
            // and saving remains possible.
            case Exit.Error: User.HandleCommonError((int)SBErrorCode.NotConnected); break;
        }
        // These three ways first ask for a confirmation. A question about an unsaved layout is
        // left to the caller.
        if (exit is Exit.Escape or Exit.LogOut or Exit.Error) await game.Tap("dialogUI/Box/Buttons/button1");
    }

    /// <summary>Starts the game again as soon as the way out has ended, and logs in.</summary>
    static async Task Restart(GameClient game)
    {
        // The way out may need a few frames before it shows the loading screen. Without them the
        // next wait could end before the change has begun.
        await game.Frames(3);
        await game.Until(static () => !LoadUI.IsNeeded);
        Loop.ShutDown();
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
    }

    static async Task OpenRoom(GameClient game)
    {
        ButtonFunctionTools.OpenDormScene();
        // The manager alone is not enough: while the loading screen is needed, the room cannot be
        // used yet.
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } && !LoadUI.IsNeeded);
    }
}

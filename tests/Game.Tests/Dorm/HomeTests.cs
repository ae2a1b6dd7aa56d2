/*
 * Checks the dormitory beyond its furniture: buying and naming rooms, assigning residents, saving,
 * returning from other scenes, and opening and closing screens. Enter opens the dormitory and
 * waits until nothing covers it. The tests then tap through the UI or call Rooms directly, and
 * some log in again to read what the server has stored. GoAndReturn makes a round trip through the
 * shop, which replaces the dormitory's manager, so state that survives it must have been kept
 * elsewhere.
 */
using Kelto.DormScene;

namespace Kelto.Tests;

public class HomeTests
{
    const string FirstAnswer = "dialogUI/Box/Buttons/button1", LastFreePlace = "People/Place734/Free/ButtonArea";

    [Fact]
    public void RoomIsBoughtRenamedAndGetsResidents() => GameClient.Play(async game =>
    {
        await Enter(game);
        // ToList takes a copy, because the room's own list changes when a resident moves out
        // later.
        var (crystals, residents) = (Tools.GetCurrencyCount(Currency.Crystal), Rooms.CurrentDorm.characterList.ToList());
        await game.Tap("BaseUI/View/Dorm");
        await game.Tap("DormButtons/Room2/Tally");
        await game.Tap("BuyDormUI/View/Box/Answers/Yes");
        // IDs start at 0, so the second room has dormID 1, which is also its index in DormList.
        await game.Until(static () => Rooms.CurrentDorm.dormID == 1);
        Assert.Equal(crystals - 100, Tools.GetCurrencyCount(Currency.Crystal));
        // The new room comes with its own set of shell parts, so each part is owned twice, once
        // for each of the two rooms.
        Assert.All(Rooms.CurrentDorm.Shell, static part => Assert.Equal(2, User.DormNetwork.ItemOwned[part]));

        await game.Tap("DormUI/View/Top/Help");
        // The title must match exactly later on, so these three key presses have to empty the name
        // field before the new name is typed.
        await game.Press(Key.Backspace);
        await game.Press(Key.Backspace);
        await game.Press(Key.Backspace);
        await game.Type("貓先住");
        await game.Tap("inputFieldUI/Box/Buttons/m_okButton");
        Assert.Equal("貓先住", game.Text("DormUI/View/Top/Title"));

        // A unit that lives in another room moves after a confirmation.
        await game.Tap(LastFreePlace);
        await game.Until(static () => Rooms.nowShowUI == Rooms.characterListUI);
        // residents[1] still lives in room 0, so tapping the card opens a dialog first. The move
        // must then remove the unit there as well as add it here.
        await TapCard(game, residents[1]);
        await game.Tap(FirstAnswer);
        await game.Until(static () => Rooms.nowShowUI == Rooms.dormUI);
        Assert.Equal([residents[1]], Rooms.CurrentDorm.characterList);
        Assert.DoesNotContain(residents[1], Rooms.DormCollection.DormList[0].characterList);

        // The automatic selection adds units without a room, and each character only once.
        await game.Tap("DormUI/View/AutoRoomIn");
        var tired = Rooms.CurrentDorm.characterList.ToList();
        Assert.Contains(residents[1], tired);
        // Different units can share a PresetID. Equal counts before and after Distinct prove that
        // no character was chosen twice.
        Assert.Equal(tired.Count, tired.Select(static id => User.SabrelNetwork.SabrelDict[id].PresetID).Distinct().Count());
        Assert.Empty(tired.Intersect(Rooms.DormCollection.DormList[0].characterList));
        await game.Tap("DormUI/View/Top/SetDefault");

        // Leave the dormitory through the crystal shop: the changes are saved, and the back button opens the list of rooms again.
        await game.Tap("Counter(Clone)/Plus");
        // Rooms becomes null once the dormitory is gone. Waiting for that first keeps the next
        // wait from passing before the scene change has begun.
        await game.Until(static () => Rooms is null);
        await game.Until(static () => !LoadUI.IsNeeded);
        GameManager.GetInstance()!.LoadPrevScene();
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } rooms && rooms.nowShowUI == rooms.dormUI);
        Assert.Equal(1, Rooms.CurrentDorm.dormID);
        // The new login makes the following checks read the server's data rather than the lists
        // that this session has changed.
        Assert.True(await User.Login());
        var savedRooms = User.DormNetwork.GetDormDataCollection();
        Assert.Equal((1, "貓先住"), (savedRooms.DefaultDormID, savedRooms.DormList[1].dormName));
        // Compares the order of the residents too, not just who lives there.
        Assert.Equal(tired, savedRooms.DormList[1].characterList);
        Assert.Equal(residents.Where(id => id != residents[1]), savedRooms.DormList[0].characterList);
    });

    [Fact]
    public void FailedRoomPurchaseShowsErrorAndUnblocksUi() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("BaseUI/View/Dorm");
        // Emptying the room first means that the purchase is attempted while the room has changed.
        await game.Tap("DormUI/View/RemoveAll");
        await game.StopServer();
        await game.Tap("DormButtons/Room2/Tally");
        await game.Tap("BuyDormUI/View/Box/Answers/Yes");
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
        Assert.Single(Rooms.DormCollection.DormList);
        // A loading screen left over from the failed request would keep blocking the UI.
        Assert.False(LoadUI.IsNeeded);
        await game.StartServer();
        // Takes the errors that the stopped server has caused, since they are expected in this
        // test.
        game.TakeErrors();
    });

    [Fact]
    public void PlayerReturnsFromShopToSameRoomAndScreen() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.True(await Rooms.BuyDorm());
        var resident = Rooms.CurrentDorm.characterList[0];
        // The unit is removed from room 0 before it is added to room 1, so it lives in one room at
        // a time. It then identifies room 1 after the return.
        Rooms.CurrentDorm.characterList.Remove(resident);
        Rooms.DormCollection.DormList[1].characterList.Add(resident);
        await Rooms.EnterRoom(1);
        await GoAndReturn(game);
        Assert.Equal((1, Rooms.baseUI), (Rooms.CurrentDorm.dormID, Rooms.nowShowUI));
        await game.Tap("BaseUI/View/SetFurniture");
        await game.Until(static () => Rooms.nowShowUI == Rooms.setFurnitureUI);
        // The first trip began at the base screen and this one begins at the furniture screen, so
        // the return must restore the screen as well as the room.
        await GoAndReturn(game);
        await game.Until(static () => Rooms.nowShowUI == Rooms.setFurnitureUI);
        Assert.Equal((1, resident), (Rooms.CurrentDorm.dormID, Assert.Single(Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()).CharacterFlowID));
    });

    /// <summary>The save request takes longer than loading the scene.</summary>
    [Fact]
    public void ReopenedDormitoryWaitsForUnfinishedSave() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Changed in memory and nowhere else yet, so the reopened dormitory can show this name
        // only if it uses the result of the save.
        Rooms.DormCollection.DormList[0].dormName = "Cats";
        // Kept for comparison: the old manager is initialised too, so IsInitDone alone could not
        // tell the two apart.
        var oldManager = Rooms;
        // The response to the save is held back while the dormitory is opened again and 60 frames
        // pass. A scene that did not wait for it would show the old name.
        await game.BeforeResponse("dorm/savedorminfomation", () =>
        {
            ButtonFunctionTools.OpenDormScene();
            return game.Frames(60);
        });
        await game.Until(() => Rooms is { IsInitDone: true } && Rooms != oldManager);
        Assert.Equal("Cats", Rooms.CurrentDorm.dormName);
    });

    [Fact]
    public void ResidentsChangedDuringSaveAreSavedNextTime() => GameClient.Play(async game =>
    {
        await Enter(game);
        var room = Rooms.CurrentDorm;
        room.dormName = "Cats";
        room.characterList.RemoveAt(0);
        // Not awaited, so that the list can be cleared while the first save is still under way.
        var saving = Rooms.SaveRooms();
        room.characterList.Clear();
        // The second save starts after the first has ended. It must still see the cleared list as
        // a change, so the first save may count as stored just what it sent, not what the list
        // holds when it ends.
        Assert.True(await saving && await Rooms.SaveRooms());
        Assert.True(await User.Login());
        Assert.Empty(User.DormNetwork.GetDormDataCollection().DormList[0].characterList);
    });

    [Fact]
    public void RepeatedCloseOnlyClosesOneScreen() => GameClient.Play(async game =>
    {
        await Enter(game);
        Rooms.OpenUI(Rooms.dormUI, null);
        Rooms.OpenPopOutUI(Rooms.buyDormUI, null);
        Rooms.OpenPopOutUI(Rooms.buyDormUI, null);
        Assert.True(Rooms.dormUI.IsVisible());
        // The window was opened twice and is closed twice. The second close finds it already
        // closed and must leave dormUI, the screen beneath it, open.
        for (var taps = 0; taps < 2; taps++) Rooms.ClosePopOutUI(Rooms.buyDormUI, null);
        Assert.Equal(Rooms.dormUI, Rooms.nowShowUI);
        Rooms.OpenPopOutUI(Rooms.buyDormUI, null);
        Rooms.ReturnToBaseUI();
        Assert.Equal((Rooms.baseUI, false, false), (Rooms.nowShowUI, Rooms.dormUI.IsVisible(), Rooms.buyDormUI.IsVisible()));

        // After the player has hidden the UI, dragging keeps it hidden, and a tap shows it again.
        await game.Tap("BaseUI/View/HideUI");
        await game.Until(static () => !Rooms.baseUI.baseUIView.activeInHierarchy);
        // Moving 60 pixels makes this a drag. The call below with distance 0 leaves the pointer
        // still, which is a tap.
        await Press(game, 60);
        Assert.False(Rooms.baseUI.baseUIView.activeInHierarchy);
        await Press(game, 0);
        // Waits until the view takes input again, not just until it is visible, because the
        // bubbles are clicked next.
        await game.Until(static () => Rooms.baseUI.baseUIView.IsBlocksRaycasts());

        // A double tap on a bubble counts once, and the bubble then appears above the next character.
        var bubbles = Rooms.baseUI.baseUIView.favorabilityEventBubbleList;
        await game.Until(() => bubbles.All(static bubble => bubble.Object.ActiveSelf));
        // Asked from the server before the clicks, so the final count shows what the server has
        // recorded.
        var waiting = (await User.DormNetwork.GetFavorabilityEvent())!.DormEventSBs.Count;
        // No frame passes between the two clicks, so the second arrives while the first is still
        // being handled. With five events waiting, four must remain.
        bubbles[0].sign.Click();
        bubbles[0].sign.Click();
        await game.Until(() => game.Text("systemRemindUI") is not null);
        await game.Until(() => bubbles.All(static bubble => bubble.Object.ActiveSelf));
        Assert.Equal(waiting - 1, (await User.DormNetwork.GetFavorabilityEvent())!.DormEventSBs.Count);
    });

    /// <summary>
    /// Goes to the shop and back. The wait for a null Rooms ensures that the old dormitory is gone,
    /// so the last wait cannot be met by the manager from before the trip.
    /// </summary>
    static async Task GoAndReturn(GameClient game)
    {
        ButtonFunctionTools.OpenShopUI();
        await game.Until(static () => Rooms is null);
        await game.Until(static () => !LoadUI.IsNeeded);
        GameManager.GetInstance()!.LoadPrevScene();
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } && !LoadUI.IsNeeded);
    }

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } && !LoadUI.IsNeeded && Scenes.FindObject("FullScreen") is null);
    }

    /// <summary>
    /// The unit needs a card in slotDict, so the character list must already be open.
    /// </summary>
    static async Task TapCard(GameClient game, long unit)
    {
        // Lets the list settle first, because the card's position is read just once.
        await game.Frames(20);
        InputFeed.MovePointer(Rooms.characterListUI!.characterListView.slotDict[unit].face.Rect.GetScreenCenter());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    /// <summary>
    /// Presses at the center of the screen and moves right by this many pixels. Zero gives a tap.
    /// </summary>
    static async Task Press(GameClient game, float distance)
    {
        var start = Screen.Size / 2;
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // The press must be seen at the start point before the pointer moves, or there would be no
        // distance to measure.
        await game.Frames(2);
        if (distance > 0) InputFeed.MovePointer(start + new Vector2(distance, 0));
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(3);
    }
}

/*
 * Plays through the unit list of the armory: saving locks, filling the last row, sorting and
 * filtering. Enter opens the list, Tap touches a single card, and Shown gives the visible units in
 * display order. Locks are first changed on the cards only and reach the player's data when lock
 * mode ends, so the tests compare both places.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class UnitListTests
{
    const string Cards = "Units/GridManager/Viewport/Content";

    static MainManager Menus => MainManager.GetInstance()!;

    /// <summary>
    /// Evaluated at each use, so the check after a new login reads the data that User holds by
    /// then.
    /// </summary>
    static SabrelNetwork Units => User.SabrelNetwork;

    static CharacterListUI List => Menus.characterListUIControl!.characterListView;

    /// <summary>Character IDs of the visible cards, in display order.</summary>
    static List<int> Shown => [.. List.slotDict.Values.Where(card => card.Object.ActiveSelf).Select(card => Units.SabrelDict[card.ID].PresetID)];

    [Fact]
    public void LocksAreSavedWhenLockModeEnds() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (first, second) = (List.slotDict.Values.First(), List.slotDict.Values.ElementAt(1));
        await game.Tap("Tools/Lock");
        await Tap(game, first);
        await Tap(game, second);
        // The second tap takes the lock back, so only the first unit may end up locked.
        await Tap(game, second);
        // Sorting in lock mode must keep the unsaved locks on the cards and must not send them
        // yet.
        await game.Tap("Tools/Sort");
        await game.Tap("Sorting/Box/Check");
        Assert.Equal((true, false), (first.IsLock, second.IsLock));
        Assert.False(Units.SabrelDict[first.ID].Lock);
        await game.Tap("Tools/Lock");
        await game.Until(() => Units.SabrelDict[first.ID].Lock);
        Assert.Equal((true, false), (first.IsLock, second.IsLock));

        await game.Tap("Tools/Lock");
        // The unit is already locked, so this tap would unlock it. Leaving through Info instead of
        // Lock must keep it locked on the card and in the data.
        await Tap(game, first);
        await game.Tap("Tools/Info");
        Assert.True(first.IsLock && first.info.ActiveSelf && Units.SabrelDict[first.ID].Lock);
    });

    /// <summary>The request toggles the lock. If the client repeated the same request, the unit would be unlocked.</summary>
    [Fact]
    public void LockIsKeptAfterLostAnswerAndSecondTry() => GameClient.Play(async game =>
    {
        await Enter(game);
        var card = List.slotDict.Values.First();
        await game.Tap("Tools/Lock");
        await Tap(game, card);
        var (server, content) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url));
        // The handler ignores its arguments and closes the connection, so the client cannot tell
        // from an answer whether the lock was changed.
        using (var line = TestServer.Forward(server, static (_, _) => Task.FromResult(new TestServer.Answer("", ClosesConnection: true))))
        {
            // The connection must be replaced before Back is tapped, because leaving the list
            // sends the locks.
            NetworkConfig.Connect(line.Address, content);
            await game.Tap("Lists/Top/Back");
            await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
            await game.Tap("dialogUI/Box/Buttons/button1");
            await game.Until(() => game.Text("dialogUI/Box/titleText") == "尚未儲存");
            // The working server is back before the second dialog is answered, so the next try can
            // succeed.
            NetworkConfig.Connect(server, content);
        }
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => MainManager.GetInstance() is null);
        // Logging in again loads the player anew, so the last check sees the lock that the server
        // has.
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        Assert.True(Units.SabrelDict[card.ID].Lock);
    });

    [Fact]
    public void LastRowIsFilledAtAnyWindowWidth() => GameClient.Play(async game =>
    {
        await Enter(game);
        foreach (var width in (int[])[1440, 2560, 1920])
        {
            Screen.Resize(width, 1080);
            await game.Frames(3);
            var cards = Scenes.FindObject(Cards)!;
            // Counts all active children, not just units. With six units in four columns, for
            // example, two more must be active to give 8 % 4 = 0.
            Assert.Equal(0, cards.Transform.Children.Count(static card => card.Object.ActiveSelf) % cards.Get<GridLayout>()!.CurrentColumns);
        }
    });

    [Fact]
    public void SortOrderAndFilterChangeOnlyWhenConfirmed() => GameClient.Play(async game =>
    {
        await Enter(game);
        Assert.Equal([6, 1, 2, 4, 3, 5], Shown);
        await game.Tap("Tools/Sort");
        await game.Tap("Sorting/Box/Choices/Choice(Clone)");
        await game.Tap("Directions/Up");
        // Close must discard the chosen direction, so the label keeps its downward arrow. The same
        // choice confirmed with Check then reverses the list exactly.
        await game.Tap("Sorting/Box/Close");
        Assert.Equal("稀有度▼", game.Text("Tools/Sort"));
        await game.Tap("Tools/Sort");
        await game.Tap("Directions/Up");
        await game.Tap("Sorting/Box/Check");
        Assert.Equal("稀有度▲", game.Text("Tools/Sort"));
        Assert.Equal([5, 3, 4, 2, 1, 6], Shown);

        await game.Tap("Tools/Filter");
        await game.Tap("Groups/Group(Clone)/Choices/Choice(Clone)");
        await game.Tap("Filtering/Box/Buttons/Check");
        // The filter keeps the ascending order, in which 2 comes before 6. Both settings must
        // outlast leaving and reopening the armory.
        Assert.Equal([2, 6], Shown);
        Menus.ReturnMainUI();
        ButtonFunctionTools.OpenArmoryUI();
        await game.Until(() => Scenes.FindObject(Cards) is not null);
        Assert.Equal([2, 6], Shown);
        await game.Tap("Tools/Filter");
        await game.Tap("Filtering/Box/Buttons/Default");
        // Default alone changes nothing in the list until Check confirms it.
        await game.Tap("Filtering/Box/Buttons/Check");
        Assert.Equal(6, Shown.Count);
    });

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Armory");
        await game.Until(() => Scenes.FindObject(Cards) is not null);
    }

    static Task Tap(GameClient game, CharacterSlot card)
    {
        // Gives the clone a unique name, so that the path finds exactly this card.
        card.Object.Name = $"card {card.ID}";
        return game.Tap($"{card.Object.Name}/Face");
    }
}

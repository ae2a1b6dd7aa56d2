using Kelto.SpaScene;

namespace Kelto.Tests;

public sealed class SpaTests
{
    const string Place = "FirstPage/Row/{0}/Card/Face", List = "Lists/Bar/";

    static UserNetwork User => UserNetwork.GetInstance()!;

    static int Resting => User.SpaNetwork.GetSpaSBIDList().Count;

    [Fact]
    public void ThePlayerChoosesWhoRestsAndOpensMorePlaces() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap(string.Format(Place, 1));
        await Pick(game, 0);
        await Pick(game, 2);
        await game.Tap("Lists/Top/Back");
        await game.Until(static () => Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        Assert.Equal(0, Resting);

        await game.Tap(string.Format(Place, 2));
        await Pick(game, 0);
        await Pick(game, 2);
        await Pick(game, 0);
        await game.Tap(List + "OK");
        await game.Until(static () => Resting == 1 && Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        Assert.Equal(2, User.SpaNetwork.GetSpaSBIDIndex(User.SpaNetwork.GetSpaSBIDList()[0]));

        // The first closed one opens, and is seen, from wherever that was asked for.
        await game.Tap("Places/Next");
        await game.Tap("SecondPage/Row/12/Card/Face");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => User.SpaNetwork.SpaRoomList[6] == 0 && Scenes.FindObject("Places/Next") is not null);
        await game.Frames(20);
        await game.Tap(string.Format(Place, 6));
        await game.Until(static () => SpaManager.GetInstance()!.nowShowUI == SpaManager.GetInstance()!.characterListUIControl);
    });

    [Fact]
    public void TicketsAreCountedAgainstWhatSheStillNeeds() => GameClient.Play(async game =>
    {
        await Enter(game);
        var unit = User.SabrelNetwork.SabrelDict.Values.First();
        (unit.Fatigue, unit.FatigueChangeTime) = (130, GameTimeController.Now);
        var box = SystemUI.GetInstance()!.useItemSpaUI;
        var used = 0;
        box.Open(unit.ID, amount => used = amount, null, false);
        Assert.Equal(("130", "30"), (box.fatiqueAmount.Value, box.fatiqueAmount_next.Value));
        await game.Tap("Count/Most");
        Assert.Equal((2, "0", "00:00:00"), (box.quantityControlUI.curQuantity, box.fatiqueAmount_next.Value, box.needTimeText_next.Value));
        box.useItemBtn.mainBtn.Click();
        Assert.Equal(2, used);

        unit.Fatigue = 0;
        await game.Frames(2);
        Assert.False(box.useItemBtn.mainBtn.Interactable);
    });

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Spa");
        await game.Until(static () => SpaManager.GetInstance() is { IsInitDone: true });
    }

    static async Task Pick(GameClient game, int card)
    {
        await game.Until(static () => SpaManager.GetInstance()!.nowShowUI == SpaManager.GetInstance()!.characterListUIControl);
        var face = SpaManager.GetInstance()!.characterListUIControl!.characterListView.slotDict.Values.ElementAt(card).face;
        InputFeed.MovePointer(((RectTransform)face.Transform).MiddleOnScreen());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }
}

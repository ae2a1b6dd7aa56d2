/*
 * Plays through the spa in a running game client: choosing units for slots, unlocking a slot,
 * using tickets against fatigue, massaging the guests and tapping a guest on the bench. The tests
 * enter through Enter, send taps and pointer input, and wait for conditions before they check
 * User, SpaManager or the scene. SelectUnit and Massage work with the state of SpaManager, so they
 * need an open spa with the character list or the massage markers in place.
 */
using Kelto.SpaScene;

namespace Kelto.Tests;

public sealed class SpaTests
{
    const string SlotCard = "FirstPage/Row/{0}/Card/Face", List = "Lists/Bar/";

    static int Resting => User.SpaNetwork.GetSpaSBIDList().Count;

    [Fact]
    public void PlayerSelectsRestingUnitsAndUnlocksSlots() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap(string.Format(SlotCard, 1));
        await SelectUnit(game, 0);
        await SelectUnit(game, 2);
        await game.Tap("Lists/Top/Back");
        await game.Until(static () => Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        // Leaving with the back button discards the selection of both units. The selection is
        // saved when the player confirms it with OK, as below.
        Assert.Equal(0, Resting);

        await game.Tap(string.Format(SlotCard, 2));
        // Nothing is selected yet, so this tap must leave the list open. Otherwise, the wait in
        // the next SelectUnit would not end.
        await game.Tap(List + "OK");
        await SelectUnit(game, 0);
        await SelectUnit(game, 2);
        // A second tap on the same card removes it from the selection. Cards 0 and 2 were chosen,
        // so one unit remains, and it must get the slot that was tapped, 2.
        await SelectUnit(game, 0);
        await game.Tap(List + "OK");
        await game.Until(static () => Resting == 1 && Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        Assert.Equal(2, User.SpaNetwork.GetSpaSBIDIndex(User.SpaNetwork.GetSpaSBIDList()[0]));

        // The tapped place is on the second page, but the first locked place is unlocked and displayed.
        await game.Tap("Places/Next");
        await game.Tap("SecondPage/Row/12/Card/Face");
        await game.Tap("dialogUI/Box/Buttons/button1");
        // The button to the next page is visible again when the first page is displayed, so this
        // waits for both the unlocked slot and the change of page.
        await game.Until(static () => User.SpaNetwork.SpaRoomList[6] == 0 && Scenes.FindObject("Places/Next") is not null);
        await game.Frames(20);
        await game.Tap(string.Format(SlotCard, 6));
        await game.Until(static () => SpaManager.GetInstance()!.nowShowUI == SpaManager.GetInstance()!.characterListUIControl);
    });

    [Fact]
    public void TicketDialogLimitsTicketsToRemainingFatigue() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The change time is set to now, so that no recovery since an earlier time reduces the
        // 130.
        var unit = User.SabrelNetwork.SabrelDict.Values.First();
        (unit.Fatigue, unit.FatigueChangeTime) = (130, GameTimeController.Now);
        var box = Dialogs.useItemSpaUI;
        var usedTickets = 0;
        box.Open(unit.ID, amount => usedTickets = amount, null, false);
        Assert.Equal(("130", "30"), (box.fatiqueAmount.Value, box.fatiqueAmount_next.Value));
        await game.Tap("Count/Most");
        // One ticket removes 100 fatigue, as 130 becomes 30. The second one covers the remaining
        // 30, the value stops at 0, and a third ticket would have no effect, so the maximum is 2.
        Assert.Equal((2, "0", "00:00:00"), (box.quantityControlUI.curQuantity, box.fatiqueAmount_next.Value, box.needTimeText_next.Value));
        box.useItemBtn.mainBtn.Click();
        Assert.Equal(2, usedTickets);

        unit.Fatigue = 0;
        await game.Frames(2);
        Assert.False(box.useItemBtn.mainBtn.Interactable);

        // The dialog must close with the scene, because its buttons use the spa.
        ButtonFunctionTools.BackToMain();
        await game.Until(() => !box.Object.ActiveSelf);
    });

    [Fact]
    public void MassagesContinueUntilAllUnitsAreDone() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap(string.Format(SlotCard, 1));
        await SelectUnit(game, 0);
        await SelectUnit(game, 2);
        await game.Tap(List + "OK");
        await game.Until(static () => Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        var manager = SpaManager.GetInstance()!;
        // Two units were selected, so the valid guests are 0 and 1, and 2 is rejected without
        // starting anything.
        Assert.False(manager.StartSpa(null, firstGuest: 2));
        Assert.True(manager.StartSpa(null, firstGuest: 0));
        // A second request during the transition is ignored.
        manager.ResetToStandBy(null);
        var areas = new List<AcheArea>();
        for (var guest = 0; guest < 2; guest++)
        {
            await game.Until(() => manager.curState == SpaState.Massage && manager.curCharIndex == guest);
            areas.Add(manager.curArea);
            var sorePoint = manager.massageUI.apList.First(static point => point.acheType == AcheType.Sore);
            await Massage(game, sorePoint, frames: 4);
            await game.Frames(2);
            // Four frames are too short for this marker. After the pointer is released, its
            // progress falls back to 0, so a massage cannot be completed in several short parts.
            Assert.Equal((false, 0), (sorePoint.isFinished, sorePoint.Progress));
            // The copy keeps the loop valid if apList changes while a massage is awaited.
            foreach (var point in manager.massageUI.apList.ToList()) await Massage(game, point, frames: 400);
            Assert.True(manager.massageUI.apList.All(static point => point.isFinished));
        }
        Assert.NotEqual(areas[0], areas[1]);
        await game.Until(static () => Scenes.Find<SpaUI>() is { activeInHierarchy: true });
        await game.Until(() => manager.curState == SpaState.Standby);
        Assert.Equal((null, true), (manager.SpaModel, manager.bench.Object.ActiveSelf));
    });

    /// <summary>Moves the pointer up and down on a marker until the massage is complete or for a number of frames.</summary>
    static async Task Massage(GameClient game, AchePoint point, int frames)
    {
        var middle = ((RectTransform)point.Transform).GetScreenCenter();
        InputFeed.MovePointer(middle);
        await game.Frames(1);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // A Pain marker is held for three frames without movement and then released. On the
        // others, the pointer jumps between 20 above and 20 below the middle until the marker is
        // finished or the frames run out.
        for (var i = 0; i < frames && !point.isFinished && (i < 3 || point.acheType != AcheType.Pain); i++)
        {
            if (point.acheType != AcheType.Pain) InputFeed.MovePointer(middle + new Vector2(0, i % 2 == 0 ? 20 : -20));
            await game.Frames(1);
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    [Fact]
    public void RestingUnitReplacesHostAndWavesWhenTapped() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Until(static () => Scenes.Find<SpaGuest>() is not null);
        var host = Scenes.Find<SpaGuest>()!;
        // The host sits in the scene as a SpaGuest but does not count as a guest of the bench.
        Assert.Empty(SpaManager.GetInstance()!.bench.Guests);
        var (unit, other) = (User.SabrelNetwork.SabrelDict.Values.First(), User.SabrelNetwork.SabrelDict.Values.Last());
        // The first unit is still loading when the second one replaces it.
        SpaManager.GetInstance()!.bench.Seat([other], host: unit);
        SpaManager.GetInstance()!.bench.Seat([unit], host: unit);
        await game.Until(() => Scenes.FindAll<SpaGuest>() is [var guest] && guest != host);
        var restingUnit = Scenes.Find<SpaGuest>()!;
        await game.Until(() => IsWaving(restingUnit));
        // The unit also waves when it arrives. That must be over first, or the last wait would
        // succeed without the tap.
        await game.Until(() => !IsWaving(restingUnit));
        // A second animator would mean that the host or the replaced unit was left in the scene.
        Assert.Single(Scenes.FindAll<Animator>());
        var neck = Camera.Main!.WorldToScreen(restingUnit.Object.Child("Root/Hips/Waist/Chest/Neck")!.Transform.Position);
        InputFeed.MovePointer(new Vector2(neck.X, neck.Y));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => IsWaving(restingUnit));

        // Any animation state whose name does not begin with "Chair" counts as waving.
        static bool IsWaving(SpaGuest restingUnit) => !restingUnit.Object.GetBelow<Animator>()!.State().Name.StartsWith("Chair");
    });

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Spa");
        await game.Until(static () => SpaManager.GetInstance() is { IsInitDone: true });
    }

    /// <summary>
    /// The card is a position in slotDict, not the ID of a unit. Tapping a selected card again
    /// deselects it.
    /// </summary>
    static async Task SelectUnit(GameClient game, int card)
    {
        await game.Until(static () => SpaManager.GetInstance()!.nowShowUI == SpaManager.GetInstance()!.characterListUIControl);
        var face = SpaManager.GetInstance()!.characterListUIControl!.characterListView.slotDict.Values.ElementAt(card).face;
        InputFeed.MovePointer(((RectTransform)face.Transform).GetScreenCenter());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }
}

/*
 * Plays the part of the player in the dormitory: lifting residents, touching them, giving presents
 * and reading what they say. Enter lines up five who stand still and returns the first, on whom
 * the tests act. The pointer and its button keep their state between calls, so a gesture is Press,
 * then Carry or MoveTo, then Release, and a button left down stays down until a test lets it go.
 * Carry needs somebody who is already lifted. AssertStands holds the common demand on whoever was
 * put down on the floor.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items;

namespace Kelto.Tests;

public class TogetherTests
{
    /// <summary>
    /// The first two are furniture IDs for Furnish. The other two are presents, the keys under
    /// which GiftOwned counts them.
    /// </summary>
    const int Table = 22, Bench = 23, Tea = 3001, Tale = 3004;

    static InteractSystem Room => Core.GetSystem<InteractSystem>()!;

    static IReadOnlyList<DormCharacter> People => Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    [Fact]
    public void WhoeverIsLiftedLandsOnAFreePlace() => GameClient.Play(async game =>
    {
        var her = await Enter(game, (Table, 7, 3), (Bench, 3, 6));

        // Too short for being lifted, and off her by then: nothing happens.
        await Press(game, her, frames: 3);
        // The button stays down while the pointer leaves her, so the ten frames that follow must
        // not count towards lifting her.
        InputFeed.MovePointer(OnScreen(new Vector3(3.5f, 0, -2)));
        await game.Frames(10);
        Assert.False(Room.IsGrabbingCharacter);
        await Release(game, her);

        // Onto a seat, whoever stands before it, and from there over a table, where there is none: the umbrella takes her back.
        var seat = Scenes.FindAll<InteractableFurniture>()[0].InteractPointList[0];
        // Zip stops at the shorter list: as many others as there are steps before the seat, four
        // at most, block the floor there.
        foreach (var (step, one) in seat.triggerPoints.Zip(People.Skip(1))) one.SetTransform(step.Transform.Position, -Vector3.UnitZ);
        await Press(game, her, frames: 12);
        // Lifted means both: the room names her as the one in hand, and she has left the floor.
        Assert.Equal((her, true), (Room.BeGrabbingCharacter, her.Transform.Position.Y > 0.5f));
        await Carry(game, seat.Transform.Position);
        await Release(game, her);
        // Being put onto a seat means using it, even though its steps are taken.
        Assert.Equal(DormAIStateID.Interact, her.CurrentAIStateID);
        await Press(game, her, frames: 12);
        await Carry(game, Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.modelID == Table).Transform.Position);
        await Release(game, her);
        // She was lifted from the seat and cannot stand on a table, so she must be using a seat
        // again, not standing somewhere on the floor.
        Assert.Equal(DormAIStateID.Interact, her.CurrentAIStateID);

        // Out of the window and below the floor, with the window resized on the way; and onto somebody else.
        foreach (var far in (Vector2[])[new(0, 1), new(1, 1), new(0.5f, 0)])
        {
            await Press(game, her, frames: 12);
            // The width changes on each round, between press and release. The target is worked out
            // afterwards from the new size.
            Screen.Resize(Screen.Width == 1920 ? 1440 : 1920, 1080);
            await MoveTo(game, Screen.Size * far);
            await Release(game, her);
            AssertStands(her);
        }
        // The view glides nearer in a wider window, and would carry her away from under the finger.
        Screen.Resize(1920, 1080);
        await game.Frames(30);
        await Press(game, her, frames: 12);
        // The place is taken by somebody else, so she has to come down beside it; AssertStands
        // demands more than 0.5 between them.
        await Carry(game, People[1].Transform.Position);
        await Release(game, her);
        AssertStands(her);

        // Another screen opens while she is in the air, and furnishing begins.
        await Press(game, her, frames: 12);
        Rooms.baseUI.OpenSetFurnitureUI();
        await game.Frames(30);
        Assert.False(Room.IsGrabbingCharacter);
        // The button was still down when the other screen opened. It is let go here without
        // Release, which would wait for her to land.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        Rooms.ReturnToBaseUI();
        DormManager.StepBack(isFurnishing: false);
        await game.Frames(30);
        // The "or" belongs to the pattern and not to the whole condition: she must be running and
        // on the floor, and be in one of the two states.
        Assert.True(her.IsRunning && her.Transform.Position.Y == 0 && her.CurrentAIStateID is DormAIStateID.Idle or DormAIStateID.Interact);
    });

    [Fact]
    public void WhoeverIsLiftedOnTheWayToASeatIsNotPutOntoItFromAfar() => GameClient.Play(async game =>
    {
        var her = await Enter(game, (Table, 7, 3), (Bench, 11, 7));
        Assert.True(her.ChangeAIState(DormAIStateID.Interact));
        await Press(game, her, frames: 12);
        // This is read while she is held, before she is carried off, as the place to which she has
        // to return.
        var place = her.SavedPosition;
        await Carry(game, Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.modelID == Table).Transform.Position);
        await Release(game, her);
        // She had chosen the bench but not reached it. Returning her to her seat, as for one who
        // sat, would move her across the room.
        Assert.Equal(DormAIStateID.Idle, her.CurrentAIStateID);
        Assert.InRange(Vector3.Distance(place, her.Transform.Position), 0, 0.1f);
    });

    [Fact]
    public void SheAnswersTheTouchOfAFriendAndCanBeLeftAtAnyMoment() => GameClient.Play(async game =>
    {
        var her = await Enter(game);
        User.SabrelNetwork.SabrelDict[her.CharacterFlowID].FavorabilityLevel = 2;
        var (screen, view) = (Rooms.interactUI.interactUIView, Core.GetSystem<DormCamera>()!);

        // A double tap turns to her once, and she can be left before the camera is there.
        await Press(game, her, frames: 1);
        // No frame passes before the next press, so the two taps come as close together as they
        // can.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Press(game, her, frames: 1);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => her.CurrentAIStateID == DormAIStateID.Present);
        await game.Frames(10);
        // Ten frames after she has turned, the view is still on its way, and going back must undo
        // a half finished change.
        Rooms.ReturnToBaseUI();
        await game.Frames(45);
        AssertIsHome(her);

        her.OnClick();
        await game.Until(() => screen.IsInteractable());
        // She greets, and a touch may interrupt that.
        await game.Until(() => her.IsPlayingAnimation("Hello01"));
        // The middle of the head area is kept for all touches in this test.
        var hair = screen.HeadAreaRect.GetScreenCenter();
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(3);
        Assert.True(her.IsPlayingAnimation("TouchStart01") && screen.touchHand.ActiveSelf);
        // The strokes go 120 pixels to either side in turn. The loop ends once she has had enough,
        // and after 30 strokes at the latest, so that a touch without effect fails below.
        for (var stroke = 0; stroke < 30 && !her.IsPlayingAnimation("TouchEnd01"); stroke++)
        {
            InputFeed.MovePointer(hair + new Vector2(stroke % 2 == 0 ? 120 : -120, 0));
            await game.Frames(2);
        }
        Assert.True(her.IsPlayingAnimation("TouchEnd01") && screen.faceSymbol.Object.ActiveSelf);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => Scenes.FindAll<TalkBubble>().Exists(static bubble => bubble.IsTaken));
        // The next touch needs her at rest, or the end of this one could be mistaken for its
        // answer.
        await game.Until(() => her.IsPlayingAnimation("Idle"));

        // Whoever hardly knows the player draws back at once.
        User.SabrelNetwork.SabrelDict[her.CharacterFlowID].FavorabilityLevel = 0;
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // Five small steps lead only 40 pixels away. At level 0 that must be enough to make her
        // draw back.
        for (var step = 1; step < 6; step++)
        {
            await game.Frames(2);
            InputFeed.MovePointer(hair + new Vector2(step * 8, 0));
        }
        await game.Frames(2);
        Assert.True(her.IsPlayingAnimation("TouchEnd03"));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Tap("InteractUI/View/Top/Back");
        await game.Frames(45);
        AssertIsHome(her);

        // A hand that is on her goes with whoever leaves.
        her.OnClick();
        await game.Until(() => screen.IsInteractable());
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Until(() => screen.touchHand.ActiveSelf);
        Rooms.ReturnToBaseUI();
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(45);
        AssertIsHome(her);
        Assert.False(screen.touchHand.ActiveSelf);

        // Her room is left meanwhile, and then the place.
        her.OnClick();
        await game.Frames(5);
        // The residents are welcomed while she is still turning to the player, so this has to end
        // the meeting too.
        await Rooms.WelcomeResidents();
        await game.Frames(45);
        AssertIsHome(her);

        // Whoever comes back from the shop is with her again, and goes while the camera is still on its way.
        var unit = her.CharacterFlowID;
        her.OnClick();
        await game.Until(() => screen.IsInteractable());
        await game.Tap("ButtonGroup/ButtonShop");
        // Rooms is null once the dormitory is gone. Without this wait, the one below could be met
        // by the old scene.
        await game.Until(static () => Rooms is null);
        await game.Until(static () => !LoadUI.IsWanted);
        GameManager.GetInstance()!.LoadPrevScene();
        await game.Until(() => Rooms is { IsInitDone: true } rooms && rooms.interactUI.CurrentCharacter?.CharacterFlowID == unit);
        await game.Frames(20);
        ButtonFunctionTools.BackToMain();
        await game.Until(static () => Rooms is null);
        // One more second runs after the scene is gone, for whatever may still be under way from
        // it.
        await game.Frames(60);

        void AssertIsHome(DormCharacter her)
        {
            // Besides the screen, the view and both ways of reaching a resident must be usable
            // again. If one stayed locked, the room would look right but not respond.
            Assert.NotEqual(DormAIStateID.Present, her.CurrentAIStateID);
            Assert.True(Rooms.nowShowUI == Rooms.baseUI && view.PlayerCtrlOn && Room.EnableCharacterGrabbing && Room.EnableCharacterInteract);
        }
    });

    [Fact]
    public void WhoeverGetsUpForThePlayerGoesBackToHerSeat() => GameClient.Play(async game =>
    {
        // With three benches there are several free seats to choose from, so returning to the same
        // one is hardly chance.
        var her = await Enter(game, (Bench, 0, 6), (Bench, 5, 6), (Bench, 10, 6));
        Assert.True(her.ChangeAIState(DormAIStateID.Interact));
        var seat = Room.FindSeatOf(her);
        her.OnClick();
        await game.Frames(10);
        // The seat is given up while she is with the player, which makes the comparison after her
        // return meaningful.
        Assert.Null(Room.FindSeatOf(her).Furniture);
        Rooms.ReturnToBaseUI();
        // No frame lies between going back and this check: the same place on the same piece must
        // be hers at once.
        Assert.Equal(seat, Room.FindSeatOf(her));

        // Who only stood there stays.
        var other = People[1];
        other.OnClick();
        await game.Frames(10);
        Rooms.ReturnToBaseUI();
        Assert.Equal(DormAIStateID.Idle, other.CurrentAIStateID);

        // Others who stand where she would get up do not keep her from the player.
        await game.Until(() => her.CurrentAIState is AIInteractState { IsOn: true });
        // The others are put on the steps where she would get up.
        foreach (var (step, one) in seat.Furniture!.InteractPointList[seat.Point].triggerPoints.Zip(People.Skip(1))) one.SetTransform(step.Transform.Position, -Vector3.UnitZ);
        her.OnClick();
        // The state changes within the click itself. Only finding a free place to stand may take
        // longer.
        Assert.Equal(DormAIStateID.Present, her.CurrentAIStateID);
        await game.Until(() => !her.IsSettling);
        AssertStands(her);
    });

    [Fact]
    public void NothingThatOthersTakeInHandHangsInTheAirBesideHer() => GameClient.Play(async game =>
    {
        var her = await Enter(game);
        her.OnClick();
        await game.Until(static () => Rooms.interactUI.interactUIView.IsInteractable());
        var (other, fades) = (People[1], Rooms.TransparentController.transparentShader);
        // This movement puts something into the hand of one who has already faded, so it comes
        // after the screen is open.
        other.PlayAnimation("SitTea");
        await game.Until(() => other.IsPlayingAnimation("SitTea"));
        await game.Frames(2);
        // All renderers below her are looked at, and thereby also what was added with the pose,
        // not just her body.
        Assert.All(other.Object.GetAllBelow<ModelRenderer>(), shape => Assert.All(shape.SharedMaterials, worn => Assert.Equal(fades, worn.Shader)));
        Rooms.ReturnToBaseUI();
        // The shaders must be back as soon as the screen is left, on the things in her hand as
        // well.
        Assert.All(other.Object.GetAllBelow<ModelRenderer>(), shape => Assert.All(shape.SharedMaterials, worn => Assert.NotEqual(fades, worn.Shader)));
    });

    [Fact]
    public void NoTipHangsBeforeHerFace() => GameClient.Play(async game =>
    {
        var her = await Enter(game);
        // The tip is open before she is clicked. It has to give way and come back, rather than be
        // closed for good.
        TutorialControlManager.Instance!.ShowManager.OpenTutorialImageShow(TutorialPresetType.Spa6_Tip);
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
        her.OnClick();
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is null);
        Rooms.ReturnToBaseUI();
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
    });

    [Fact]
    public void APresentIsGivenOnceOrNotAtAll() => GameClient.Play(async game =>
    {
        var her = await Enter(game);
        var screen = Rooms.interactUI.interactUIView;
        her.OnClick();
        await game.Until(() => screen.IsInteractable());
        await game.Tap("ButtonGroup/ButtonPresent");
        // Both stocks are noted beforehand, as the later checks compare against them.
        var (tea, tales) = (Rooms.GiftOwned[Tea], Rooms.GiftOwned[Tale]);

        // Dropped beside her it is not given. Dropped on her, the player says how many, and taps twice.
        await Drop(game, "雲霧茶", Screen.Size * new Vector2(0.8f, 0.8f));
        Assert.False(Rooms.sendGiftUI.IsVisible());
        // The same gesture now ends in the middle of the area that accepts presents, and the
        // question for the amount opens.
        await Drop(game, "雲霧茶", screen.presentGroup.presentArea.Rect.GetScreenCenter());
        await game.Tap("SendGiftUI/View/Box/Amount/Plus");
        await game.Tap("SendGiftUI/View/Box/Answers/Yes");
        // A second click follows the answer immediately. If it counted, more than the two chosen
        // pieces would be gone.
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => her.IsPlayingAnimation("SGift01"));
        // Plus raises the amount from 1 to 2, so exactly two are missing after the double tap.
        Assert.Equal(tea - 2, Rooms.GiftOwned[Tea]);

        // She likes it, and waits until the player has seen that she has something, too.
        await game.Until(() => screen.hintUI.ActiveSelf);
        Assert.Contains("好像有東西想給你", screen.hintText.Value);
        // A second without input must not close the hint; only the click below does.
        await game.Frames(60);
        Assert.True(screen.hintUI.ActiveSelf);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Tap("ReturnPresentUI/View/Box/ButtonConfirm");
        await game.Until(() => screen.presentGroup.Object.ActiveSelf && screen.IsInteractable());

        // Without the server nothing is given, and nothing is stuck.
        await game.StopServer();
        // The call is made directly and awaited, so it has to come to an end even when no answer
        // can arrive.
        await Room.ProcessSendPresentAction(Tale, 1);
        Assert.True(screen.presentGroup.Object.ActiveSelf && screen.IsInteractable());
        Assert.Equal(tales, Rooms.GiftOwned[Tale]);
        await game.StartServer();
        // The failed request is intended here, so its errors are fetched and do not count against
        // the test.
        game.TakeErrors();
    });

    [Fact]
    public void NothingIsSaidOverAFaceOrTwiceInARow() => GameClient.Play(async game =>
    {
        await Enter(game);
        var talks = Core.GetSystem<DormTalkSystem>()!;
        // The bubbles are searched for at each call, so the result may differ between two lines of
        // a test.
        List<TalkBubble> Said() => Scenes.FindAll<TalkBubble>().FindAll(static bubble => bubble.IsTaken);

        // Five are asked to speak, but only two bubbles may be open at a time.
        foreach (var one in People) talks.RandomTalk(one, TalkLineRelationShip.General, TalkLineState.Stand, 2);
        Assert.Equal(2, Said().Count);
        await game.Frames(20);
        foreach (var (i, bubble) in Said().Index())
        {
            var area = bubble.paper.Rect.GetScreenArea();
            // The corners may come in either order, so they are sorted by coordinate before a
            // rectangle is made of them.
            var (least, most) = (Vector2.Min(area.Min, area.Max), Vector2.Max(area.Min, area.Max));
            // The point tested lies 0.2 above the head position, in the direction in which her
            // head points, so it also fits a bowed head.
            Assert.All(People, one => Assert.False(new Rect(least, most - least).Contains(OnScreen(one.CharacterHead.Position + one.CharacterHead.Up * 0.2f))));
            // The first bubble has nothing to be compared with. The second must be more than 60
            // pixels from it, from middle to middle.
            Assert.True(i == 0 || Vector2.Distance(bubble.paper.Rect.GetScreenCenter(), Said()[0].paper.Rect.GetScreenCenter()) > 60);
        }
        await game.Until(() => Said().Count == 0);
        // This comes directly after the last bubble has closed, and a pause is expected before
        // anybody speaks again.
        foreach (var one in People) talks.RandomTalk(one, TalkLineRelationShip.General, TalkLineState.Stand, 2);
        Assert.Empty(Said());

        // What is hidden, or has nothing to say, is over for whoever waits for it.
        await talks.InteractTalk(77, TalkLineState.Touch, TalkLineRelationShip.Good, 2);
        var heard = new HashSet<string>();
        for (var touch = 0; touch < 3; touch++)
        {
            // The task is not awaited yet, because it lasts as long as the bubble. It ends only
            // after EndInteractTalk below.
            var touched = talks.InteractTalk(1, TalkLineState.Touch, TalkLineRelationShip.Good, 2);
            await game.Until(() => Said().Count == 1);
            heard.Add(Said()[0].words.Value);
            talks.EndInteractTalk();
            await touched;
        }
        // Three touches must give three different lines, so none is repeated within them.
        Assert.Equal(3, heard.Count);
        // Two lines go on a page: three lines make one page of two and one of one.
        Assert.Equal(["一\n二", "三"], TalkBubble.SplitTalkContent("一\n二\n三"));
        // One long line of 19 characters is broken after its comma, behind the 9th, and stays on a
        // single page.
        Assert.Equal(["這壺茶要泡好一點，\n因為我們今天沒有錢。"], TalkBubble.SplitTalkContent("這壺茶要泡好一點，因為我們今天沒有錢。"));
    });

    /// <summary>Where all stand still, and somebody stands apart.</summary>
    static async Task<DormCharacter> Enter(GameClient game, params (int Kind, int Column, int Row)[] pieces)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await LivingTogetherTests.Furnish(pieces);
        // Five units with different presets are taken, so no two residents are of the same kind.
        Rooms.CurrentDorm.characterList = [.. User.SabrelNetwork.SabrelDict.Values.DistinctBy(static unit => unit.PresetID).Take(5).Select(static unit => unit.ID)];
        await Rooms.WelcomeResidents();
        foreach (var (i, one) in People.Index())
        {
            one.SetForeverIdle(true);
            // They stand 1.2 apart from x = -2 to x = 2.8, far enough for AssertStands and for a
            // press to meet only the one intended.
            one.SetTransform(new Vector3(i * 1.2f - 2, 0, -1.75f), -Vector3.UnitZ);
        }
        await game.Frames(2);
        return People[0];
    }

    static Vector2 OnScreen(Vector3 place)
    {
        // The third value is dropped, as the pointer needs only the place on the screen.
        var seen = Camera.Main!.WorldToScreen(place);
        return new Vector2(seen.X, seen.Y);
    }

    static async Task Press(GameClient game, DormCharacter her, int frames)
    {
        // She is taken at the hip, and the button stays down on return, so the caller has to let
        // it go.
        InputFeed.MovePointer(OnScreen(her.CharacterHip.Position));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(frames);
    }

    /// <summary>Moves the finger until her feet are over a place.</summary>
    static Task Carry(GameClient game, Vector3 place)
        => MoveTo(game, Input.Pointer + OnScreen(place) - OnScreen(Room.BeGrabbingCharacter!.GetStartPosition()));

    /// <summary>
    /// The pointer jumps, and 20 frames let her follow. Carry shifts it by the way from her feet to
    /// the target, because the finger holds her higher up.
    /// </summary>
    static async Task MoveTo(GameClient game, Vector2 pixel)
    {
        InputFeed.MovePointer(pixel);
        await game.Frames(20);
    }

    static async Task Release(GameClient game, DormCharacter her)
    {
        InputFeed.Set(Key.MouseLeft, isDown: false);
        // The release has to be noticed first. Without these two frames the wait could end while
        // she is still held.
        await game.Frames(2);
        await game.Until(() => her.CurrentAIStateID != DormAIStateID.Falling && !her.IsSettling);
    }

    static async Task Drop(GameClient game, string gift, Vector2 pixel)
    {
        // A present is found by the name of its object in the scene, so it must be on show by now.
        var from = Scenes.FindObject(gift)!.Rect.GetScreenCenter();
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(1);
        // The way is covered in three parts with a frame for each, so it is seen as a drag and not
        // as a click somewhere else.
        foreach (var share in (float[])[0.3f, 0.6f, 1])
        {
            InputFeed.MovePointer(Vector2.Lerp(from, pixel, share));
            await game.Frames(1);
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    static void AssertStands(DormCharacter her)
    {
        var place = her.Transform.Position;
        // The height is compared exactly: she has to be set on the floor, not merely near it.
        Assert.True(her.IsRunning && place.Y == 0 && Core.GetSystem<PathFindingSystem>()!.IsFree(place), $"She is at {place}, {her.CurrentAIStateID}.");
        // Free ground only concerns furniture and walls here, so the distance to the others is
        // checked separately.
        Assert.All(Room.GetOthers(her), other => Assert.True(Vector3.Distance(other.Transform.Position, place) > 0.5f));
    }
}

/*
 * Plays the dormitory through simulated pointer input and checks lifting and dropping characters,
 * the close view, gifts and talk bubbles. Each test runs inside GameClient.Play and starts with
 * Enter, which opens the room, places furniture and lines up five characters. Press leaves the
 * mouse button down, MovePointerTo or MoveTo drags, and Release lets go and waits until the
 * character has settled, so these calls belong together in that order. Tests advance the game by a
 * number of frames or wait for a condition with Until. The room, the player's data and the pointer
 * are shared state that later steps of a test build on.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items;

namespace Kelto.Tests;

public class CloseViewTests
{
    /// <summary>
    /// Table and Bench are furniture models, used as Kind in Enter and compared with modelID. The
    /// others are item IDs of gifts, the keys of GiftOwned.
    /// </summary>
    const int Table = 22, Bench = 23, Tea = 3001, StoryBook = 3004, TrainingBook = 8007;

    static InteractSystem Room => Core.GetSystem<InteractSystem>()!;

    /// <summary>
    /// The tests rely on the order: Enter returns the character at index 0, and Skip(1) gives the
    /// others.
    /// </summary>
    static IReadOnlyList<DormCharacter> People => Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();

    [Fact]
    public void DroppedCharacterLandsOnFreePosition() => GameClient.Play(async game =>
    {
        var character = await Enter(game, (Table, 7, 3), (Bench, 3, 6));

        // The press is too short to lift the character, and the pointer then leaves it.
        await Press(game, character, frames: 3);
        // The row of characters ends at x = 2.8, so this point on the floor lies beside all of
        // them.
        InputFeed.MovePointer(ToScreen(new Vector3(3.5f, 0, -2)));
        await game.Frames(10);
        // The button is still down here. Holding it elsewhere must not complete the lift that
        // began on the character.
        Assert.False(Room.IsGrabbingCharacter);
        await Release(game, character);

        // Drop the character on a seat, although others stand in front of it. Then drop it above a table, where it cannot stand: it returns to the seat.
        var seat = Scenes.FindAll<InteractableFurniture>()[0].InteractPointList[0];
        // Zip stops at the shorter list, so as many places in front of the seat are occupied as
        // there are other characters for them.
        foreach (var (step, resident) in seat.triggerPoints.Zip(People.Skip(1))) resident.SetTransform(step.Transform.Position, -Vector3.UnitZ);
        await Press(game, character, frames: 12);
        // Twelve frames are enough to lift the character, unlike the three above. It must also
        // hang visibly above the floor.
        Assert.Equal((character, true), (Room.BeGrabbingCharacter, character.Transform.Position.Y > 0.5f));
        await MovePointerTo(game, seat.Transform.Position);
        await Release(game, character);
        Assert.Equal(DormAIStateID.Interact, character.CurrentAIStateID);
        await Press(game, character, frames: 12);
        await MovePointerTo(game, Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.modelID == Table).Transform.Position);
        await Release(game, character);
        // The state is Interact again because the character was sitting when it was lifted.
        // CharacterLiftedWhileWalkingToSeatReturnsToFloor covers the case in which it had not sat
        // down yet.
        Assert.Equal(DormAIStateID.Interact, character.CurrentAIStateID);

        // Drop the character outside the window and below the floor, and resize the window during the drag.
        foreach (var corner in (Vector2[])[new(0, 1), new(1, 1), new(0.5f, 0)])
        {
            await Press(game, character, frames: 12);
            // Switches between two widths while the character is held. The target below is
            // computed from Screen.Size after the change, so it fits the new window.
            Screen.Resize(Screen.Width == 1920 ? 1440 : 1920, 1080);
            await MoveTo(game, Screen.Size * corner);
            await Release(game, character);
            AssertStandsOnFloor(character);
        }
        // After a resize, the camera moves for a moment. Wait until the character stays under the pointer.
        Screen.Resize(1920, 1080);
        await game.Frames(30);
        await Press(game, character, frames: 12);
        // Drop the character right onto another one. It must end up on a free place, more than 0.5
        // away from its neighbours.
        await MovePointerTo(game, People[1].Transform.Position);
        await Release(game, character);
        AssertStandsOnFloor(character);

        // Open the furniture editor while the player holds the character.
        await Press(game, character, frames: 12);
        Rooms.baseUI.OpenSetFurnitureUI();
        await game.Frames(30);
        Assert.False(Room.IsGrabbingCharacter);
        // The editor has already ended the grab, so the button is released directly. Left down, it
        // would carry over into the steps that follow.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        Rooms.ReturnToBaseUI();
        DormManager.SwitchEditorView(isFurnishing: false);
        await game.Frames(30);
        Assert.True(character.IsRunning && character.Transform.Position.Y == 0 && character.CurrentAIStateID is DormAIStateID.Idle or DormAIStateID.Interact);
    });

    [Fact]
    public void CharacterLiftedWhileWalkingToSeatReturnsToFloor() => GameClient.Play(async game =>
    {
        var character = await Enter(game, (Table, 7, 3), (Bench, 11, 7));
        // Sends the character off to the bench. It is lifted right away, before it arrives.
        Assert.True(character.ChangeAIState(DormAIStateID.Interact));
        await Press(game, character, frames: 12);
        // Read while the character is held. The drop above the table is not possible, so it has to
        // come back to this position, with a tolerance of 0.1.
        var position = character.SavedPosition;
        await MovePointerTo(game, Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.modelID == Table).Transform.Position);
        await Release(game, character);
        Assert.Equal(DormAIStateID.Idle, character.CurrentAIStateID);
        Assert.InRange(Vector3.Distance(position, character.Transform.Position), 0, 0.1f);
    });

    [Fact]
    public void CloseViewReactsToTouchAndCanCloseAnytime() => GameClient.Play(async game =>
    {
        var character = await Enter(game);
        // The level decides how a touch proceeds: at 2 it takes strokes until the reaction comes,
        // at 0 further below a small movement is enough.
        User.SabrelNetwork.SabrelDict[character.CharacterFlowID].FavorabilityLevel = 2;
        var (screen, view) = (Rooms.interactUI.interactUIView, Core.GetSystem<DormCamera>()!);

        // A double tap opens the close view once. The player can close it before the camera has arrived.
        await Press(game, character, frames: 1);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await Press(game, character, frames: 1);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        // Wait for the state rather than for the screen, so that the view is closed while the
        // camera is still on its way.
        await game.Until(() => character.CurrentAIStateID == DormAIStateID.Present);
        await game.Frames(10);
        Rooms.ReturnToBaseUI();
        // Gives the camera time to travel back before the state of the room is checked. The later
        // closings wait equally long.
        await game.Frames(45);
        AssertIsHome(character);

        // Calls the click directly, since the way from the pointer to the character was covered by
        // the double tap.
        character.OnClick();
        await game.Until(() => screen.IsInteractable());
        // A touch can interrupt the greeting.
        await game.Until(() => character.IsPlayingAnimation("Hello01"));
        var hair = screen.HeadAreaRect.GetScreenCenter();
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(3);
        Assert.True(character.IsPlayingAnimation("TouchStart01") && screen.touchHand.ActiveSelf);
        // Strokes alternate between 120 pixels right and left of the hair, with two frames each.
        // The limit of 30 strokes ends the loop after 60 frames if no reaction comes, and the
        // assertion below then fails.
        for (var stroke = 0; stroke < 30 && !character.IsPlayingAnimation("TouchEnd01"); stroke++)
        {
            InputFeed.MovePointer(hair + new Vector2(stroke % 2 == 0 ? 120 : -120, 0));
            await game.Frames(2);
        }
        Assert.True(character.IsPlayingAnimation("TouchEnd01") && screen.faceSymbol.Object.ActiveSelf);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => Scenes.FindAll<TalkBubble>().Exists(static bubble => bubble.IsInUse));
        // Let the reaction finish, so that the next touch starts from the idle animation.
        await game.Until(() => character.IsPlayingAnimation("Idle"));

        // A character that hardly knows the player reacts at once.
        User.SabrelNetwork.SabrelDict[character.CharacterFlowID].FavorabilityLevel = 0;
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // Moves the pointer in five steps of 8 pixels, 40 in total, which is far less than one
        // stroke above.
        for (var step = 1; step < 6; step++)
        {
            await game.Frames(2);
            InputFeed.MovePointer(hair + new Vector2(step * 8, 0));
        }
        await game.Frames(2);
        Assert.True(character.IsPlayingAnimation("TouchEnd03"));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        // Closes the view with its own button, whereas the other cases call ReturnToBaseUI.
        await game.Tap("InteractUI/View/Top/Back");
        await game.Frames(45);
        AssertIsHome(character);

        // Closing the view also ends a touch.
        character.OnClick();
        await game.Until(() => screen.IsInteractable());
        InputFeed.MovePointer(hair);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Until(() => screen.touchHand.ActiveSelf);
        // The button is still down when the view closes. Releasing it afterwards must not bring
        // the touch back.
        Rooms.ReturnToBaseUI();
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(45);
        AssertIsHome(character);
        Assert.False(screen.touchHand.ActiveSelf);

        // The characters of the room are updated while the camera moves to one of them.
        character.OnClick();
        await game.Frames(5);
        // Five frames after the click the camera is still moving. The same character object must
        // be back in its normal state at the end.
        await Rooms.ShowResidents();
        await game.Frames(45);
        AssertIsHome(character);

        // After a visit to the shop, the close view opens again. The player leaves the dormitory while the camera is still moving.
        var unit = character.CharacterFlowID;
        character.OnClick();
        await game.Until(() => screen.IsInteractable());
        await game.Tap("ButtonGroup/ButtonShop");
        // Rooms becomes null when the dormitory scene is gone. Waiting for this first keeps the
        // next condition from being met before loading begins.
        await game.Until(static () => Rooms is null);
        await game.Until(static () => !LoadUI.IsNeeded);
        GameManager.GetInstance()!.LoadPrevScene();
        // Rooms is null or not ready while the scene loads, so the pattern checks this before it
        // reads the UI. The character is recognised by its ID, not by the object from before the
        // visit.
        await game.Until(() => Rooms is { IsInitDone: true } rooms && rooms.interactUI.CurrentCharacter?.CharacterFlowID == unit);
        // Twenty frames are fewer than the 45 that the camera gets elsewhere in this test, so it
        // is interrupted on its way.
        await game.Frames(20);
        ButtonFunctionTools.BackToMain();
        await game.Until(static () => Rooms is null);
        // Keep the game running, so that whatever the interrupted opening still has to do happens
        // within the test.
        await game.Frames(60);

        // Being home means more than leaving the state Present: the basic UI is shown, the player
        // controls the camera again, and characters can be grabbed and clicked. A step that fails
        // to restore one of these would block the room.
        void AssertIsHome(DormCharacter character)
        {
            Assert.NotEqual(DormAIStateID.Present, character.CurrentAIStateID);
            Assert.True(Rooms.nowShowUI == Rooms.baseUI && view.PlayerCtrlOn && Room.EnableCharacterGrabbing && Room.EnableCharacterInteract);
        }
    });

    [Fact]
    public void CharacterReturnsToSeatAfterCloseView() => GameClient.Play(async game =>
    {
        var character = await Enter(game, (Bench, 0, 6), (Bench, 5, 6), (Bench, 10, 6));
        Assert.True(character.ChangeAIState(DormAIStateID.Interact));
        // The seat consists of the furniture and the point on it, so the comparison below also
        // notices a move to another place on the same bench.
        var seat = Room.FindSeat(character);
        character.OnClick();
        await game.Frames(10);
        // During the close view the character holds no seat.
        Assert.Null(Room.FindSeat(character).Furniture);
        Rooms.ReturnToBaseUI();
        // No frame passes after closing: the seat must be taken again at once, before another
        // character could choose it.
        Assert.Equal(seat, Room.FindSeat(character));

        // A character that was standing stays there.
        var other = People[1];
        other.OnClick();
        await game.Frames(10);
        Rooms.ReturnToBaseUI();
        Assert.Equal(DormAIStateID.Idle, other.CurrentAIStateID);

        // Others who stand where the character would get up do not stop it.
        await game.Until(() => character.CurrentAIState is AIInteractState { IsUsing: true });
        // Puts other characters on the places where this one would step when it leaves its seat.
        foreach (var (step, resident) in seat.Furniture!.InteractPointList[seat.Point].triggerPoints.Zip(People.Skip(1))) resident.SetTransform(step.Transform.Position, -Vector3.UnitZ);
        character.OnClick();
        // Checked directly after the click, so the change of state may not wait for a free place.
        // Where the character finally stands is checked after it stops moving.
        Assert.Equal(DormAIStateID.Present, character.CurrentAIStateID);
        await game.Until(() => !character.IsMoving);
        AssertStandsOnFloor(character);
    });

    [Fact]
    public void CloseViewHidesObjectsOfOtherCharacters() => GameClient.Play(async game =>
    {
        var character = await Enter(game);
        character.OnClick();
        await game.Until(static () => Rooms.interactUI.interactUIView.IsInteractable());
        var (other, fades) = (People[1], Rooms.TransparentController.transparentShader);
        // Starts the animation after the view has opened, so objects that appear with it must fade
        // as well, not just those present at the start.
        other.PlayAnimation("SitTea");
        await game.Until(() => other.IsPlayingAnimation("SitTea"));
        await game.Frames(2);
        Assert.All(other.Object.GetAllBelow<ModelRenderer>(), shape => Assert.All(shape.SharedMaterials, material => Assert.Equal(fades, material.Shader)));
        Rooms.ReturnToBaseUI();
        // Closing has to restore the materials at once, as no frame passes in between.
        Assert.All(other.Object.GetAllBelow<ModelRenderer>(), shape => Assert.All(shape.SharedMaterials, material => Assert.NotEqual(fades, material.Shader)));
    });

    [Fact]
    public void CloseViewHidesTutorialTip() => GameClient.Play(async game =>
    {
        var character = await Enter(game);
        TutorialControlManager.Instance!.ShowManager.OpenTutorialImageShow(TutorialPresetType.Spa6_Tip);
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
        character.OnClick();
        // The view hides the tip without ending it: the same banner must be back after closing.
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is null);
        Rooms.ReturnToBaseUI();
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
    });

    [Fact]
    public void DoubleTapGivesGiftOnce() => GameClient.Play(async game =>
    {
        var character = await Enter(game);
        var screen = Rooms.interactUI.interactUIView;
        character.OnClick();
        await game.Until(() => screen.IsInteractable());
        await game.Tap("ButtonGroup/ButtonPresent");
        // Remember the amounts before giving, since the checks below compare against them.
        var (teaCount, bookCount) = (Rooms.GiftOwned[Tea], Rooms.GiftOwned[StoryBook]);

        // Drop the gift next to the character: nothing happens. Drop it on the character: the quantity dialog opens. Confirm it with a double tap.
        await Drop(game, "雲霧茶", Screen.Size * new Vector2(0.8f, 0.8f));
        Assert.False(Rooms.sendGiftUI.IsVisible());
        await Drop(game, "雲霧茶", screen.presentGroup.presentArea.Rect.GetScreenCenter());
        // Raises the amount from 1 to 2, which is why two units are missing at the end.
        await game.Tap("SendGiftUI/View/Box/Amount/Plus");
        // The second tap falls into the time before the server's answer. If it counted as another
        // gift, four units would be gone instead of two.
        await game.BeforeResponse("dorm/sendgift", async () =>
        {
            await game.Tap("SendGiftUI/View/Box/Answers/Yes");
            InputFeed.Set(Key.MouseLeft, isDown: true);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await game.Frames(3);
        });
        await game.Until(() => character.IsPlayingAnimation("SGift01"));
        Assert.Equal(teaCount - 2, Rooms.GiftOwned[Tea]);

        // The character likes the gift. A hint about the return gift stays until the player taps.
        await game.Until(() => screen.hintUI.ActiveSelf);
        Assert.Contains("好像有東西想給你", screen.hintText.Value);
        // Sixty frames without input show that the hint does not disappear by itself.
        await game.Frames(60);
        Assert.True(screen.hintUI.ActiveSelf);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Tap("ReturnPresentUI/View/Box/ButtonConfirm");
        await game.Until(() => screen.presentGroup.Object.ActiveSelf && screen.IsInteractable());

        // Without the server, the gift is not given, and the UI is not blocked.
        await game.StopServer();
        // Calls the action directly and awaits it, so the test also shows that the task ends when
        // the server cannot be reached.
        await Room.ProcessSendPresentAction(StoryBook, 1);
        Assert.True(screen.presentGroup.Object.ActiveSelf && screen.IsInteractable());
        Assert.Equal(bookCount, Rooms.GiftOwned[StoryBook]);
        await game.StartServer();
        // Takes the errors that are expected because the server was stopped.
        game.TakeErrors();
    });

    [Fact]
    public void GiftsBeyondFullAffectionAreNotUsed() => GameClient.Play(async game =>
    {
        var character = await Enter(game);
        var (screen, dialog) = (Rooms.interactUI.interactUIView, Rooms.sendGiftUI.sendGiftUIView);
        character.OnClick();
        await game.Until(() => screen.IsInteractable());
        await game.Tap("ButtonGroup/ButtonPresent");
        var (bookCount, teaCount) = (Rooms.GiftOwned[TrainingBook], Rooms.GiftOwned[Tea]);
        var bookName = ItemsPreset.Instance.DictID[TrainingBook].name;

        // The player wants to give all books, but fewer are enough.
        await game.Tap(bookName);
        await game.Tap("SendGiftUI/View/Box/Amount/Number");
        // More than can be given, so the dialog has to lower the number itself.
        await game.Type("99");
        await game.Press(Key.Enter);
        var sent = dialog.amount.curQuantity;
        // The amount lies below the number of books owned. The limit therefore comes from the
        // missing affection, not from the stock, and at least two books keep the case from being
        // trivial.
        Assert.InRange(sent, 2, bookCount - 1);
        await game.Tap("SendGiftUI/View/Box/Answers/Yes");
        await game.Until(() => Rooms.GiftOwned[TrainingBook] == bookCount - sent);
        Assert.Equal(FavorabilityPreset.MaxAffection, User.SabrelNetwork.SabrelDict[character.CharacterFlowID].Favorability);
        await game.Until(() => screen.presentGroup.Object.ActiveSelf && screen.IsInteractable());

        // Another book would be useless. The character still gives something in return for a gift that it likes.
        await game.Tap(bookName);
        Assert.Contains("好感度已經滿了", game.Text("dialogUI_mini/Box/contentText"));
        await game.Tap("dialogUI_mini/Box/button");
        Assert.False(Rooms.sendGiftUI.IsVisible());
        await game.Tap("雲霧茶");
        // For a gift that the character likes, the full stock can still be chosen, although
        // affection is at its maximum.
        Assert.Equal(teaCount, dialog.amount.maxQuantity);
    });

    [Fact]
    public void TalkBubblesCoverNoFaceAndDoNotRepeat() => GameClient.Play(async game =>
    {
        await Enter(game);
        var talks = Core.GetSystem<DormTalkSystem>()!;
        // Searches anew on each call, because bubbles come and go between the steps.
        List<TalkBubble> GetVisibleBubbles() => Scenes.FindAll<TalkBubble>().FindAll(static bubble => bubble.IsInUse);

        foreach (var resident in People) talks.RandomTalk(resident, TalkLineRelationShip.General, TalkLineState.Stand, 2);
        // Five characters are asked to talk, but only two bubbles may be visible at once.
        Assert.Equal(2, GetVisibleBubbles().Count);
        await game.Frames(20);
        foreach (var (i, bubble) in GetVisibleBubbles().Index())
        {
            var area = bubble.paper.Rect.GetScreenArea();
            // The corners of the area may be swapped on an axis. Corners (10, 80) and (50, 20)
            // become (10, 20) and (50, 80), which gives the rectangle a positive size.
            var (min, max) = (Vector2.Min(area.Min, area.Max), Vector2.Max(area.Min, area.Max));
            // The point 0.2 above the head's position, along its own up direction, stands for the
            // face.
            Assert.All(People, resident => Assert.False(new Rect(min, max - min).Contains(ToScreen(resident.CharacterHead.Position + resident.CharacterHead.Up * 0.2f))));
            // The first bubble has nothing to compare with. The second must be more than 60 pixels
            // away from it, measured between the centres.
            Assert.True(i == 0 || Vector2.Distance(bubble.paper.Rect.GetScreenCenter(), GetVisibleBubbles()[0].paper.Rect.GetScreenCenter()) > 60);
        }
        await game.Until(() => GetVisibleBubbles().Count == 0);
        foreach (var resident in People) talks.RandomTalk(resident, TalkLineRelationShip.General, TalkLineState.Stand, 2);
        // The same characters were asked again right after their bubbles vanished, so they stay
        // silent.
        Assert.Empty(GetVisibleBubbles());

        // The task also ends if the character does not exist or the bubble is hidden.
        await talks.InteractTalk(77, TalkLineState.Touch, TalkLineRelationShip.Good, 2);
        var lines = new HashSet<string>();
        for (var touch = 0; touch < 3; touch++)
        {
            // The task is kept and awaited after EndInteractTalk. Awaiting it here would leave no
            // chance to read the text and hide the bubble.
            var touchTalk = talks.InteractTalk(1, TalkLineState.Touch, TalkLineRelationShip.Good, 2);
            await game.Until(() => GetVisibleBubbles().Count == 1);
            lines.Add(GetVisibleBubbles()[0].text.Value);
            talks.EndInteractTalk();
            await touchTalk;
        }
        // The set drops duplicates, so three entries mean that three touches in a row gave three
        // different lines.
        Assert.Equal(3, lines.Count);
        // A bubble holds two lines, so three lines are spread over two bubbles. The long sentence
        // below fits into one, with a line break after its comma.
        Assert.Equal(["一\n二", "三"], TalkBubble.SplitTalkContent("一\n二\n三"));
        Assert.Equal(["這壺茶要泡好一點，\n因為我們今天沒有錢。"], TalkBubble.SplitTalkContent("這壺茶要泡好一點，因為我們今天沒有錢。"));
    });

    /// <summary>Opens the dormitory with five characters that stand still in a row. Returns the first.</summary>
    static async Task<DormCharacter> Enter(GameClient game, params (int Kind, int Column, int Row)[] pieces)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await ResidentTests.SetFurniture(pieces);
        // Takes one unit per PresetID, so the five characters differ from each other.
        Rooms.CurrentDorm.characterList = [.. User.SabrelNetwork.SabrelDict.Values.DistinctBy(static unit => unit.PresetID).Take(5).Select(static unit => unit.ID)];
        await Rooms.ShowResidents();
        foreach (var (i, resident) in People.Index())
        {
            // Without this, the characters could walk off before a test touches them. The places
            // run from x = -2 to 2.8 in steps of 1.2.
            resident.SetForeverIdle(true);
            resident.SetTransform(new Vector3(i * 1.2f - 2, 0, -1.75f), -Vector3.UnitZ);
        }
        await game.Frames(2);
        return People[0];
    }

    /// <summary>
    /// Drops the depth of the projected point, as the pointer needs just x and y.
    /// </summary>
    static Vector2 ToScreen(Vector3 position)
    {
        var pixel = Camera.Main!.WorldToScreen(position);
        return new Vector2(pixel.X, pixel.Y);
    }

    /// <summary>
    /// Aims at the hip and leaves the button down, so the caller has to release it. The number of
    /// frames decides between a tap and a lift.
    /// </summary>
    static async Task Press(GameClient game, DormCharacter character, int frames)
    {
        InputFeed.MovePointer(ToScreen(character.CharacterHip.Position));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(frames);
    }

    /// <summary>Moves the pointer until the character's feet are above a position.</summary>
    static Task MovePointerTo(GameClient game, Vector3 position)
        => MoveTo(game, Input.Pointer + ToScreen(position) - ToScreen(Room.BeGrabbingCharacter!.GetStartPosition()));

    /// <summary>
    /// The pause gives a held character time to follow the pointer before the next step.
    /// </summary>
    static async Task MoveTo(GameClient game, Vector2 pixel)
    {
        InputFeed.MovePointer(pixel);
        await game.Frames(20);
    }

    static async Task Release(GameClient game, DormCharacter character)
    {
        InputFeed.Set(Key.MouseLeft, isDown: false);
        // Let the game notice the release first. Otherwise the condition below could already be
        // true because the character has not begun to fall.
        await game.Frames(2);
        await game.Until(() => character.CurrentAIStateID != DormAIStateID.Falling && !character.IsMoving);
    }

    /// <summary>
    /// Drags a gift, found by the name of its object, to a point on the screen and lets go.
    /// </summary>
    static async Task Drop(GameClient game, string gift, Vector2 pixel)
    {
        var start = Scenes.FindObject(gift)!.Rect.GetScreenCenter();
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(1);
        // Moves in steps with a frame after each, so that the game sees a drag and not a jump.
        // From x = 100 to 1100 the pointer passes 400 and 700.
        foreach (var fraction in (float[])[0.3f, 0.6f, 1])
        {
            InputFeed.MovePointer(Vector2.Lerp(start, pixel, fraction));
            await game.Frames(1);
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    /// <summary>
    /// Standing properly means a height of exactly 0, a place that path finding regards as free,
    /// and more than 0.5 distance to the others.
    /// </summary>
    static void AssertStandsOnFloor(DormCharacter character)
    {
        var position = character.Transform.Position;
        Assert.True(character.IsRunning && position.Y == 0 && Core.GetSystem<PathFindingSystem>()!.IsFree(position), $"The character is at {position} in the state {character.CurrentAIStateID}.");
        Assert.All(Room.GetOthers(character), other => Assert.True(Vector3.Distance(other.Transform.Position, position) > 0.5f));
    }
}

/*
 * Drives the dorm scene as a player would and checks the camera, the characters, the lighting, the
 * bubbles and the touch listeners. Apart from the input system test, which steps a small world of
 * its own, the tests run as scripts inside GameClient.Play and begin with Enter, which returns
 * only when the room is ready for input. From there a script feeds pointer, touch or window
 * changes, lets a number of frames pass so that the reaction can finish, and then reads the camera
 * or the systems. The order matters within a script, because later steps start from the view that
 * earlier ones left behind.
 */
using Kelto.DormScene;

namespace Kelto.Tests;

public class DormViewTests
{
    /// <summary>
    /// Looked up at each use, so a test never holds on to a camera from before a scene change.
    /// </summary>
    static Camera Eye => Camera.Main!;

    static DormCamera View => Core.GetSystem<DormCamera>()!;

    /// <summary>Center of the screen, where no UI element is.</summary>
    static Vector2 Middle => Screen.Size / 2;

    [Fact]
    public void MouseDragsAndZoomsRoom() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Hide the characters, because the drag could hit one of their bubbles.
        Core.GetSystem<DormCharacterModelSystem>()!.ShowCurrentCharacter(show: false, reset: false);
        await game.Frames(60);
        // The 60 frames before this let the view settle. The comparison two frames later is exact,
        // so even a slight drift of the resting camera fails.
        var home = (Eye.Transform.Position, Eye.FieldOfView);
        await game.Frames(2);
        Assert.Equal(home, (Eye.Transform.Position, Eye.FieldOfView));

        // A short movement is a tap, and a drag that begins on a button is for the button. Neither moves the view.
        await Drag(game, Middle, new Vector2(45, 0));
        // 400 pixels is far more than a tap, so only the start on the button can keep the view
        // still here.
        await Drag(game, Scenes.FindObject("SetFurniture")!.Rect.GetScreenCenter(), new Vector2(-400, 0));
        Assert.Equal(home.Position, Eye.Transform.Position);

        // While zooming, the object under the pointer stays there. While dragging, the object follows the pointer.
        var (pixel, point) = (Middle + new Vector2(200, 60), GetPointAt(Middle + new Vector2(200, 60)));
        // The pointer is off center on purpose: a zoom around the middle of the screen would carry
        // the point away from this pixel.
        InputFeed.MovePointer(pixel);
        InputFeed.Scroll(new Vector2(0, 4));
        await game.Frames(60);
        // A smaller field of view means a closer zoom.
        Assert.True(Eye.FieldOfView < home.FieldOfView - 4);
        AssertIsAtPixel(point, pixel);
        await Drag(game, pixel, new Vector2(-120, 90));
        AssertIsAtPixel(point, pixel + new Vector2(-120, 90));

        // The zoom and the dragged offset are limited. A reset restores the initial view.
        InputFeed.Scroll(new Vector2(0, 100));
        // A scroll of 100 is 25 times the one above, enough to run into the limit, where the ratio
        // must be 1.
        await game.Frames(60);
        Assert.Equal(1, View.curFovRatio, 3);
        // Each drag covers half the screen width to the left, 1.5 widths in total, which pushes
        // the camera to the right. Without a limit its X would end beyond 2. Drag moves the
        // pointer back to the middle with the button up, so the way back does not undo the
        // movement.
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        Assert.InRange(Eye.Transform.Position.X, 0.5f, 2);
        // The pinch below compares with the home values too, so the view must be back at its start
        // before it begins.
        View.ResetCamToAnchor(false);
        await game.Frames(90);
        Assert.True(Vector3.Distance(home.Position, Eye.Transform.Position) < 0.01f);

        // Pinch: the second touch alone changes nothing, and after the release of the first one the view does not jump.
        InputFeed.Touch(1, Middle - new Vector2(100, 0), isDown: true);
        // The touches are now 200 pixels apart. Moving the second one to +200 makes it 300, so the
        // view must magnify by 300 / 200 = 1.5, and the field of view shrinks to home / 1.5.
        InputFeed.Touch(2, Middle + new Vector2(100, 0), isDown: true);
        await game.Frames(2);
        Assert.Equal(home.FieldOfView, Eye.FieldOfView, 2);
        InputFeed.Touch(2, Middle + new Vector2(200, 0), isDown: true);
        await game.Frames(30);
        Assert.Equal(home.FieldOfView / 1.5f, Eye.FieldOfView, 2);
        // Taken before the first touch ends. During the next 30 frames only the second touch is
        // down, 200 pixels from the middle, and the view must not treat that as a drag.
        var oldPosition = Eye.Transform.Position;
        InputFeed.Touch(1, Middle, isDown: false);
        await game.Frames(30);
        InputFeed.Touch(2, Middle, isDown: false);
        Assert.True(Vector3.Distance(oldPosition, Eye.Transform.Position) < 0.01f);
    });

    [Fact]
    public void ZoomedInViewDoesNotCutOffHeads() => GameClient.Play(async game =>
    {
        await Enter(game);
        var characters = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
        var navigation = Scenes.FindObject("BaseUI/View/Dorm")!;
        InputFeed.MovePointer(Middle);
        // One character at the edge of the view, one near the middle.
        foreach (var (character, x) in characters.Zip([-1.55f, 0.4f]))
        {
            // The position set next must still hold 90 frames later, when the heads are measured,
            // so the character has to stay idle.
            character.SetForeverIdle(true);
            character.SetTransform(new Vector3(x, 0, -1), -Vector3.UnitZ);
        }
        View.curFovRatio = 1;
        await game.Frames(90);
        foreach (var character in characters.Take(2))
        {
            // Dividing by the screen size turns pixels into fractions, for example 960 of 1920
            // into 0.5. The depth in Z is divided by 1 and stays as it is.
            var headPosition = Eye.WorldToScreen(character.CharacterHead.Position) / new Vector3(Screen.Size, 1);
            Assert.True(headPosition is { X: > 0.05f and < 0.95f, Y: > 0.4f and < 0.85f }, $"A head is displayed at {headPosition}, as fractions of the screen.");
        }
        // Zoomed in, the navigation must be invisible and also let hits through, or it would take
        // taps meant for the room. The reset must bring back both.
        Assert.True(navigation.Get<Group>() is { Alpha: 0, BlocksHits: false });
        View.ResetCamToAnchor(false);
        await game.Frames(60);
        Assert.True(navigation.Get<Group>() is { Alpha: 1, BlocksHits: true });
    });

    [Fact]
    public void CameraMovesToCharacterAndBack() => GameClient.Play(async game =>
    {
        await Enter(game);
        // A request for position 3 must end at index 0. The button then switches from that known
        // index.
        View.SwitchCamPos(3, false);
        Assert.Equal(0, View.viewPosSwitch);
        View.BtnSwitchCamPos();
        await game.Frames(90);
        // Taken after the switch has settled, because the camera must later return to this
        // position and not to the one it had on entering.
        var (position, width) = (Eye.Transform.Position, Eye.FieldOfView);

        var character = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[0];
        character.SetForeverIdle(true);
        var arrivals = 0;
        // The player's control is off while code moves the camera. The callback of SetCameraBack
        // turns it on again once the camera has returned.
        View.PlayerCtrlOn = false;
        View.FocusOnCharacter(character, 1.5f, () => arrivals++);
        // The first approach is broken off after 20 frames, so its callback must not run. Only the
        // second one arrives, which makes the count 1 and not 2.
        await game.Frames(20);
        View.SetCameraBack(1, null);
        await game.Frames(60);
        View.FocusOnCharacter(character, 1.5f, () => arrivals++);
        await game.Frames(60);
        Assert.Equal(1, arrivals);
        // There must be space to the character's left for texts and gifts.
        var neckPosition = Eye.WorldToScreen(character.CharacterNeck.Position) / new Vector3(Screen.Size, 1);
        // The character faces the camera, so the character's left is the right side of the screen.
        // A neck at 0.25 to 0.4 of the width leaves at least 0.6 of it free there.
        Assert.True(neckPosition is { X: > 0.25f and < 0.4f, Y: > 0.52f and < 0.62f }, $"The character is displayed at {neckPosition}, as fractions of the screen.");
        // The camera must be higher than the character's neck height. A dot product below -0.9
        // means that the two look at each other to within about 26 degrees.
        Assert.True(Eye.Transform.Position.Y > character.CharacterNeckToFoot && Vector3.Dot(character.Transform.Forward, Eye.Transform.Forward) < -0.9f);
        View.SetCameraBack(1, () => View.PlayerCtrlOn = true);
        await game.Frames(60);
        Assert.True(Vector3.Distance(position, Eye.Transform.Position) < 0.01f);
        Assert.Equal(width, Eye.FieldOfView, 2);

        // If the furniture editor opens while the camera is still moving back, the whole floor must be visible.
        View.PlayerCtrlOn = false;
        View.FocusOnCharacter(character, 0.5f, null);
        await game.Frames(20);
        View.SetCameraBack(1, () => View.PlayerCtrlOn = true);
        await game.Frames(5);
        DormManager.SwitchEditorView(isFurnishing: true);
        await game.Frames(90);
        // A ratio of 0 is the widest view, the opposite end from the 1 of a full zoom.
        Assert.Equal(0, View.curFovRatio, 2);
    });

    /// <summary>The sign with the room's name is hidden while the view is zoomed in, so a change of the window must not change the zoom.</summary>
    [Fact]
    public void ZoomStaysWhenWindowChangesShape() => GameClient.Play(async game =>
    {
        await Enter(game);
        var initialZoom = View.curFovRatio;
        // Only the width changes: 1440 by 1080 is a 4:3 window, 1920 by 1080 is 16:9. The zoom is
        // compared after 60 frames, when the view has adapted to the new shape.
        async Task ResizeAndCheck(int width, float zoom)
        {
            Screen.Resize(width, 1080);
            await game.Frames(60);
            Assert.Equal(zoom, View.curFovRatio, 2);
        }

        await ResizeAndCheck(1440, initialZoom);
        await ResizeAndCheck(1920, initialZoom);
        View.curFovRatio = 1;
        await ResizeAndCheck(1440, 1);
        View.curFovRatio = initialZoom;

        // The window changes while the camera is near a character, and while it moves back.
        View.PlayerCtrlOn = false;
        View.FocusOnCharacter(Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[0], 0.5f, null);
        await game.Frames(30);
        // The window is 1440 wide at this point. In the wider one the field of view near the
        // character must become smaller, so the close view has to adapt to the shape as well.
        var narrowView = Camera.Main!.FieldOfView;
        Screen.Resize(1920, 1080);
        await game.Frames(5);
        Assert.True(Camera.Main.FieldOfView < narrowView);
        View.SetCameraBack(1, () => View.PlayerCtrlOn = true);
        // Five frames leave the way back unfinished, so the next resize hits a moving camera. It
        // must still end at the zoom from before the approach.
        await game.Frames(5);
        await ResizeAndCheck(1440, initialZoom);

        DormManager.SwitchEditorView(isFurnishing: true);
        await game.Frames(60);
        // The editor keeps its own ratio of 0 through a resize. Closing it must bring back the
        // room's zoom, although the window changed shape in between.
        await ResizeAndCheck(1920, 0);
        DormManager.SwitchEditorView(isFurnishing: false);
        await ResizeAndCheck(1440, initialZoom);
    });

    [Fact]
    public void FurnitureInFrontOfCharacterFadesOut() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (rooms, characters) = (DormManager.GetInstance()!, Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters());
        // A floor item is chosen, and the character is put 2 units behind it on Z, so that the
        // item stands between the camera and the character. The character is disabled so that it
        // does not walk off.
        var (character, other, furniture) = (characters[0], characters[1], Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.Object.Layer == Layers.GetIndex("MovableObject1")
            && !item.GridBelongTo!.IsWall));
        (character.Enabled, character.Transform.Position) = (false, furniture.Transform.Position + new Vector3(0, 0, 2));
        // Collects the materials of all renderers below the object. The lists are compared element
        // by element, so a restored object needs the same materials in the same order.
        List<Material> GetMaterials(Component resident) => [.. resident.Object.GetAllBelow<ModelRenderer>().SelectMany(static shape => shape.SharedMaterials)];
        List<Material>[] oldMaterials = [GetMaterials(character), GetMaterials(other), GetMaterials(furniture)];

        // The detection comes first, because it determines what the change then fades.
        rooms.TransparentController.DetectCameraToCharacter(Eye, character);
        rooms.TransparentController.StartChange(0.8f);
        await game.Frames(30);
        Assert.Equal(0, Material.Globals.Get<float>("_DormObjectAlpha"));
        // Only the character in focus keeps its materials. The second character gets the
        // transparent shader just like the furniture.
        Assert.Equal(oldMaterials[0], GetMaterials(character));
        Assert.All(GetMaterials(other).Concat(GetMaterials(furniture)), material => Assert.Equal(rooms.TransparentController.transparentShader, material.Shader));
        // PrintScreen narrows the camera's mask to two layers, so the mask is remembered here to
        // check that StopPrintScreen restores it.
        var oldMask = Eye.Mask;
        rooms.ScreenshotRenderer.PrintScreen();
        Assert.Equal(Layers.GetMask("Sabrel", "UITop"), Eye.Mask);

        rooms.ScreenshotRenderer.StopPrintScreen();
        rooms.TransparentController.SetBack();
        Assert.Equal(oldMask, Eye.Mask);
        Assert.Equal(oldMaterials, [GetMaterials(character), GetMaterials(other), GetMaterials(furniture)]);
    });

    [Fact]
    public void NightChangesLampsAndCat() => GameClient.Play(async game =>
    {
        await Enter(game);
        var light = DormRenderSetting.GetInstance()!;
        var (cat, finish) = (Scenes.FindObject("Cat")!, Eye.Object.Get<Grading>()!);
        // Day is set explicitly to get a baseline for the bloom that does not depend on the time
        // at which the test runs.
        light.ChangeTime(false);
        var bloom = finish.Bloom;
        light.ChangeTime(true);
        await game.Frames(1);
        Assert.True(finish.Bloom > bloom && cat.Child("Awake")!.ActiveSelf && !cat.Child("Asleep")!.ActiveSelf);
        Assert.True(Material.Globals.Get<Vector4>("_Fog").X < 20);

        // An object that is created at night must look like night, too.
        var lamp = (await AddressableTools.LoadAssetAsync<SceneObject>("WarmLight.prefab"))!.Copy();
        // No ChangeTime call follows the creation of the lamp, so it must pick up the current
        // state by itself. The next change must then reach it without a frame in between.
        Assert.True(lamp.Child("Night")!.ActiveSelf && !lamp.Child("Day")!.ActiveSelf);
        light.ChangeTime(false);
        Assert.Equal((bloom, true), (finish.Bloom, lamp.Child("Day")!.ActiveSelf));
    });

    [Fact]
    public void BubbleFollowsObjectUntilEitherIsHidden() => GameClient.Play(async game =>
    {
        await Enter(game);
        var signs = Core.GetSystem<DormUISystem>()!;
        var (character, other) = (new SceneObject("Her").Transform, new SceneObject("Other").Transform);
        RectTransform Bubble() => new SceneObject("Bubble", Rooms.uiCanvasControl!) { ActiveSelf = false }.Rect;
        var (first, second, third) = (Bubble(), Bubble(), Bubble());
        // An object can have one bubble at a time: the second bubble for the same character is
        // refused, and so is null.
        Assert.Equal([true, false, true, false], [signs.AddNeedFollowUI(first, character), signs.AddNeedFollowUI(second, character), signs.AddNeedFollowUI(third, other),
            signs.AddNeedFollowUI(null, character)]);

        character.Position = new Vector3(2, 1, 0);
        await game.Frames(2);
        var pixel = Eye.WorldToScreen(character.Position);
        Assert.True(Vector2.Distance(new Vector2(pixel.X, pixel.Y), first.GetScreenCenter()) < 1);
        (first.Object.ActiveSelf, other.Object.ActiveSelf) = (false, false);
        // Both ways to end the following are checked at once. Hiding the object must hide its
        // bubble, and hiding a bubble must free its object, so that the second one is now
        // accepted.
        await game.Frames(2);
        Assert.False(third.Object.ActiveSelf);
        Assert.True(signs.AddNeedFollowUI(second, character));

        var ended = 0;
        // A countdown of 0 is refused, and so is another one for a bubble whose countdown is still
        // running.
        Assert.Equal([false, true, false], [signs.AddNeedCountDownUI(third, 0, null), signs.AddNeedCountDownUI(third, 1, () => ended++), signs.AddNeedCountDownUI(third, 1, null)]);
        // The countdown must end between frame 28 and frame 43, run its callback once and hide the
        // bubble.
        await game.Frames(28);
        Assert.Equal((0, true), (ended, third.Object.ActiveSelf));
        await game.Frames(15);
        Assert.Equal((1, false), (ended, third.Object.ActiveSelf));
    });

    [Fact]
    public void InputSystemNotifiesListenersOfNewTouches()
    {
        using var world = new World();
        var (touches, calls) = (new DormInputSystem(), new List<string>());
        // The order matters: the world step takes in the fed touch, and only then can Update see
        // it as new or ended.
        void Press(Vector2 pixel, bool isDown)
        {
            InputFeed.Touch(1, pixel, isDown);
            world.Step();
            touches.Update();
        }

        // A touch that began before the registration is ignored.
        Press(Vector2.One, isDown: true);
        touches.AddClickDetect("late", null, () => calls.Add($"late {touches.clickPosition.X}"));
        Press(Vector2.One, isDown: false);
        Assert.Empty(calls);

        // The name is already registered, so this must not replace the first listener.
        touches.AddClickDetect("late", null, () => calls.Add("never"));
        // This listener removes itself in its own press callback, while the listeners are being
        // notified. Its release callback must then not run.
        touches.AddClickDetect("gone", () => touches.RemoveClickDetect("gone"), () => calls.Add("never"));
        Press(new Vector2(5, 5), isDown: true);
        Press(new Vector2(9, 5), isDown: false);
        Assert.Equal(["late 9"], calls);
        // A further update without a touch must not report the same release again.
        world.Step();
        touches.Update();
        Assert.Single(calls);
    }

    /// <summary>Returns the point behind a pixel at the depth of the room's center.</summary>
    static Vector3 GetPointAt(Vector2 pixel)
    {
        var ray = Eye.ScreenToRay(pixel);
        // Solves Origin.Z + t * Direction.Z = 0 for t. With an origin at Z = -10 and a direction
        // of Z = 0.5, t is 20. The ray must not run parallel to that plane, or the divisor is 0.
        return ray.At(-ray.Origin.Z / ray.Direction.Z);
    }

    static void AssertIsAtPixel(Vector3 point, Vector2 pixel)
    {
        var actualPixel = Eye.WorldToScreen(point);
        // The tolerance is a fiftieth of the screen height, 21.6 pixels at a height of 1080.
        Assert.True(Vector2.Distance(new Vector2(actualPixel.X, actualPixel.Y), pixel) < Screen.Size.Y / 50, $"The point is displayed at {actualPixel} instead of {pixel}.");
    }

    /// <summary>
    /// Presses at the start, moves in one step and releases. The two frames before the movement let
    /// the game register the press at the start position, and the 40 after it let the view catch up
    /// before the button goes up.
    /// </summary>
    static async Task Drag(GameClient game, Vector2 start, Vector2 movement)
    {
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        InputFeed.MovePointer(start + movement);
        await game.Frames(40);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        ButtonFunctionTools.OpenDormScene();
        // IsInitDone alone is not enough: the loading screen and the full-screen object can still
        // be there and would cover the room.
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await game.Until(static () => !LoadUI.IsNeeded && Scenes.FindObject("FullScreen") is null);
    }
}

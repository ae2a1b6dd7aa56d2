using Kelto.DormScene;

namespace Kelto.Tests;

public class DormViewTests
{
    static Camera Eye => Camera.Main!;

    static DormCamera View => Core.GetSystem<DormCamera>()!;

    /// <summary>A place on the wall where nothing else is.</summary>
    static Vector2 Middle => Screen.Size / 2;

    [Fact]
    public void TheRoomFollowsTheMouse() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Nobody whose bubble might be taken hold of instead.
        Core.GetSystem<DormCharacterModelSystem>()!.ShowCurrentCharacter(show: false, reset: false);
        await game.Frames(60);
        var home = (Eye.Transform.Position, Eye.FieldOfView);
        await game.Frames(2);
        Assert.Equal(home, (Eye.Transform.Position, Eye.FieldOfView));

        // What is a tap, or begins on a button, moves nothing, however far it goes on.
        await Drag(game, Middle, new Vector2(45, 0));
        await Drag(game, Scenes.FindObject("SetFurniture")!.Rect.GetScreenCenter(), new Vector2(-400, 0));
        Assert.Equal(home.Position, Eye.Transform.Position);

        // Whatever the wheel is turned over stays under the pointer, and what is taken hold of stays under the finger.
        var (pixel, thing) = (Middle + new Vector2(200, 60), ThingAt(Middle + new Vector2(200, 60)));
        InputFeed.MovePointer(pixel);
        InputFeed.Scroll(new Vector2(0, 4));
        await game.Frames(60);
        Assert.True(Eye.FieldOfView < home.FieldOfView - 4);
        AssertSeen(thing, pixel);
        await Drag(game, pixel, new Vector2(-120, 90));
        AssertSeen(thing, pixel + new Vector2(-120, 90));

        // It goes no nearer than is good, and from afar it is as it was.
        InputFeed.Scroll(new Vector2(0, 100));
        await game.Frames(60);
        Assert.Equal(1, View.curFovRatio, 3);
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        await Drag(game, Middle, new Vector2(-Middle.X, 0));
        Assert.InRange(Eye.Transform.Position.X, 0.5f, 2);
        View.ResetCamToAnchor(false);
        await game.Frames(90);
        Assert.True(Vector3.Distance(home.Position, Eye.Transform.Position) < 0.01f);

        // Two fingers: the second one begins nothing, and the one that remains does not make the view leap.
        InputFeed.Touch(1, Middle - new Vector2(100, 0), isDown: true);
        InputFeed.Touch(2, Middle + new Vector2(100, 0), isDown: true);
        await game.Frames(2);
        Assert.Equal(home.FieldOfView, Eye.FieldOfView, 2);
        InputFeed.Touch(2, Middle + new Vector2(200, 0), isDown: true);
        await game.Frames(30);
        Assert.Equal(home.FieldOfView / 1.5f, Eye.FieldOfView, 2);
        var before = Eye.Transform.Position;
        InputFeed.Touch(1, Middle, isDown: false);
        await game.Frames(30);
        InputFeed.Touch(2, Middle, isDown: false);
        Assert.True(Vector3.Distance(before, Eye.Transform.Position) < 0.01f);
    });

    [Fact]
    public void NoHeadIsCutWhenTheViewHasComeNear() => GameClient.Play(async game =>
    {
        await Enter(game);
        var people = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters();
        var ways = Scenes.FindObject("BaseUI/View/Dorm")!;
        InputFeed.MovePointer(Middle);
        // One right at the edge of the picture, one near the middle.
        foreach (var (her, x) in people.Zip([-1.55f, 0.4f]))
        {
            her.SetForeverIdle(true);
            her.SetTransform(new Vector3(x, 0, -1), -Vector3.UnitZ);
        }
        View.curFovRatio = 1;
        await game.Frames(90);
        foreach (var her in people.Take(2))
        {
            var seen = Eye.WorldToScreen(her.CharacterHead.Position) / new Vector3(Screen.Size, 1);
            Assert.True(seen is { X: > 0.05f and < 0.95f, Y: > 0.4f and < 0.85f }, $"A head is seen at {seen}.");
        }
        Assert.True(ways.Get<Group>() is { Alpha: 0, BlocksHits: false });
        View.ResetCamToAnchor(false);
        await game.Frames(60);
        Assert.True(ways.Get<Group>() is { Alpha: 1, BlocksHits: true });
    });

    [Fact]
    public void TheViewGoesUpToSomebodyAndBack() => GameClient.Play(async game =>
    {
        await Enter(game);
        View.SwitchCamPos(3, false);
        Assert.Equal(0, View.viewPosSwitch);
        View.BtnSwitchCamPos();
        await game.Frames(90);
        var (place, width) = (Eye.Transform.Position, Eye.FieldOfView);

        var her = Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters()[0];
        her.SetForeverIdle(true);
        var arrivals = 0;
        View.PlayerCtrlOn = false;
        View.FocusOnCharacter(her, 1.5f, () => arrivals++);
        await game.Frames(20);
        View.SetCameraBack(1, null);
        await game.Frames(60);
        View.FocusOnCharacter(her, 1.5f, () => arrivals++);
        await game.Frames(60);
        Assert.Equal(1, arrivals);
        // On her left there is room for what she says and what she is given.
        var seen = Eye.WorldToScreen(her.CharacterNeck.Position) / new Vector3(Screen.Size, 1);
        Assert.True(seen is { X: > 0.25f and < 0.4f, Y: > 0.52f and < 0.62f }, $"She is seen at {seen}.");
        Assert.True(Eye.Transform.Position.Y > her.CharacterNeckToFoot && Vector3.Dot(her.Transform.Forward, Eye.Transform.Forward) < -0.9f);
        View.SetCameraBack(1, () => View.PlayerCtrlOn = true);
        await game.Frames(60);
        Assert.True(Vector3.Distance(place, Eye.Transform.Position) < 0.01f);
        Assert.Equal(width, Eye.FieldOfView, 2);

        // Who begins to furnish before it is back sees the whole floor all the same.
        View.PlayerCtrlOn = false;
        View.FocusOnCharacter(her, 0.5f, null);
        await game.Frames(20);
        View.SetCameraBack(1, () => View.PlayerCtrlOn = true);
        await game.Frames(5);
        DormManager.StepBack(isFurnishing: true);
        await game.Frames(90);
        Assert.Equal(0, View.curFovRatio, 2);
    });

    [Fact]
    public void NothingStandsBeforeWhomThePlayerTurnsTo() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (rooms, all) = (DormManager.GetInstance()!, Core.GetSystem<DormCharacterModelSystem>()!.GetCurrentCharacters());
        var (her, other, piece) = (all[0], all[1], Core.GetSystem<PlacementSystem>()!.itemList.First(static item => item.Object.Layer == Layers.GetIndex("MovableObject1")
            && !item.GridBelongTo!.IsWall));
        (her.Enabled, her.Transform.Position) = (false, piece.Transform.Position + new Vector3(0, 0, 2));
        List<Material> Worn(Component one) => [.. one.Object.GetAllBelow<ModelRenderer>().SelectMany(static shape => shape.SharedMaterials)];
        List<Material>[] before = [Worn(her), Worn(other), Worn(piece)];

        rooms.TransparentController.DetectCameraToCharacter(Eye, her);
        rooms.TransparentController.StartChange(0.8f);
        await game.Frames(30);
        Assert.Equal(0, Material.Globals.Get<float>("_DormObjectAlpha"));
        Assert.Equal(before[0], Worn(her));
        Assert.All(Worn(other).Concat(Worn(piece)), material => Assert.Equal(rooms.TransparentController.transparentShader, material.Shader));
        var seen = Eye.Mask;
        rooms.ScreenshotRenderer.PrintScreen();
        Assert.Equal(Layers.GetMask("Sabrel", "UITop"), Eye.Mask);

        rooms.ScreenshotRenderer.StopPrintScreen();
        rooms.TransparentController.SetBack();
        Assert.Equal(seen, Eye.Mask);
        Assert.Equal(before, [Worn(her), Worn(other), Worn(piece)]);
    });

    [Fact]
    public void AtNightTheLampsAreLitAndTheCatIsUp() => GameClient.Play(async game =>
    {
        await Enter(game);
        var light = DormRenderSetting.GetInstance()!;
        var (cat, finish) = (Scenes.FindObject("Cat")!, Eye.Object.Get<Grading>()!);
        light.ChangeTime(false);
        var bloom = finish.Bloom;
        light.ChangeTime(true);
        await game.Frames(1);
        Assert.True(finish.Bloom > bloom && cat.Child("Awake")!.ActiveSelf && !cat.Child("Asleep")!.ActiveSelf);
        Assert.True(Material.Globals.Get<Vector4>("_Fog").X < 20);

        // What comes later knows the hour, too.
        var lamp = (await AddressableTools.LoadAssetAsync<SceneObject>("WarmLight.prefab"))!.Copy();
        Assert.True(lamp.Child("Night")!.ActiveSelf && !lamp.Child("Day")!.ActiveSelf);
        light.ChangeTime(false);
        Assert.Equal((bloom, true), (finish.Bloom, lamp.Child("Day")!.ActiveSelf));
    });

    [Fact]
    public void ABubbleStaysOverHerUntilEitherIsGone() => GameClient.Play(async game =>
    {
        await Enter(game);
        var signs = Core.GetSystem<DormUISystem>()!;
        var (her, other) = (new SceneObject("Her").Transform, new SceneObject("Other").Transform);
        RectTransform Bubble() => new SceneObject("Bubble", Rooms.uiCanvasControl!) { ActiveSelf = false }.Rect;
        var (first, second, third) = (Bubble(), Bubble(), Bubble());
        Assert.Equal([true, false, true, false], [signs.AddNeedFollowUI(first, her), signs.AddNeedFollowUI(second, her), signs.AddNeedFollowUI(third, other), signs.AddNeedFollowUI(null, her)]);

        her.Position = new Vector3(2, 1, 0);
        await game.Frames(2);
        var seen = Eye.WorldToScreen(her.Position);
        Assert.True(Vector2.Distance(new Vector2(seen.X, seen.Y), first.GetScreenCenter()) < 1);
        (first.Object.ActiveSelf, other.Object.ActiveSelf) = (false, false);
        await game.Frames(2);
        Assert.False(third.Object.ActiveSelf);
        Assert.True(signs.AddNeedFollowUI(second, her));

        var ended = 0;
        Assert.Equal([false, true, false], [signs.AddNeedCountDownUI(third, 0, null), signs.AddNeedCountDownUI(third, 1, () => ended++), signs.AddNeedCountDownUI(third, 1, null)]);
        await game.Frames(28);
        Assert.Equal((0, true), (ended, third.Object.ActiveSelf));
        await game.Frames(15);
        Assert.Equal((1, false), (ended, third.Object.ActiveSelf));
    });

    [Fact]
    public void ATouchIsToldToWhoeverWaits()
    {
        using var world = new World();
        var (touches, told) = (new DormInputSystem(), new List<string>());
        void Press(Vector2 pixel, bool isDown)
        {
            InputFeed.Touch(1, pixel, isDown);
            world.Step();
            touches.Update();
        }

        // A finger that was there before means something else.
        Press(Vector2.One, isDown: true);
        touches.AddClickDetect("late", null, () => told.Add($"late {touches.clickPosition.X}"));
        Press(Vector2.One, isDown: false);
        Assert.Empty(told);

        touches.AddClickDetect("late", null, () => told.Add("never"));
        touches.AddClickDetect("gone", () => touches.RemoveClickDetect("gone"), () => told.Add("never"));
        Press(new Vector2(5, 5), isDown: true);
        Press(new Vector2(9, 5), isDown: false);
        Assert.Equal(["late 9"], told);
        world.Step();
        touches.Update();
        Assert.Single(told);
    }

    /// <summary>The point in the middle of the room that is seen there.</summary>
    static Vector3 ThingAt(Vector2 pixel)
    {
        var ray = Eye.ScreenToRay(pixel);
        return ray.At(-ray.Origin.Z / ray.Direction.Z);
    }

    static void AssertSeen(Vector3 thing, Vector2 pixel)
    {
        var seen = Eye.WorldToScreen(thing);
        Assert.True(Vector2.Distance(new Vector2(seen.X, seen.Y), pixel) < Screen.Size.Y / 50, $"It is seen at {seen}, not {pixel}.");
    }

    static async Task Drag(GameClient game, Vector2 from, Vector2 way)
    {
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        InputFeed.MovePointer(from + way);
        await game.Frames(40);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        ButtonFunctionTools.OpenDormScene();
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await game.Until(static () => !LoadUI.IsWanted && Scenes.FindObject("FullScreen") is null);
    }
}

/*
 * Follows pointer input from InputFeed to the elements that receive it: taps, covering, masks,
 * disabled buttons, press animation, drags and the messages of failed taps. MakeButton creates
 * buttons that write their name to the shared log, and Expect compares the log and clears it, so
 * the order of events counts as well. Input takes effect as the world steps. A press begun with
 * world.Drag stays down until world.ReleaseMouse, which lets a test change the scene in between.
 */
namespace Engine.Tests;

public class PointerTests
{
    readonly List<string> log = [];

    Button MakeButton(Component parent, string name, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        var button = parent.AddChild<Button>(name, x, y, width, height);
        // The image gives the button a graphic, and hits are found through graphics.
        button.Add<Image>();
        button.Clicked = () => log.Add(name);
        return button;
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, log);
        log.Clear();
    }

    [Fact]
    public void TapOnDisabledButtonCanExplainWhy()
    {
        using var world = new World();
        var button = MakeButton(Screens.Canvas(), "done", 300, -200);
        button.DisabledTapped = () => log.Add("why not");
        world.Tap(button);
        Expect("done");
        button.Interactable = false;
        world.Tap(button);
        // The disabled tap raises this handler in place of Clicked, so "done" must not be logged
        // again.
        Expect("why not");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TapReachesTopmostGraphic(bool isSeenByCamera)
    {
        using var world = new World();
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.LocalAngles = new Vector3(20, 130, 0);
        var canvas = isSeenByCamera ? Screens.Canvas(CanvasMode.Camera, camera) : Screens.Canvas();
        var low = MakeButton(canvas, "low", 300, -200);
        var cover = canvas.AddChild<Group>("cover", 300, -200, 50, 50);
        // A depth scale of zero makes the matrix impossible to invert, and the cover must still be
        // hit.
        cover.Transform.LocalScale = new Vector3(1, 1, 0);
        // Being fully transparent does not let taps through; only BlocksHits on the group or
        // TakesHits on the graphic does.
        cover.Alpha = 0;
        var blocker = cover.Add<Image>();
        world.Tap(low);
        Expect();
        cover.BlocksHits = false;
        world.Tap(low);
        Expect("low");
        cover.BlocksHits = true;
        blocker.TakesHits = false;
        world.Tap(low);
        Expect("low");

        var nested = canvas.AddChild<Canvas>("nested", 0, 0, 1000, 1000);
        nested.Order = 1;
        var high = MakeButton(nested, "high", 320, -200);
        // Being last among its siblings does not lift low above the nested canvas, whose order is
        // higher.
        low.Transform.MoveToLast();
        world.Tap(low);
        Expect("high");
        // Hits are listed from front to back; passing a canvas limits them to that canvas and
        // leaves out the nested one.
        Assert.Equal([high.Get<Image>()!, low.Get<Image>()!], Hits.All(low.Rect.GetScreenCenter()));
        Assert.Equal([low.Get<Image>()!], Hits.All(low.Rect.GetScreenCenter(), canvas));
        Assert.Null(Hits.First(new Vector2(5, 5)));

        var window = canvas.AddChild<RectMask>("window", 0, 0, 200, 200);
        // The window reaches 100 units up from its centre. At 120 the row's middle, where it is
        // tapped, lies outside although its lower part is visible; at 90 the middle is inside.
        var row = MakeButton(window, "row", 0, 120);
        world.Tap(row);
        Expect();
        row.Rect.AnchoredPosition = new Vector2(0, 90);
        world.Tap(row);
        Expect("row");
    }

    [Fact]
    public void DisabledButtonStopsTapsWithoutClick()
    {
        using var world = new World();
        var canvas = Screens.Canvas();
        MakeButton(canvas, "behind");
        var group = canvas.AddChild<Group>("group", 0, 0, 500, 500);
        var button = MakeButton(group, "button");
        button.Clicked += () => log.Add("second");
        group.Interactable = false;
        // The disabled button still takes the tap, so "behind", at the same place, must not be
        // clicked either.
        world.Tap(button);
        group.Interactable = true;
        button.Interactable = false;
        world.Tap(button);
        Expect();
        Assert.Equal(0.45f, canvas.Items.All[1].Tint.A);
        // A call from code ignores Interactable and runs both handlers in the order they were
        // added.
        button.Click();
        Expect("button", "second");

        button.Interactable = true;
        world.Drag(button.Rect.GetScreenCenter());
        // Switching the button off forgets the press, so the release after switching it on again
        // is no click.
        button.Enabled = false;
        button.Enabled = true;
        world.ReleaseMouse();
        Expect();
        // The handler destroys its own button in the middle of the click; the later step shows
        // that the pointer code copes with the missing object.
        button.Clicked = () => button.Object.DestroyNow();
        world.Tap(button);
        Assert.True(!button.Exists());
        world.Step();
    }

    [Fact]
    public void SecondTapOfDoubleTapDoesNotReachNewElement()
    {
        using var world = new World();
        var canvas = Screens.Canvas();
        var goods = MakeButton(canvas, "goods");
        var answer = MakeButton(canvas, "answer");
        answer.Object.ActiveSelf = false;
        goods.Clicked += () => answer.Object.ActiveSelf = true;
        world.Tap(goods);
        TapAgain();
        // The second tap lands on the answer that has just appeared: it is ignored there, but also
        // kept from the button behind.
        Expect("goods");
        world.Step(20);
        // The next question shows a new button in the same place.
        answer.Clicked += () => (answer.Object.ActiveSelf, answer.Object.ActiveSelf) = (false, true);
        TapAgain();
        TapAgain();
        Expect("answer");
        world.Step(20);
        TapAgain();
        Expect("answer");

        void TapAgain()
        {
            // Press and release arrive in the same frame and must still count as one tap.
            InputFeed.Set(Key.MouseLeft, isDown: true);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            world.Step(2);
        }
    }

    [Fact]
    public void ButtonShrinksInFrameOfPressAndSpringsBack()
    {
        using var world = new World();
        var canvas = Screens.Canvas();
        var button = MakeButton(canvas, "button", 100);
        var corner = button.AddChild<Image>("corner", 50, 50, 2, 2);
        // Game time stands still, yet the press animation has to run.
        Clock.Scale = 0;
        world.Drag(button.Rect.GetScreenCenter());
        Look(0.84f, 48);
        InputFeed.MovePointer(Vector2.Zero);
        world.Step(2);
        // Off the button the look springs back gradually, so after two steps the brightness lies
        // between pressed and normal.
        Assert.InRange(canvas.Items.All[1].Tint.R, 0.85f, 0.99f);
        InputFeed.MovePointer(button.Rect.GetScreenCenter());
        world.Step(2);
        Look(0.84f, 48);
        world.ReleaseMouse();
        world.Step(4);
        Look(1, 50);
        // Leaving and coming back before the release still makes a click here.
        Expect("button");

        void Look(float brightness, float x)
        {
            Assert.Equal(new Color(brightness, brightness, brightness), canvas.Items.All[1].Tint);
            // The button's centre is at 1060 and the child 50 to its right. Pressed, it is drawn
            // at 48, a scale of 0.96, while its transform stays at 1110: the shrinking affects
            // drawing alone and does not move objects.
            Assert.Equal(1060 + x, canvas.Items.All[1].World.Translation.X, 0.01f);
            Assert.Equal(1110, corner.Transform.Position.X, 0.01f);
        }
    }

    /// <summary>
    /// Records the pointer events that reach its object. A drag entry holds the move since the last
    /// event and the distance from the press; an up entry tells whether a drag was going on.
    /// </summary>
    class Listener : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDragBegin, IDrag, IDragEnd
    {
        public List<string> Log = [];

        public void OnPointerDown(PointerEvent pointer) => Log.Add($"{Name} down");
        public void OnPointerUp(PointerEvent pointer) => Log.Add($"{Name} up {pointer.IsDragging}");
        public void OnPointerEnter(PointerEvent pointer) => Log.Add($"{Name} enter");
        public void OnPointerExit(PointerEvent pointer) => Log.Add($"{Name} exit");
        public void OnDragBegin(PointerEvent pointer) => Log.Add($"{Name} begin");
        public void OnDrag(PointerEvent pointer) => Log.Add($"{Name} drag {pointer.Move.X} of {(pointer.Position - pointer.PressPosition).X}");
        public void OnDragEnd(PointerEvent pointer) => Log.Add($"{Name} end");
    }

    [Fact]
    public void DragGoesToParentAndCancelsTap()
    {
        using var world = new World();
        var list = Screens.Canvas().AddChild<Listener>("list", 0, 0, 400, 400);
        list.Add<Image>();
        list.Log = log;
        var button = MakeButton(list, "button");
        var events = button.Add<PointerEvents>();
        events.Up = _ => log.Add("lifted");
        events.Clicked = _ => log.Add("heard");
        var start = button.Rect.GetScreenCenter();
        // Six pixels are still a tap. The list hears that the pointer entered, but not the press,
        // which the button takes.
        world.Drag(start, start + new Vector2(6, 0));
        Expect("list enter");
        world.ReleaseMouse();
        Expect("lifted", "button", "heard");

        world.Drag(start, start + new Vector2(6, 0), start + new Vector2(14, 0), start + new Vector2(500, 0));
        // At 14 pixels the drag goes to the list, and the button is released at once without a
        // click. The first move is 8 because the pointer was already at 6. At 500 it has left the
        // list, which still receives the drag.
        Expect("list begin", "lifted", "list drag 8 of 14", "list exit", "list drag 486 of 500");
        world.ReleaseMouse();
        Expect("list end");

        button.Clicked += () => button.Object.ActiveSelf = false;
        world.Tap(button);
        // The button's own handler hides it, but the other listener on the same object is still
        // called.
        Expect("list enter", "lifted", "button", "heard");
        button.Object.ActiveSelf = true;
        // A button ignores taps just after it has appeared.
        world.Step(20);

        // With a drag handler on the button's object the list no longer gets the drag, and
        // "lifted" comes at the release rather than at the start of the drag.
        events.Dragged = _ => log.Add("dragged");
        world.Drag(start, start + new Vector2(20, 0));
        world.ReleaseMouse();
        Expect("dragged", "lifted");
        events.Clear();
        // This point lies beside the button, so the list takes the press itself; its up event
        // comes before the end of the drag and reports that one was going on.
        world.Drag(start + new Vector2(100, 0), start + new Vector2(120, 0));
        world.ReleaseMouse();
        Expect("list down", "list begin", "list drag 20 of 20", "list up True", "list end");
    }

    [Fact]
    public void FailedTapSuggestsObjectWithSimilarName()
    {
        using var world = new World();
        var box = Screens.Canvas().AddChild<Image>("Box", 0, 0, 300, 300);
        box.AddChild<Button>("Buy", 0, 0, 100, 50).Object.Add<Image>();
        // Added after the button and larger than it, so it covers the point that would be tapped.
        box.AddChild<Image>("Curtain", 0, 0, 200, 200);
        Assert.Equal("There is no \"Box/Buj\" to tap; the nearest is \"Box/Buy\".", Fail("Box/Buj"));
        Assert.Equal("\"Box/Buy\" cannot be tapped: it moves, or is covered by Curtain.", Fail("Box/Buy"));
        // The row lies far outside its mask, where waiting cannot help, so the message advises
        // scrolling.
        box.AddChild<RectMask>("List", 0, 0, 100, 100).AddChild<Image>("LastRow", 0, -5000, 100, 50);
        Assert.Contains("scroll first", Fail("List/LastRow"));

        // The short timeout keeps the test quick, since the tap keeps waiting for its target until
        // the time is up.
        string Fail(string path) => Assert.Throws<TimeoutException>(() => world.Run(() => InputFeed.Tap(path, timeout: 0.05))).Message;
    }
}

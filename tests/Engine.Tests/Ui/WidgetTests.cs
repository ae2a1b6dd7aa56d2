/*
 * Builds small user interfaces, feeds them simulated pointer input and checks the values, layout
 * and events that result. Each test creates a World before anything else, because that resets the
 * engine, then puts widgets on a canvas from Screens. Input and layout take effect as the world
 * steps through frames. Callbacks append to one shared log, and Expect compares and empties it, so
 * the order of taps, steps and Expect calls matters. The test framework makes a new instance for
 * each test, so the log starts empty.
 */
namespace Engine.Tests;

public class WidgetTests
{
    readonly List<string> log = [];

    /// <summary>
    /// Compares the whole log, in order, and then empties it, so each call covers only the events
    /// since the previous one. Without arguments it asserts that nothing was raised.
    /// </summary>
    void Expect(params string[] expected)
    {
        Assert.Equal(expected, log);
        log.Clear();
    }

    static T Visible<T>(Component parent, string name, float x, float y, float width, float height) where T : Component, new()
        => Visible<T>(parent.Object, name, x, y, width, height);

    /// <summary>
    /// Puts an Image on the widget's own object. The widgets that these tests tap or drag are built
    /// this way.
    /// </summary>
    static T Visible<T>(SceneObject parent, string name, float x, float y, float width, float height) where T : Component, new()
    {
        var widget = parent.AddChild<T>(name, x, y, width, height);
        widget.Add<Image>();
        return widget;
    }

    [Fact]
    public void PreviousToggleOfGroupRaisesItsEventFirst()
    {
        using var world = new World();
        var group = Screens.Canvas().AddChild<ToggleGroup>("group", 0, 0, 400, 100);
        // The centers are 100 apart and the toggles 80 wide, so a tap at a center hits exactly one
        // of them.
        var toggles = Enumerable.Range(0, 3).Select(i => Visible<Toggle>(group, $"{i}", i * 100, 0, 80, 80)).ToList();
        toggles[0].Mark = toggles[0].AddChild<Image>("mark", 0, 0, 10, 10).Object;
        foreach (var toggle in toggles) toggle.Changed = isOn => log.Add($"{toggle.Name} {isOn}");
        world.Tap(toggles[0]);
        Expect("0 True");
        Assert.True(toggles[0].Mark!.ActiveSelf);
        world.Tap(toggles[1]);
        // The group switches the old toggle off before the new one reports, so a handler for "on"
        // finds no other toggle on.
        Expect("0 False", "1 True");
        Assert.False(toggles[0].Mark!.ActiveSelf);
        // While the group does not allow an empty selection, a tap on the toggle that is on
        // changes nothing and raises nothing.
        world.Tap(toggles[1]);
        Expect();

        // The quiet change also switches off toggle 1, again without an event.
        toggles[2].SetQuietly(true);
        Expect();
        Assert.False(toggles[1].IsOn);
        // Code may switch off the last toggle even though a tap may not. The second assignment
        // changes nothing, so "2 False" is logged once.
        toggles[2].IsOn = false;
        toggles[2].IsOn = false;
        toggles[0].IsOn = true;
        Expect("2 False", "0 True");
        group.AllowsNone = true;
        world.Tap(toggles[0]);
        Expect("0 False");
    }

    [Fact]
    public void SliderFollowsFingerWithinItsLimits()
    {
        using var world = new World();
        var slider = Visible<Slider>(Screens.Canvas(), "slider", 0, 0, 200, 20);
        slider.Knob = slider.AddChild<Image>("knob", 0, 0, 40, 40).Rect;
        (slider.Value, slider.Min, slider.Max) = (15, 10, 20);
        // The value was assigned before its limits, and must survive that order.
        Assert.Equal(15, slider.Value);
        // The handler changes the value again while the event is being raised. This ends because
        // an assignment of the same value raises no event.
        slider.Changed = value =>
        {
            log.Add($"{value}");
            slider.Value = MathF.Round(value);
        };
        slider.SetQuietly(12);
        Expect();
        var knob = slider.Knob.GetScreenCenter();
        // The width of 200 covers the range from 10 to 20, so one unit is 20 wide. The value 12
        // lies 2 units, or 40, from the left edge at -100, which is -60 from the center.
        Assert.Equal(slider.Rect.GetScreenCenter() - new Vector2(60, 0), knob);

        // The press is 5 beside the knob's center and must not make the knob jump. The move from 5
        // to 27 is 22, or 1.1 units, which gives 13.1; the handler then rounds it to 13. The last
        // move goes far beyond the end and stops at 20.
        world.Drag(knob + new Vector2(5, 0), knob + new Vector2(27, 0), knob + new Vector2(900, 0));
        Expect("13.1", "13", "20");
        world.ReleaseMouse();
        slider.Interactable = false;
        world.Tap(slider);
        // The value is already at the upper limit of 20, so 99 is limited to the same value and
        // raises no event.
        slider.Value = 99;
        Expect();
    }

    /// <summary>
    /// Makes a view 400 high with a linked scrollbar. The content hangs from the top edge, so its
    /// anchored Y is 0 at the start and grows by the distance scrolled, while Position.Y falls from
    /// 1 to 0.
    /// </summary>
    static ScrollView MakeList(float contentHeight, out Scrollbar bar)
    {
        var canvas = Screens.Canvas();
        var view = Visible<ScrollView>(canvas, "view", 0, 0, 300, 400);
        view.Add<RectMask>();
        view.Content = Visible<Image>(view, "content", 0, 0, 300, contentHeight).Rect;
        view.Content.Pivot = view.Content.AnchorMin = view.Content.AnchorMax = new Vector2(0.5f, 1);
        view.UpBar = bar = canvas.AddChild<Scrollbar>("bar", 200, 0, 20, 400);
        return view;
    }

    [Fact]
    public void ContentThatNoLongerFitsIsShownFromItsStart()
    {
        using var world = new World();
        var view = MakeList(360, out _);
        // Centered anchors, unlike those of MakeList, put content that fits in the middle. When
        // the view shrinks, its start is then hidden unless the view scrolls there.
        view.Content.Pivot = view.Content.AnchorMin = view.Content.AnchorMax = new Vector2(0.5f);
        world.Step(30);
        view.Object.Rect.Height = 200;
        world.Step();
        Assert.Equal(1, view.Position.Y, 0.001f);

        view.Position = Vector2.Zero;
        view.Object.Rect.Height = 100;
        world.Step();
        // At the end, the content of 360 is 80 above the center of the view of 200. In a view of
        // 100 the end is at 130, so the same offset gives (130 - 80) / 260, about 0.19. The range
        // rules out a jump to the start.
        Assert.InRange(view.Position.Y, 0, 0.5f);
    }

    [Fact]
    public void ScrolledListKeepsMovingAndSpringsBackAtItsEnd()
    {
        using var world = new World();
        var view = MakeList(2000, out var bar);
        var button = Visible<Button>(view.Content.Object, "button", 0, 900, 100, 100);
        button.Clicked = () => log.Add("clicked");
        world.Step();
        // The view shows 400 of 2000, hence the size 0.2.
        Assert.Equal((0.2f, 1), (bar.Size, bar.Value));

        var start = button.Rect.GetScreenCenter();
        world.Drag(start, start + new Vector2(0, 20), start + new Vector2(30, 60), start + new Vector2(30, 100));
        // The content follows the finger's full 100 upward, and the 30 sideways are ignored.
        Assert.Equal(new Vector2(0, 100), view.Content.AnchoredPosition);
        world.ReleaseMouse();
        // The press began on the button, but it became a drag, so the release must not click.
        Expect();
        world.Step(60);
        Assert.InRange(view.Content.AnchoredPosition.Y, 200, 600);
        Assert.Equal(view.Position.Y, bar.Value);

        // The start is a fixed point on the screen, not the button's present place. Pulling 1500
        // down from at most 600 would reach -900 or beyond if the content followed fully, but past
        // its start it must lag and stay within the view's height of 400.
        world.Drag(start, start - new Vector2(0, 20), start - new Vector2(0, 1500));
        Assert.InRange(view.Content.AnchoredPosition.Y, -399, -100);
        world.ReleaseMouse();
        world.Step(60);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.001f);

        view.Content.AnchoredPosition = new Vector2(0, 10_000);
        world.Step(60);
        Assert.Equal(0, view.Position.Y, 0.001f);
        bar.Value = 0.5f;
        world.Step();
        // The hidden length is 2000 - 400 = 1600, and half of it is 800.
        Assert.Equal(800, view.Content.AnchoredPosition.Y);
        InputFeed.MovePointer(start);
        InputFeed.Scroll(new Vector2(0, -100));
        world.Step(60);
        Assert.Equal(1600, view.Content.AnchoredPosition.Y);

        // The content is now shorter than the view while still scrolled to 1600, so it must return
        // to its start and the bar must stop running.
        view.Content.Height = 100;
        world.Step(60);
        Assert.Equal((1, 1), (bar.Size, view.Position.Y));
        Assert.False(bar.IsRunning);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 0.001f);
    }

    class Numbers(int count) : IListSource
    {
        /// <summary>
        /// Counts each call, including those that fill a reused cell again, so that the test can
        /// limit the work done.
        /// </summary>
        public int FilledCells;

        public int GetItemCount() => count;

        public void SetCell(SceneObject cell, int index)
        {
            FilledCells++;
            cell.Name = $"{index}";
        }
    }

    [Fact]
    public void LongListReusesItsCells()
    {
        using var world = new World();
        var view = MakeList(0, out _);
        view.Content.Object.Add<ColumnLayout>().Spacing = 10;
        view.Content.Object.Add<SizeFitter>().FitsHeight = true;
        var list = view.Add<RecycledList>();
        var template = SceneObject.Unplaced("cell", isRect: true);
        template.Rect.Size = new Vector2(300, 90);
        list.Cell = template;
        var numbers = new Numbers(100);
        list.Source = numbers;
        list.Reload();
        world.Step();
        // The height covers all items, 100 * 90 + 99 * 10 = 9990, although only six cells exist.
        Assert.Equal(9990, view.Content.Height);
        Assert.Equal(["0", "1", "2", "3", "4", "5"], view.Content.Children.Select(cell => cell.Name));

        // One cell grows by 200, and the total must include that: 10,190. The position 0.505 hides
        // 0.495 * 9790, about 4846, above the view, so its center is at 5046. Cell 48 covers 5000
        // to 5090.
        list.Cells[0].Rect.Height = 290;
        view.Position = new Vector2(0, 0.505f);
        world.Step(2);
        Assert.Equal(10_190, view.Content.Height);
        var middle = list.Cells.Single(cell => cell.Value.Rect.Contains(view.Object.Rect.GetScreenCenter(), null));
        Assert.Equal("48", middle.Value.Name);
        Assert.InRange(view.Content.Children.Count, 8, 10);
        // Jumping to the middle must not fill the cells that were skipped.
        Assert.InRange(numbers.FilledCells, 10, 20);

        list.Source = new Numbers(1);
        list.Reload();
        world.Step(60);
        Assert.Equal("0", Assert.Single(view.Content.Children).Name);
        Assert.Equal(90, view.Content.Height);
    }

    [Fact]
    public void TapOnListItemSelectsDropdownOption()
    {
        using var world = new World();
        var canvas = Screens.Canvas();
        var dropdown = Visible<Dropdown>(canvas, "dropdown", 0, 200, 200, 60);
        dropdown.Label = dropdown.AddChild<Text>("label", 0, 0, 200, 60);
        dropdown.List = dropdown.AddChild<ColumnLayout>("list", 0, -200, 200, 300).Rect;
        dropdown.List.Object.ActiveSelf = false;
        dropdown.Row = Visible<Toggle>(dropdown.List.Object, "row", 0, 0, 200, 60);
        dropdown.Row.AddChild<Text>("text", 0, 0, 200, 60);
        dropdown.Row.Object.ActiveSelf = false;
        dropdown.Changed = value => log.Add($"{value} {dropdown.Choice}");
        dropdown.Options = ["甲", "乙", "丙"];
        dropdown.SetQuietly(1);
        Assert.Equal("乙", dropdown.Label.Value);
        // Added last, this button covers the dropdown and takes the first tap. MoveToFirst then
        // puts it behind, so the next tap opens the list.
        var below = Visible<Button>(canvas, "below", 0, 0, 1900, 700);
        below.Clicked = () => log.Add("below");

        world.Tap(dropdown);
        Assert.False(dropdown.IsOpen);
        below.Transform.MoveToFirst();
        world.Tap(dropdown);
        // The inactive template row is also a child of the list, so it is filtered out.
        var rows = dropdown.List.Children.Select(child => child.Object.Get<Toggle>()!).Where(row => row.Object.ActiveSelf).ToList();
        Assert.Equal([false, true, false], rows.Select(row => row.IsOn));
        world.Tap(rows[2]);
        Expect("below", "2 丙");
        Assert.False(dropdown.IsOpen);

        world.Tap(dropdown);
        // A tap outside the list closes it. The next Expect also shows that this tap raised no
        // event.
        InputFeed.MovePointer(new Vector2(100, 500));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        world.Step(2);
        Assert.False(dropdown.IsOpen);

        // Near the lower edge of the screen, the list moves up until it is completely visible.
        var position = dropdown.List.AnchoredPosition;
        dropdown.Transform.LocalPosition -= new Vector3(0, 500, 0);
        dropdown.Open();
        Assert.Equal(0, dropdown.List.GetScreenArea().Min.Y, 0.1f);
        dropdown.Close();
        // Closing undoes the shift, so it cannot add up over several openings.
        Assert.Equal(position, dropdown.List.AnchoredPosition);
        // The choice was 2, which no longer exists. The label changes to the remaining option
        // without an event.
        dropdown.Options = ["丁"];
        Expect();
        Assert.Equal("丁", dropdown.Label.Value);
        world.Tap(dropdown);
        Assert.Equal("丁", dropdown.List.Object.GetAllBelow<Text>().Single().Value);

        // The rows of the open list no longer match the options, so a tap would select the wrong one.
        Assert.True(dropdown.IsOpen);
        dropdown.Options = ["甲", "丙"];
        Assert.False(dropdown.IsOpen);
    }

    [Fact]
    public void RowsHideTheirTemplateAndReuseClearedRows()
    {
        using var world = new World();
        var list = Screens.Canvas().AddChild<Image>("list", 0, 0, 200, 200);
        var rows = new Rows<Text>(Visible<Text>(list, "row", 0, 0, 200, 20));
        foreach (var texts in new[] { new[] { "甲", "乙" }, ["丙"] })
        {
            rows.Clear();
            foreach (var text in texts) rows.Add().Value = text;
            world.Step();
            Assert.Equal(texts, list.Object.GetAllBelow<Text>().Select(row => row.Value));
        }
        // The template and two rows: the second pass reused a cleared row instead of adding a
        // third.
        Assert.Equal(3, list.Transform.Children.Count);
    }

    [Fact]
    public void WidgetTweenEndsAtExactValue()
    {
        using var world = new World();
        var text = Screens.Canvas().AddChild<Text>("text", 5, 7, 200, 60);
        // A float cannot hold 123,456,789 exactly, so the last text shows whether the end value is
        // kept without rounding.
        text.CountTo(0, 123_456_789, 1, "+{0}");
        text.Transform.Shake(0.7f, new Vector3(20, 0, 0), maxDeviation: 0, fades: false);
        world.Step(2);
        Assert.Matches(@"^\+[1-9]\d+$", text.Value);
        var xs = new List<float>();
        for (var i = 0; i < 30; i++)
        {
            world.Step();
            xs.Add(text.Rect.AnchoredPosition.X - 5);
            Assert.Equal(7, text.Rect.AnchoredPosition.Y, 0.001f);
        }
        // The shake must come near 20 on both sides but not exceed it. After 32 frames of 1/30
        // second both effects are over, and the text is back at exactly 5.
        Assert.InRange(xs.Max(), 15, 20);
        Assert.InRange(xs.Min(), -20, -15);
        Assert.Equal(("+123456789", 5), (text.Value, text.Rect.AnchoredPosition.X));
    }
}

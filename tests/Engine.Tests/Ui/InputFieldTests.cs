/*
 * Drives an InputField with simulated text, keys, pointer and input method reports, and checks its
 * value, its label and the order of its events. Make assembles a field whose Changed and Ended
 * handlers write to a log, and Expect compares that log and empties it, so each call covers only
 * what happened since the last clearing. Input from InputFeed is queued and takes effect during
 * world.Step; feeding several inputs before one step imitates a long frame. Focus, Value and
 * SetQuietly act on the field directly.
 */
using SDL;

namespace Engine.Tests;

public class InputFieldTests
{
    readonly List<string> log = [];

    InputField Make(float width = 400)
    {
        // The object stays unplaced until its image, label, hint and handlers are set, and only
        // then joins a canvas.
        var made = SceneObject.Unplaced("field", isRect: true);
        made.Rect.Size = new Vector2(width, 60);
        made.Add<Image>();
        var field = made.Add<InputField>();
        field.Label = made.AddChild<Text>("label", 0, 0, width, 60);
        field.Hint = made.AddChild<Text>("hint", 0, 0, width, 60);
        field.Changed = value => log.Add(value);
        field.Ended = value => log.Add($"end {value}");
        made.Transform.SetParent(Screens.Canvas().Transform, keepWorld: false);
        return field;
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, log);
        log.Clear();
    }

    static void Type(World world, string text)
    {
        InputFeed.Type(text);
        world.Step();
    }

    /// <summary>
    /// The keys go down together in one step and up in the next, so a modifier listed with a letter
    /// works as a chord.
    /// </summary>
    static void Press(World world, params Key[] keys)
    {
        foreach (var key in keys) InputFeed.Set(key, isDown: true);
        world.Step();
        foreach (var key in keys) InputFeed.Set(key, isDown: false);
        world.Step();
    }

    [Fact]
    public void TypingRaisesChangedUntilPlayerLeavesField()
    {
        using var world = new World();
        var field = Make();
        // Nothing has focus yet, so this text must be lost; otherwise it would show up in the
        // first Expect.
        Type(world, "unheard");
        world.Tap(field);
        Type(world, "你");
        // The field has a single line, so the line break is dropped and the rest arrives as one
        // change.
        Type(world, "好\n嗎");
        Expect("你", "你好嗎");
        Assert.Equal("你好嗎", field.Label.Value);
        Assert.False(field.Hint!.Enabled);

        Press(world, Key.Left);
        Press(world, Key.Backspace);
        Press(world, Key.Delete);
        // The caret is now at the end with nothing left to delete, so this second Delete raises no
        // event.
        Press(world, Key.Delete);
        Expect("你嗎", "你");
        field.Value = "由程式";
        // Replaces the value without raising Changed, yet Ended later reports it.
        field.SetQuietly("靜靜");
        Expect("由程式");
        Press(world, Key.Enter);
        Expect("end 靜靜");
        Assert.False(field.IsFocused);

        world.Tap(field);
        Type(world, "x");
        // Escape drops the "x" and ends with the value the field had when it got focus.
        Press(world, Key.Escape);
        Assert.Equal("end 靜靜", log[^1]);
        log.Clear();
        field.Focus();
        InputFeed.Type("！");
        InputFeed.MovePointer(Vector2.Zero);
        // The press away from the field comes in the same frame as the text, which must still be
        // delivered before the field ends. The typed mark replaces the old value, as the log shows
        // it alone.
        InputFeed.Set(Key.MouseLeft, isDown: true);
        world.Step(2);
        Expect("！", "end ！");
        field.Interactable = false;
        field.Focus();
        Assert.Null(InputField.Focused);
    }

    /// <summary>
    /// Text and keys must be applied in the order they came: "ab", Backspace to "a", then "c" gives
    /// "ac". Applying all text first would give "ab", and the key first "abc".
    /// </summary>
    [Fact]
    public void KeyInLongFrameEditsOnlyTextTypedBeforeIt()
    {
        using var world = new World();
        var field = Make();
        field.Focus();
        InputFeed.Type("ab");
        InputFeed.Set(Key.Backspace, isDown: true);
        InputFeed.Set(Key.C, isDown: true);
        InputFeed.Type("c");
        InputFeed.Set(Key.Backspace, isDown: false);
        world.Step(2);
        Assert.Equal("ac", field.Value);
    }

    /// <summary>Some systems also report the keys that the input method uses.</summary>
    [Fact]
    public void KeysOfInputMethodDoNotEditTextAndUnconfirmedTextIsKept()
    {
        using var world = new World();
        var field = Make();
        field.Focus();
        Type(world, "小！");
        Press(world, Key.Left);
        Compose(Key.A, "ㄇ");
        // Backspace here only empties the composition; it must not delete the character before the
        // caret. Unconfirmed text raises no Changed, so the log holds just the typed text.
        Compose(Key.Backspace, "");
        Expect("小！");
        Press(world, Key.Delete);
        Expect("小");
        Compose(Key.A, "ㄇ");
        // Escape cancels the composition alone; the field keeps its focus and raises nothing.
        Compose(Key.Escape, "");
        Expect();
        Assert.True(field.IsFocused);

        Compose(Key.A, "明");
        Compose(Key.Left, "明");
        Compose(Key.Enter, "名");
        // Enter confirms the word: it arrives as typed text while the composition becomes empty,
        // which makes one change and does not end the field.
        Compose(Key.Enter, "", typed: "名");
        Expect("小名");
        Compose(Key.A, "人");
        // The label already shows the unconfirmed character although Changed has not been raised
        // for it.
        Assert.Equal("小名人", field.Label.Value);
        InputFeed.MovePointer(Vector2.Zero);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        world.Step(2);
        // Leaving the field turns the unconfirmed character into part of the value, so Changed
        // comes before Ended.
        Expect("小名人", "end 小名人");
        field.Focus();
        Press(world, Key.Enter);
        Expect("end 小名人");

        // Feeds one keystroke as a system with an input method may report it: the key goes down,
        // confirmed text arrives, the composition changes, and the key goes up.
        void Compose(Key key, string composition, string typed = "")
        {
            InputFeed.Set(key, isDown: true);
            if (typed != "") InputFeed.Type(typed);
            InputFeed.Compose(composition, 0, composition.Length);
            InputFeed.Set(key, isDown: false);
            world.Step(2);
        }
    }

    /// <summary>In a long frame, the input method reports a change after the tap that has ended the composition.</summary>
    [Fact]
    public void LateReportOfInputMethodDoesNotReachNextField()
    {
        using var world = new World();
        var (first, second) = (Make(), Make());
        first.Focus();
        InputFeed.Compose("ㄇ", 0, 1);
        world.Step();
        InputFeed.Compose("明", 0, 1);
        // Moving focus keeps the composition of the last step in the first field. The newer report
        // is still queued, and the next step must drop it rather than show it in the second field.
        second.Focus();
        world.Step();
        Assert.Equal(("ㄇ", ""), (first.Value, second.Label.Value));
    }

    /// <summary>
    /// Only key events are sent, with no text events, so the field must derive the characters from
    /// the keys. The letter, Caps Lock and the digits held with Ctrl or Shift add nothing, which
    /// leaves "-109.5".
    /// </summary>
    [Fact]
    public void NumericFieldTakesNumberFromKeys()
    {
        using var world = new World();
        var field = Make();
        field.IsNumeric = true;
        field.Focus();
        foreach (var key in new[]
        {
            SDL_Scancode.SDL_SCANCODE_MINUS, SDL_Scancode.SDL_SCANCODE_1, SDL_Scancode.SDL_SCANCODE_KP_0, SDL_Scancode.SDL_SCANCODE_KP_9,
            SDL_Scancode.SDL_SCANCODE_PERIOD, SDL_Scancode.SDL_SCANCODE_5, SDL_Scancode.SDL_SCANCODE_A, SDL_Scancode.SDL_SCANCODE_CAPSLOCK,
        })
            Report(key);
        Report(SDL_Scancode.SDL_SCANCODE_2, SDL_Keymod.SDL_KMOD_LCTRL);
        Report(SDL_Scancode.SDL_SCANCODE_3, SDL_Keymod.SDL_KMOD_LSHIFT);
        world.Step();
        Assert.Equal("-109.5", field.Value);

        static void Report(SDL_Scancode key, SDL_Keymod modifier = 0)
        {
            var press = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = key, mod = modifier, down = true };
            WindowInput.Report(new SDL_Event { key = press }, density: 1);
        }
    }

    [Fact]
    public void ListenerCanShortenTypedText()
    {
        using var world = new World();
        var field = Make();
        // Runs after the logging handler and sets the value from inside Changed, which raises
        // Changed again with the shortened text. The second round assigns an equal value and
        // raises nothing, which is what ends the recursion.
        field.Changed += value => field.Value = value[..Math.Min(value.Length, 3)];
        field.Focus();
        Type(world, "abcdef");
        Type(world, "g");
        Expect("abcdef", "abc", "abcg", "abc");

        field.Changed = null;
        field.Limit = 6;
        // The limit counts UTF-16 units: "abcd" uses four and the first emoji two, so the second
        // no longer fits. It is dropped whole instead of being split, and Backspace likewise
        // removes both units of a pair.
        Type(world, "d😀😀");
        Assert.Equal("abcd😀", field.Value);
        Press(world, Key.Backspace);
        Assert.Equal("abcd", field.Value);
    }

    [Fact]
    public void TextCanBeSelectedCopiedAndPasted()
    {
        using var world = new World();
        var field = Make();
        // The tags must be treated as plain characters here, so that selecting and copying return
        // them unchanged.
        field.SetQuietly("<b>霧途</b>");
        var left = field.Rect.GetScreenCenter() - new Vector2(199, 0);
        world.Drag(left, left + new Vector2(300, 0));
        world.ReleaseMouse();
        Press(world, Key.LeftControl, Key.C);
        Assert.Equal("<b>霧途</b>", Clipboard.Text);
        // Drops the selection and leaves the caret at its end; otherwise the paste would replace
        // the text instead of following it.
        Press(world, Key.Right);
        Press(world, Key.LeftControl, Key.V);
        Assert.Equal("<b>霧途</b><b>霧途</b>", field.Value);
        Press(world, Key.Home);
        Press(world, Key.LeftShift, Key.End);
        Press(world, Key.LeftControl, Key.X);
        Assert.Equal("", field.Value);
        field.HasLines = true;
        Clipboard.Text = "一\r\n二";
        Press(world, Key.LeftControl, Key.V);
        // A field with lines keeps the break but turns the pasted "\r\n" into "\n".
        Assert.Equal("一\n二", field.Value);
    }

    /// <summary>The mouse moves by two pixels during each tap, as a hand does.</summary>
    [Fact]
    public void TypedNumberReplacesTheOldOneAfterUnsteadyTap()
    {
        using var world = new World();
        var field = Make();
        field.SelectsAllOnTap = true;
        field.SetQuietly("0.17");
        var inText = field.Rect.GetScreenCenter() - new Vector2(185, 0);
        // Moving inside the text while pressed could select a few digits; with SelectsAllOnTap the
        // whole number must be selected, also when the field already has focus and is tapped
        // twice.
        Tap();
        Type(world, "15");
        Assert.Equal("15", field.Value);
        Tap();
        Tap();
        Type(world, "2");
        Assert.Equal("2", field.Value);

        void Tap()
        {
            world.Drag(inText, inText + new Vector2(2, 0));
            world.ReleaseMouse();
        }
    }

    [Fact]
    public void LongTextScrollsToCaret()
    {
        using var world = new World();
        var field = Make(100);
        field.Focus();
        Type(world, "一二三四五六七八九十");
        // The text is wider than the field, so the caret has to stay at the right edge, about 100
        // units from the left.
        Assert.InRange(CaretX(), 99, 100.1f);
        Press(world, Key.Home);
        Assert.Equal(0, CaretX(), 0.01f);
        InputFeed.Set(Key.Right, isDown: true);
        // Holding the key repeats it, which carries the caret through the ten characters back to
        // the end.
        world.Step(40);
        Assert.InRange(CaretX(), 99, 100.1f);
        Press(world, Key.Enter);
        // Ending the edit undoes the scrolling, so the text shows from its start again.
        Assert.Equal(Vector2.Zero, field.Label.Rect.AnchoredPosition);

        float CaretX()
        {
            var marks = field.Object.Child("Marks")!.Get<Graphic>()!;
            var triangles = new TriangleList();
            marks.Build(triangles);
            // Takes the first vertex of the marks to world space and back into the field's space,
            // so the label's scrolling is included. Adding 50, half the width given to Make,
            // measures from the left edge instead of the centre.
            return field.Rect.ToLocal(marks.Rect.ToWorld(triangles.Vertices[0].Position)).X + 50 + 1.25f;
        }
    }
}

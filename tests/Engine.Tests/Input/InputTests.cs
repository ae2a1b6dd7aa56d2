/*
 * Feeds raw input events to the engine and compares what the game then sees frame by frame. Events
 * wait until the world steps, and a step takes up only as many as the game can still tell apart,
 * so one batch can spread over several frames. A test therefore queues its events, steps a world
 * of its own and reads Input, which shows the state of the latest step.
 */
using SDL;

namespace Engine.Tests;

public class InputTests
{
    [Fact]
    public void QuickClickKeepsItsPosition()
    {
        using var world = new World();
        // All six events arrive before the first frame. The press, the release and the second
        // press get a frame each, and each frame shows the pointer where it was at that event: 10,
        // 90, then 300.
        InputFeed.MovePointer(new Vector2(10, 20));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.MovePointer(new Vector2(90, 20));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        InputFeed.MovePointer(new Vector2(300, 20));
        InputFeed.Set(Key.MouseLeft, isDown: true);

        Expect(new Vector2(10, 20), new Touch(0, new Vector2(10, 20), TouchPhase.Began));
        Assert.True(Input.WasPressed(Key.MouseLeft) && Input.IsDown(Key.MouseLeft));
        Expect(new Vector2(90, 20), new Touch(0, new Vector2(90, 20), TouchPhase.Ended));
        Assert.True(Input.WasReleased(Key.MouseLeft) && !Input.IsDown(Key.MouseLeft));
        Expect(new Vector2(300, 20), new Touch(0, new Vector2(300, 20), TouchPhase.Began));
        Expect(new Vector2(300, 20), new Touch(0, new Vector2(300, 20), TouchPhase.Stationary));
        Assert.False(Input.WasPressed(Key.MouseLeft));
        // A second finger and a move of the pointer don't conflict, so one frame reports both.
        InputFeed.Touch(1, Vector2.One, isDown: true);
        InputFeed.MovePointer(Vector2.Zero);
        Expect(Vector2.Zero, new Touch(0, Vector2.Zero, TouchPhase.Moved), new Touch(1, Vector2.One, TouchPhase.Began));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        // This step takes up the release and is not compared. One frame later, touch 0 must be
        // gone from the list.
        world.Step();
        Expect(Vector2.Zero, new Touch(1, Vector2.One, TouchPhase.Stationary));

        void Expect(Vector2 pointer, params Touch[] touches)
        {
            world.Step();
            Assert.Equal(pointer, Input.Pointer);
            Assert.Equal(touches, Input.Touches);
        }
    }

    /// <summary>
    /// At a low frame rate, clicks between the first and the last one are skipped. Otherwise, the game would continue to click long after the player has
    /// stopped.
    /// </summary>
    [Fact]
    public void ClicksDoNotAccumulateAtLowFrameRate()
    {
        using var world = new World();
        Assert.Equal([0, 9], Click(10, seconds: 0.5f));
        Assert.Equal([0], Click(1, seconds: 5));
        Assert.Equal([0, 1, 2], Click(3, seconds: 1 / 30f));

        List<int> Click(int clicks, float seconds)
        {
            for (var x = 0; x < clicks; x++)
            {
                // The position numbers the click, so the result tells which clicks got through: 0
                // and 9 are the first and the last of ten.
                InputFeed.MovePointer(new Vector2(x, 0));
                InputFeed.Set(Key.MouseLeft, isDown: true);
                InputFeed.Set(Key.MouseLeft, isDown: false);
            }
            var clickedPositions = new List<int>();
            // A click needs one frame for the press and one for the release, so this is enough
            // even if no click is skipped.
            for (var frame = 0; frame < 2 * clicks; frame++)
            {
                world.Step(seconds: seconds);
                if (Input.WasPressed(Key.MouseLeft)) clickedPositions.Add((int)Input.Pointer.X);
            }
            Assert.False(Input.IsDown(Key.MouseLeft));
            return clickedPositions;
        }
    }

    [Fact]
    public void FastTypingIsNotDelayedByFrames()
    {
        using var world = new World();
        foreach (var letter in "ABBA")
        {
            InputFeed.Set((Key)letter, isDown: true);
            InputFeed.Type($"{letter}");
            InputFeed.Set((Key)letter, isDown: false);
        }
        // B is pressed twice, which the key states can't show in one frame. The text doesn't wait
        // for them and arrives whole in a single step.
        world.Step();
        Assert.Equal("ABBA", Input.Typed);
    }

    /// <summary>A frame can begin between any two of the four key events.</summary>
    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void QuickShortcutIsRecognizedAtAnyFrameRate(int before)
    {
        using var world = new World();
        var found = 0;
        foreach (var (i, (key, isDown)) in new[] { (Key.LeftControl, true), (Key.S, true), (Key.LeftControl, false), (Key.S, false) }.Index())
        {
            // With 3, the frame begins when Control is already up again, yet S must still count as
            // pressed together with it. With 0, the frame is empty and all four events come later.
            if (i == before) Step();
            InputFeed.Set(key, isDown);
        }
        for (var frame = 0; frame < 3; frame++) Step();
        Assert.Equal(1, found);
        Assert.False(Input.IsShortcut);

        void Step()
        {
            world.Step();
            if (Input.WasPressed(Key.S) && Input.IsShortcut) found++;
        }
    }

    /// <summary>Some input methods report neither the press nor the release of Shift. Only the modifiers of the other keys contain it.</summary>
    [Fact]
    public void ShiftIsRecognizedWithoutItsOwnKey()
    {
        using var world = new World();
        foreach (var (modifiers, isShift) in new[] { (SDL_Keymod.SDL_KMOD_LSHIFT, true), (SDL_Keymod.SDL_KMOD_RSHIFT, true), (SDL_Keymod.SDL_KMOD_NONE, false) })
        {
            Report(SDL_Keycode.SDLK_LEFT, isDown: true, modifiers);
            Report(SDL_Keycode.SDLK_LEFT, isDown: false, modifiers);
            world.Step();
            Assert.Equal((true, isShift), (Input.WasPressed(Key.Left), Input.IsShift));
            // The first step showed the press. This one takes up the release, so that the next
            // pass starts with the key up.
            world.Step();
        }
    }

    /// <summary>With an input method, the modifiers of the next key sometimes lack Shift although the player still holds it.</summary>
    [Fact]
    public void ShiftIsRecognizedWithoutItsModifier()
    {
        using var world = new World();
        Report(SDL_Keycode.SDLK_LSHIFT, isDown: true, SDL_Keymod.SDL_KMOD_LSHIFT);
        Report(SDL_Keycode.SDLK_LEFT, isDown: true, SDL_Keymod.SDL_KMOD_NONE);
        // Only the release of the Shift key may end its state, however many frames pass before.
        world.Step(frames: 3);
        Assert.True(Input.IsShift);
        Report(SDL_Keycode.SDLK_LSHIFT, isDown: false, SDL_Keymod.SDL_KMOD_NONE);
        world.Step();
        Assert.False(Input.IsShift);
    }

    static void Report(SDL_Keycode key, bool isDown, SDL_Keymod modifiers)
    {
        var type = isDown ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP;
        // SDL_Event is a union, so the type inside the key event is also the type of the whole
        // event.
        WindowInput.Report(new SDL_Event { key = new SDL_KeyboardEvent { type = type, key = key, down = isDown, mod = modifiers } }, density: 1);
    }
}

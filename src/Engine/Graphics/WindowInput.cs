/*
 * Polls the window through Raylib and passes pointer, buttons, wheel, keys and text on to
 * InputFeed. Connect links the clipboard. Report belongs once after each poll of the events, since
 * a second call would repeat the same button presses; it relies on the pointer position and held
 * keys kept from earlier calls.
 */
using Raylib_cs;

namespace Engine;

/// <summary>Reports what the window has heard since its events were last polled.</summary>
static class WindowInput
{
    static readonly (MouseButton Button, Key Key)[] buttons =
        [(MouseButton.Left, Key.MouseLeft), (MouseButton.Right, Key.MouseRight), (MouseButton.Middle, Key.MouseMiddle)];

    static readonly List<KeyboardKey> held = [];
    static Vector2 last;

    public static void Connect() => Clipboard.Connect(() => Raylib.GetClipboardText_(), Raylib.SetClipboardText);

    public static void Report()
    {
        // A minimised window may have no size.
        var mouse = Raylib.GetMousePosition() / Vector2.Max(new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Vector2.One);
        // A fraction of the window with y counted from the bottom: a pointer a quarter of the way
        // down gives 0.75 of the screen height.
        if (mouse != last) InputFeed.MovePointer(new Vector2(mouse.X, 1 - mouse.Y) * Screen.Size);
        last = mouse;
        foreach (var (button, key) in buttons)
        {
            if (Raylib.IsMouseButtonPressed(button)) InputFeed.Set(key, isDown: true);
            if (Raylib.IsMouseButtonReleased(button)) InputFeed.Set(key, isDown: false);
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero) InputFeed.Scroll(wheel);

        // Releases come before new presses, so a key tapped between two polls goes down in this
        // call and up in the next.
        for (var i = held.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyDown(held[i])) continue;
            InputFeed.Set((Key)held[i], isDown: false);
            held.RemoveAt(i);
        }
        while ((KeyboardKey)Raylib.GetKeyPressed() is var key and not KeyboardKey.Null)
        {
            InputFeed.Set((Key)key, isDown: true);
            held.Add(key);
        }
        while (Raylib.GetCharPressed() is var character and not 0) InputFeed.Type(char.ConvertFromUtf32(character));
    }
}

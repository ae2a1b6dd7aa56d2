namespace Engine;

/// <summary>State of mouse, touches and keyboard in the current frame.</summary>
public static class Input
{
    static readonly HashSet<Key> down = [];
    static readonly List<Key> pressed = [];
    static readonly List<Key> released = [];
    static readonly List<Key> editingKeys = [];
    static readonly List<Touch> touches = [];

    /// <summary>Position of the mouse or the first finger, in pixels from the lower left corner.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Movement of the pointer since the last frame, in pixels.</summary>
    public static Vector2 PointerMove { get; private set; }

    /// <summary>Steps of the mouse wheel in this frame, positive to the right and upward.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters that were typed in this frame, including finished input of Chinese characters.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>Characters that the player is composing with an input method and has not confirmed yet.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>The part of the <see cref="Composition"/> that the next key changes. If it is empty, it is the position of the caret.</summary>
    public static (int From, int To) ComposedPart { get; private set; }

    /// <summary>Makes the input method forget the <see cref="Composition"/>. Set by the window.</summary>
    internal static Action? ForgetComposition { get; set; }

    /// <summary>Fingers on the screen. A finger stays in the list for one frame after it is lifted. While the mouse is pressed, it is finger 0.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Keys that were pressed in this frame, without those that an input method uses to compose characters.</summary>
    public static IReadOnlyList<Key> EditingKeys => editingKeys;

    public static bool IsDown(Key key) => down.Contains(key);

    public static bool WasPressed(Key key) => pressed.Contains(key);

    public static bool WasReleased(Key key) => released.Contains(key);

    /// <summary>True while the modifier key for shortcuts is pressed: Control or Command.</summary>
    public static bool IsShortcut => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftCommand) || IsDown(Key.RightCommand);

    public static bool IsShift => IsDown(Key.LeftShift) || IsDown(Key.RightShift) || IsDown(Key.AnyShift);

    /// <summary>Applies the input that was reported since the last frame.</summary>
    internal static void Advance()
    {
        pressed.Clear();
        editingKeys.Clear();
        released.Clear();
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Phase = TouchPhase.Stationary };
        (Wheel, Typed) = (Vector2.Zero, "");
        var previousPointer = Pointer;
        InputFeed.ApplyReports();
        PointerMove = Pointer - previousPointer;
    }

    internal static void Reset()
    {
        down.Clear();
        pressed.Clear();
        editingKeys.Clear();
        released.Clear();
        touches.Clear();
        InputFeed.Reset();
        (Pointer, PointerMove, Wheel, Typed, Composition) = (default, default, default, "", "");
    }

    internal static void Move(Vector2 pixel)
    {
        if (pixel == Pointer) return;
        Pointer = pixel;
        if (IsDown(Key.MouseLeft)) Touch(0, pixel, isDown: true);
    }

    internal static void Set(Key key, bool isDown)
    {
        if (!(isDown ? down.Add(key) : down.Remove(key))) return;
        (isDown ? pressed : released).Add(key);
        // Some systems also report the keys that an input method uses.
        if (isDown && Composition == "") editingKeys.Add(key);
        if (key == Key.MouseLeft) Touch(0, Pointer, isDown);
    }

    internal static void Touch(int finger, Vector2 pixel, bool isDown)
    {
        var index = touches.FindIndex(touch => touch.Finger == finger);
        if (index >= 0)
        {
            var phase = !isDown ? TouchPhase.Ended : touches[index].Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved;
            touches[index] = new Touch(finger, pixel, phase);
        }
        else if (isDown) touches.Add(new Touch(finger, pixel, TouchPhase.Began));
    }

    internal static void Scroll(Vector2 notches) => Wheel += notches;

    internal static void Type(string text) => Typed += text;

    internal static void Compose(string text, int from, int to) => (Composition, ComposedPart) = (text, (from, to));

    /// <summary>Ends the composition, and returns what the player has composed so far.</summary>
    internal static string TakeComposition()
    {
        var taken = Composition;
        Composition = "";
        // A report that is still waiting must not appear in the next input field.
        InputFeed.Compose("", 0, 0);
        ForgetComposition?.Invoke();
        return taken;
    }

    /// <summary>True if a key was pressed in this frame that edits a text or moves the caret.</summary>
    internal static bool HasEdited => pressed.Exists(static key => key is >= Key.Enter and <= Key.KeypadEnter);

    /// <summary>True if a key or mouse button was pressed in this frame that is no modifier key such as Shift or Control.</summary>
    internal static bool HasPressedOther => pressed.Exists(static key => key < Key.LeftShift);

    /// <summary>Returns whether a key types a character, and is not part of a shortcut.</summary>
    internal static bool TypesCharacter(Key key) => key is >= Key.Space and < Key.Escape && !IsShortcut;
}

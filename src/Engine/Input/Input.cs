namespace Engine;

/// <summary>State of mouse, touches and keyboard in the current frame.</summary>
public static class Input
{
    static readonly HashSet<Key> down = [];
    static readonly List<Key> pressed = [];
    static readonly List<Key> released = [];
    static readonly List<Key> editingKeys = [];
    static readonly List<Touch> touches = [];
    static int composingKeys;

    /// <summary>Position of the mouse or the first finger, in pixels from the lower left corner.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Movement of the pointer since the last frame, in pixels.</summary>
    public static Vector2 PointerMove { get; private set; }

    /// <summary>Steps of the mouse wheel in this frame, positive to the right and upward.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>Characters that were typed in this frame, including finished input of Chinese characters.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>Fingers on the screen. A finger stays in the list for one frame after it is lifted. While the mouse is pressed, it is finger 0.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>Keys that were pressed in this frame, without those that an input method uses to compose characters.</summary>
    public static IReadOnlyList<Key> EditingKeys => editingKeys;

    public static bool IsDown(Key key) => down.Contains(key);

    public static bool WasPressed(Key key) => pressed.Contains(key);

    public static bool WasReleased(Key key) => released.Contains(key);

    /// <summary>True while the modifier key for shortcuts is pressed: Control or Command.</summary>
    public static bool IsShortcut => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftCommand) || IsDown(Key.RightCommand);

    public static bool IsShift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>Applies the input that was reported since the last frame.</summary>
    internal static void Advance()
    {
        pressed.Clear();
        released.Clear();
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Phase = TouchPhase.Stationary };
        (Wheel, Typed) = (Vector2.Zero, "");
        var previousPointer = Pointer;
        InputFeed.ApplyReports();
        PointerMove = Pointer - previousPointer;
        FindEditingKeys();
    }

    internal static void Reset()
    {
        down.Clear();
        pressed.Clear();
        editingKeys.Clear();
        released.Clear();
        touches.Clear();
        InputFeed.Reset();
        (Pointer, PointerMove, Wheel, Typed, composingKeys) = (default, default, default, "", 0);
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

    // Some systems also report keys that an input method uses. They are recognised by the fact that they type no characters.
    static void FindEditingKeys()
    {
        editingKeys.Clear();
        var writing = 0;
        foreach (var key in pressed)
            if (TypesCharacter(key)) writing++;
        var isComposing = composingKeys > 0 || writing > Typed.Length;

        foreach (var key in pressed)
        {
            if (!isComposing) editingKeys.Add(key);
            else if (TypesCharacter(key)) composingKeys++;
            else if (key == Key.Backspace) composingKeys = Math.Max(composingKeys - 1, 0);
            else if (key is Key.Escape or Key.Enter) composingKeys = 0;
        }
        if (Typed != "") composingKeys = 0;
    }

    /// <summary>True if a key was pressed in this frame that edits a text or moves the caret.</summary>
    internal static bool HasEdited => pressed.Exists(static key => key is >= Key.Enter and <= Key.KeypadEnter);

    /// <summary>True if a key or mouse button was pressed in this frame that is no modifier key such as Shift or Control.</summary>
    internal static bool HasPressedOther => pressed.Exists(static key => key < Key.LeftShift);

    /// <summary>Returns whether a key types a character, and is not part of a shortcut.</summary>
    internal static bool TypesCharacter(Key key) => key is >= Key.Space and < Key.Escape && !IsShortcut;
}

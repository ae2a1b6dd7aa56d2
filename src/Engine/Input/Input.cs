namespace Engine;

/// <summary>What the player does with mouse, fingers and keys, as it stands in the current frame.</summary>
public static class Input
{
    static readonly HashSet<Key> down = [];
    static readonly List<Key> pressed = [];
    static readonly List<Key> released = [];
    static readonly List<Key> editingKeys = [];
    static readonly List<Touch> touches = [];
    static int unwrittenKeys;

    /// <summary>The mouse or the first finger, in pixels from the bottom left.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>How far the pointer has moved since the last frame.</summary>
    public static Vector2 PointerMove { get; private set; }

    /// <summary>Notches of the wheel in this frame, upward and to the right.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>The characters that were written in this frame, finished Chinese input included.</summary>
    public static string Typed { get; private set; } = "";

    /// <summary>The fingers on the screen, each one frame longer than it touches. The mouse is the first while it is pressed.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>The keys that went down in this frame, but for those by which an input method puts characters together.</summary>
    public static IReadOnlyList<Key> EditingKeys => editingKeys;

    public static bool IsDown(Key key) => down.Contains(key);

    public static bool WasPressed(Key key) => pressed.Contains(key);

    public static bool WasReleased(Key key) => released.Contains(key);

    /// <summary>Whether the key for shortcuts is held: Control, on some systems Command.</summary>
    public static bool IsShortcut => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftCommand) || IsDown(Key.RightCommand);

    public static bool IsShift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>Takes over what was reported since the last frame.</summary>
    internal static void Advance()
    {
        pressed.Clear();
        released.Clear();
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Phase = TouchPhase.Stationary };
        (Wheel, Typed) = (Vector2.Zero, "");
        var before = Pointer;
        InputFeed.TakeOver();
        PointerMove = Pointer - before;
        SortOutEditingKeys();
    }

    internal static void Reset()
    {
        down.Clear();
        pressed.Clear();
        editingKeys.Clear();
        released.Clear();
        touches.Clear();
        InputFeed.Reset();
        (Pointer, PointerMove, Wheel, Typed, unwrittenKeys) = (default, default, default, "", 0);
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

    // Windows report the keys that an input method swallows, too. What tells them apart is that no characters come of them.
    static void SortOutEditingKeys()
    {
        editingKeys.Clear();
        var writing = 0;
        foreach (var key in pressed)
            if (IsWriting(key)) writing++;
        var isComposing = unwrittenKeys > 0 || writing > Typed.Length;

        foreach (var key in pressed)
        {
            if (!isComposing) editingKeys.Add(key);
            else if (IsWriting(key)) unwrittenKeys++;
            else if (key == Key.Backspace) unwrittenKeys = Math.Max(unwrittenKeys - 1, 0);
            else if (key is Key.Escape or Key.Enter) unwrittenKeys = 0;
        }
        if (Typed != "") unwrittenKeys = 0;
    }

    /// <summary>Whether a key has gone down in this frame that changes a text or moves in it.</summary>
    internal static bool HasEdited => pressed.Exists(static key => key is >= Key.Enter and <= Key.KeypadEnter);

    /// <summary>Whether it is a key for characters, and not a shortcut now.</summary>
    internal static bool IsWriting(Key key) => key is >= Key.Space and < Key.Escape && !IsShortcut;
}

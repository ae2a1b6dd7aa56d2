namespace Engine;

/// <summary>Mouse buttons and the keys that the game uses. The values are the key codes of the window. Keys without a name here are reported, too.</summary>
public enum Key
{
    MouseLeft = 1,
    MouseRight,
    MouseMiddle,

    Space = 32,
    A = 65, C = 67, D = 68, F = 70, S = 83, V = 86, W = 87, X = 88, Z = 90,
    Escape = 256, Enter, Tab, Backspace,
    Delete = 261, Right, Left, Down, Up,
    Home = 268, End,
    KeypadEnter = 335,
    LeftShift = 340, LeftControl, LeftAlt, LeftCommand,
    RightShift, RightControl, RightAlt, RightCommand,

    /// <summary>Pressed while any Shift key is pressed, even if an input method hides the events of <see cref="LeftShift"/> and <see cref="RightShift"/>.</summary>
    AnyShift,
}

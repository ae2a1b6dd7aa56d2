using SDL;

namespace Engine;

/// <summary>Passes the events of the window to <see cref="InputFeed"/>, one by one, so that even the quickest click is not lost.</summary>
static class WindowInput
{
    static bool wasShift;

    /// <summary>Passes an event of the window on, if it is an input.</summary>
    /// <param name="density">Pixels per unit of the window's coordinates.</param>
    public static void Report(in SDL_Event report, float density)
    {
        if (report.Type == SDL_EventType.SDL_EVENT_KEY_DOWN && InputField.Focused.OrNull() is { IsNumeric: true } && NumberCharacterOf(report.key) is { } character)
            InputFeed.Type($"{character}");
        switch (report.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                MovePointer(report.motion.x, report.motion.y, density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when ButtonOf(report.button) is { } button:
                MovePointer(report.button.x, report.button.y, density);
                InputFeed.Set(button, report.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                InputFeed.Scroll(new Vector2(report.wheel.x, report.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when !report.key.repeat:
                ReportShift(report.key.mod);
                InputFeed.Set(KeyOf(report.key), report.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                InputFeed.Type(report.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                var composition = report.edit.GetText() ?? "";
                var start = report.edit.start < 0 ? composition.Length : Math.Min(report.edit.start, composition.Length);
                InputFeed.Compose(composition, start, Math.Min(start + Math.Max(report.edit.length, 0), composition.Length));
                break;
        }
    }

    /// <summary>
    /// Reports whether any Shift key is pressed, see <see cref="Key.AnyShift"/>. The events of the Shift keys are not enough, because some input methods on Linux
    /// hide them. The modifiers are not enough either: with an input method, they sometimes lack Shift although the player holds it.
    /// </summary>
    public static void ReportShift(SDL_Keymod modifiers)
    {
        var isShift = (modifiers & SDL_Keymod.SDL_KMOD_SHIFT) != 0;
        if (isShift == wasShift) return;
        wasShift = isShift;
        InputFeed.Set(Key.AnyShift, isShift);
    }

    public static void Reset() => wasShift = false;

    static void MovePointer(float x, float y, float density) => InputFeed.MovePointer(new Vector2(x * density, Screen.Height - y * density));

    static Key? ButtonOf(SDL_MouseButtonEvent button) => button.Button switch
    {
        SDLButton.SDL_BUTTON_LEFT => Key.MouseLeft,
        SDLButton.SDL_BUTTON_RIGHT => Key.MouseRight,
        SDLButton.SDL_BUTTON_MIDDLE => Key.MouseMiddle,
        _ => null,
    };

    /// <summary>Returns the character if a key types a digit, a period or a minus; null for any other key.</summary>
    static char? NumberCharacterOf(SDL_KeyboardEvent key) => key.scancode switch
    {
        _ when (key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0 => null,
        SDL_Scancode.SDL_SCANCODE_KP_0 => '0',
        >= SDL_Scancode.SDL_SCANCODE_KP_1 and <= SDL_Scancode.SDL_SCANCODE_KP_9 => (char)('1' + (key.scancode - SDL_Scancode.SDL_SCANCODE_KP_1)),
        SDL_Scancode.SDL_SCANCODE_KP_PERIOD => '.',
        SDL_Scancode.SDL_SCANCODE_KP_MINUS => '-',
        _ => SDL3.SDL_GetKeyFromScancode(key.scancode, key.mod, false)
            is (>= (SDL_Keycode)'0' and <= (SDL_Keycode)'9' or (SDL_Keycode)'.' or (SDL_Keycode)'-') and var typed ? (char)typed : null,
    };

    static Key KeyOf(SDL_KeyboardEvent key) => key.key switch
    {
        SDL_Keycode.SDLK_ESCAPE => Key.Escape,
        SDL_Keycode.SDLK_RETURN => Key.Enter,
        SDL_Keycode.SDLK_KP_ENTER => Key.KeypadEnter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_LSHIFT => Key.LeftShift,
        SDL_Keycode.SDLK_RSHIFT => Key.RightShift,
        SDL_Keycode.SDLK_LCTRL => Key.LeftControl,
        SDL_Keycode.SDLK_RCTRL => Key.RightControl,
        SDL_Keycode.SDLK_LALT => Key.LeftAlt,
        SDL_Keycode.SDLK_RALT => Key.RightAlt,
        SDL_Keycode.SDLK_LGUI => Key.LeftCommand,
        SDL_Keycode.SDLK_RGUI => Key.RightCommand,
        // Letters and digits have the codes of their characters. Use the capital letters.
        >= (SDL_Keycode)' ' and < (SDL_Keycode)127 and var character => (Key)char.ToUpperInvariant((char)character),
        _ => (Key)(1000 + (int)key.scancode),
    };
}

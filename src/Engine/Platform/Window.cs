using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window of the program. Without it, everything except rendering works.</summary>
public static unsafe class Window
{
    /// <summary>Smallest size of the window in pixels. In a smaller one, text is not readable, and panels side by side do not fit.</summary>
    const int MinWidth = 640, MinHeight = 360;

    /// <summary>Limits of width divided by height: from 5:4 screens to two wide screens side by side.</summary>
    const float MinAspectRatio = 1.25f, MaxAspectRatio = 4;

    static SDL_Window* window;
    static SDL_GLContextState* context;
    static InputField? focusedField;
    static Rect caretArea;
    static bool restartsTextInput;
    static int lastFrame;
    static long lastShown;

    /// <summary>Runs when the player closes the window. The window stays open until <see cref="Loop.Quit"/> is called.</summary>
    public static Action Closing { get; set; } = Loop.Quit;

    /// <summary>Returns the given size, or a smaller one with the same proportions if the screen is too small.</summary>
    public static (int Width, int Height) Fit(int width, int height)
    {
        SDL_Rect usable;
        if (!FindScreen() || !SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &usable) || usable.w >= width && usable.h >= height) return (width, height);
        var scale = 0.94f * MathF.Min((float)usable.w / width, (float)usable.h / height);
        return ((int)(width * scale), (int)(height * scale));
    }

    /// <summary>Opens the window. Call this method only once.</summary>
    /// <exception cref="PlatformNotSupportedException">The computer has no screen, or its graphics driver is missing or too old.</exception>
    public static void Open(string title, int width, int height)
    {
        Check(FindScreen(), OperatingSystem.IsLinux() ? " Without a screen, start the program with xvfb-run -a, for example: xvfb-run -a ./play" : "");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        Check(window is not null);
        SDL_SetWindowMinimumSize(window, MinWidth, MinHeight);
        SDL_SetWindowAspectRatio(window, MinAspectRatio, MaxAspectRatio);
        context = SDL_GL_CreateContext(window);
        Check(context is not null);
        SDL_GL_SetSwapInterval(1);
        UpdateSize();
        Device.Open();
        Input.ForgetComposition = ForgetComposition;
        Clipboard.Connect(() => SDL_GetClipboardText() ?? "", static text => SDL_SetClipboardText(text));
    }

    static bool FindScreen()
    {
        if (OperatingSystem.IsLinux()) SystemLocale.RequireUtf8();
        // The click that activates the window also counts as a click in the game.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With version 2 of the X input extension, some window managers report one click as two.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // Input fields show what the player is composing. The input method shows only its suggestions.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Shows an error message, even without a window, and waits until the player closes it. Does nothing without a screen.</summary>
    public static void ShowError(string title, string text)
    {
        if (!OperatingSystem.IsLinux()) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);
        else if (FindScreen()) ErrorWindow.Show(title, text);
    }

    /// <summary>Processes all events since the last call.</summary>
    public static void ProcessEvents()
    {
        UpdateTextInput();
        SDL_Event report;
        while (SDL_PollEvent(&report))
        {
            switch (report.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Closing();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    // Release the keys that were pressed in another window. Some input methods on Linux hide their release, and they would stay pressed.
                    if (report.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED) SDL_ResetKeyboard();
                    Focus.Set(report.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    lastFrame = 0;
                    break;
                case SDL_EventType.SDL_EVENT_KEY_UP when OperatingSystem.IsLinux() && SDL_TextInputActive(window)
                    && report.key.key is SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL or SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT:
                    // If the player releases Control before the letter of a shortcut, some input methods on Linux do not report the release of the letter. The
                    // letter would stay pressed, and the shortcut would work only once. So release all keys now, but keep the modifiers: the player may still
                    // hold Shift.
                    var modifiers = SDL_GetModState();
                    SDL_ResetKeyboard();
                    SDL_SetModState(modifiers);
                    goto default;
                default:
                    WindowInput.Report(report, SDL_GetWindowPixelDensity(window));
                    break;
            }
        }
        WindowInput.ReportShift(SDL_GetModState());
        UpdateSize();
    }

    /// <summary>
    /// Renders a frame and shows it, unless the window is minimized or covered. An unchanged frame is shown again every second, in case the system has lost it.
    /// </summary>
    public static void Draw()
    {
        if ((SDL_GetWindowFlags(window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0)
        {
            Device.FreeUnused();
            return;
        }
        RenderPipeline.Draw();
        if (lastFrame == RenderPipeline.FrameCount && Environment.TickCount64 - lastShown < 1000) return;
        (lastFrame, lastShown) = (RenderPipeline.FrameCount, Environment.TickCount64);
        Device.CopyToWindow(RenderPipeline.ScreenTexture);
        SDL_GL_SwapWindow(window);
    }

    public static void Close()
    {
        Device.Close();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    static void Check(bool isDone, string advice = "")
    {
        if (!isDone) throw new PlatformNotSupportedException($"No window can be opened: {SDL_GetError()}.{advice}");
    }

    static void UpdateSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Resize(width, height);
    }

    /// <summary>Ends the composition. On Linux, only the end of all text input does so.</summary>
    static void ForgetComposition()
    {
        SDL_StopTextInput(window);
        restartsTextInput = true;
    }

    /// <summary>Enables input methods while the player is typing, and shows their suggestions next to the caret.</summary>
    static void UpdateTextInput()
    {
        if (restartsTextInput)
        {
            // Start again for one frame, even if the player has left the field. Otherwise, the input method would miss the first key in the next field.
            restartsTextInput = false;
            SDL_StartTextInput(window);
            return;
        }
        var focused = InputField.Focused.OrNull();
        var field = focused is { IsNumeric: true } ? null : focused;
        var area = field?.GetCaretArea() ?? default;
        if (ReferenceEquals(focusedField, field) && caretArea == area) return;
        // Wait until the key that has ended the typing is released. If the input method misses the release, it ignores the first key in the next field.
        if (focused is null && IsAnyKeyDown()) return;
        (focusedField, caretArea) = (field, area);
        if (field is null)
        {
            SDL_StopTextInput(window);
            InputFeed.Compose("", 0, 0); // A late report must not appear in the next field.
            return;
        }
        var density = SDL_GetWindowPixelDensity(window);
        var inputArea = new SDL_Rect
        {
            x = (int)(area.Min.X / density),
            y = (int)((Screen.Height - area.Max.Y) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &inputArea, 0);
        if (SDL_TextInputActive(window)) return;
        // Release all keys. If the player is holding one, the input method does not report its release, and it would stay pressed.
        SDL_ResetKeyboard();
        SDL_StartTextInput(window);
    }

    static bool IsAnyKeyDown()
    {
        int count;
        return new ReadOnlySpan<bool>(SDL_GetKeyboardState(&count), count).Contains(true);
    }
}

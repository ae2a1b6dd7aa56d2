using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The window of the program. Without one everything but drawing works.</summary>
public static unsafe class Window
{
    /// <summary>In a smaller one nothing could be read, and in a narrower one screens would have no room for what stands side by side.</summary>
    const int LeastWidth = 640, LeastHeight = 360;

    /// <summary>From the squarest screens, 5 to 4, to two wide ones beside each other.</summary>
    const float Narrowest = 1.25f, Widest = 4;

    static SDL_Window* window;
    static SDL_GLContextState* context;
    static InputField? writing;
    static int shownFrame;
    static long shownAt;

    /// <summary>Runs when the player closes the window. The window stays open until <see cref="Loop.Quit"/> is called.</summary>
    public static Action Closing { get; set; } = Loop.Quit;

    /// <summary>That size, or on a smaller screen one of the same proportions, with some room for its frame.</summary>
    public static (int Width, int Height) Fit(int width, int height)
    {
        SDL_Rect free;
        if (!FindScreen() || !SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &free) || free.w >= width && free.h >= height) return (width, height);
        var share = 0.94f * MathF.Min((float)free.w / width, (float)free.h / height);
        return ((int)(width * share), (int)(height * share));
    }

    /// <summary>Opens the window. Call it once in a run.</summary>
    /// <exception cref="PlatformNotSupportedException">The machine has no screen, or its graphics driver is missing or too old.</exception>
    public static void Open(string title, int width, int height)
    {
        Check(FindScreen(), OperatingSystem.IsLinux() ? " Without a screen, start the program with xvfb-run -a, for example: xvfb-run -a ./play" : "");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        Check(window is not null);
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        SDL_SetWindowAspectRatio(window, Narrowest, Widest);
        context = SDL_GL_CreateContext(window);
        Check(context is not null);
        SDL_GL_SetSwapInterval(1);
        FollowSize();
        Device.Open();
        Clipboard.Connect(() => SDL_GetClipboardText() ?? "", static text => SDL_SetClipboardText(text));
    }

    static bool FindScreen()
    {
        // The click that brings the window to the front counts, as elsewhere.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // Through X's second input extension, some window managers make two clicks of one.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        return SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Says what has gone wrong, also where there is no window, and waits until it was read. Without a screen it does nothing.</summary>
    public static void ShowError(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Hears what the player has done since the last time.</summary>
    public static void Listen()
    {
        FollowWriting();
        SDL_Event report;
        while (SDL_PollEvent(&report))
        {
            switch (report.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Closing();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Focus.Set(report.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    shownFrame = 0;
                    break;
                default:
                    WindowInput.Report(report, SDL_GetWindowPixelDensity(window));
                    break;
            }
        }
        FollowSize();
    }

    /// <summary>Shows the picture that the renderer has drawn. One that stays is shown again each second, should the system have lost it.</summary>
    public static void Show()
    {
        if (shownFrame == Painter.FrameCount && Environment.TickCount64 - shownAt < 1000) return;
        (shownFrame, shownAt) = (Painter.FrameCount, Environment.TickCount64);
        Device.CopyToWindow(Painter.Picture);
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

    static void FollowSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Resize(width, height);
    }

    /// <summary>Input methods are on only while somebody writes, and show their choices beside the field.</summary>
    static void FollowWriting()
    {
        if (ReferenceEquals(writing, InputField.Focused)) return;
        writing = InputField.Focused;
        if (writing is null)
        {
            SDL_StopTextInput(window);
            return;
        }
        var area = writing.Rect.GetScreenArea();
        var density = SDL_GetWindowPixelDensity(window);
        var place = new SDL_Rect
        {
            x = (int)(area.Min.X / density),
            y = (int)((Screen.Height - area.Max.Y) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window, &place, 0);
        SDL_StartTextInput(window);
    }
}

using Raylib_cs;

namespace Engine;

/// <summary>The window of the program. Without one everything but drawing works.</summary>
public static class Window
{
    /// <summary>Opens it, once in a run.</summary>
    /// <exception cref="PlatformNotSupportedException">There is no screen.</exception>
    public static void Open(string title, int width, int height)
    {
        // The library itself would crash.
        if (OperatingSystem.IsLinux() && (Environment.GetEnvironmentVariable("DISPLAY") ?? Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")) is null)
            throw new PlatformNotSupportedException("There is no screen on which a window could open.");

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(width, height, title);
        Raylib.SetExitKey(KeyboardKey.Null);
        Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Device.Open();
        WindowInput.Connect();
    }

    /// <summary>Hears what the player has done since the last time. The oftener, the less is lost.</summary>
    public static void Listen()
    {
        Raylib.PollInputEvents();
        WindowInput.Report();
        Focus.Set(Raylib.IsWindowFocused());
        if (Raylib.WindowShouldClose()) Loop.Quit();
        Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>Shows the picture that the renderer has drawn.</summary>
    public static void Show()
    {
        Device.CopyToWindow(Painter.Picture);
        Raylib.SwapScreenBuffer();
    }

    public static void Close()
    {
        Device.Close();
        Raylib.CloseWindow();
    }
}

using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>A window with an error message. It renders the text itself, because the message boxes of some Linux systems have no Chinese characters.</summary>
static unsafe class ErrorWindow
{
    // All sizes are in pixels.
    const int Padding = 36, TextSize = 22, LineHeight = 34, MaxTextWidth = 1100;

    /// <summary>Time during which clicks and keys do not close the window, in milliseconds. They were still meant for the game.</summary>
    const int MinReadingTime = 2000;

    /// <summary>Shows the message until the player closes the window, clicks it or presses a key. Does nothing without a screen.</summary>
    public static void Show(string title, string text)
    {
        using var font = new SKFont(SKFontManager.Default.MatchCharacter('霧') ?? SKTypeface.Default, TextSize);
        string[] lines = [.. text.Split('\n').SelectMany(line => Wrap(line, font)), "", "按任意鍵關閉 · Press any key to close"];
        var window = SDL_CreateWindow(title, (int)lines.Max(line => font.MeasureText(line)) + 2 * Padding, lines.Length * LineHeight + 2 * Padding, 0);
        if (window is null) return;
        var start = SDL_GetTicks();
        SDL_Event report;
        do Draw(window, lines, font);
        while (SDL_WaitEvent(&report) && !IsClosedBy(report.Type, SDL_GetTicks() - start));
        SDL_DestroyWindow(window);
    }

    static bool IsClosedBy(SDL_EventType type, ulong time)
        => type is SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED
            || time > MinReadingTime && type is SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;

    /// <summary>Divides a line that is wider than the window, such as the path of a file.</summary>
    static IEnumerable<string> Wrap(string line, SKFont font)
    {
        for (int length; (length = font.BreakText(line, MaxTextWidth)) < line.Length; line = line[length..]) yield return line[..length];
        yield return line;
    }

    static void Draw(SDL_Window* window, string[] lines, SKFont font)
    {
        var surface = SDL_GetWindowSurface(window);
        if (surface is null) return;
        using var canvas = SKSurface.Create(new SKImageInfo(surface->w, surface->h, SKColorType.Bgra8888, SKAlphaType.Opaque), surface->pixels, surface->pitch);
        using var paint = new SKPaint { Color = new SKColor(0x2a, 0x20, 0x2e), IsAntialias = true };
        canvas.Canvas.Clear(new SKColor(0xf4, 0xea, 0xd8));
        foreach (var (i, line) in lines.Index()) canvas.Canvas.DrawText(line, Padding, Padding + i * LineHeight + TextSize, SKTextAlign.Left, font, paint);
        canvas.Flush();
        SDL_UpdateWindowSurface(window);
    }
}

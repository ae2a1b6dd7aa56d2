namespace Engine;

/// <summary>The area that is drawn to, in pixels. Its origin is at the bottom left.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;

    public static int Height { get; private set; } = 1080;

    public static Vector2 Size => new(Width, Height);

    /// <summary>What no notch or rounded corner covers; in a window that is all of it.</summary>
    public static Rect SafeArea => new(Vector2.Zero, Size);

    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        if (width == Width && height == Height || width <= 0 || height <= 0) return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }

    internal static void Reset()
    {
        Resized = null;
        (Width, Height) = (1920, 1080);
    }
}

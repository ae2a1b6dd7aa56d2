namespace Engine;

/// <summary>The area in which the program draws, in pixels. Its origin is the lower left corner.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;

    public static int Height { get; private set; } = 1080;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The area without notches and rounded corners. In a window, this is the whole area.</summary>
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

using SkiaSharp;

namespace Baker.Sprites;

/// <summary>One sprite to be made of a drawing: the part that it shows and its size in units of the interface.</summary>
sealed record Picture(SourceFile Source, string Key, SKRect Area, float Width, SKRect Slices)
{
    /// <summary>The groups of the drawing that it shows; null for all.</summary>
    public string? Groups { get; init; }

    /// <summary>How it is painted, if the drawing as a whole is not.</summary>
    public string? Brush { get; init; }

    // Pictures have twice the pixels of a usual screen, so that they are sharp on a large one. For what fills the screen that does not pay.
    const float MostFinePixels = 2048 * 2048;

    /// <summary>Small ones share a texture, so that what shows many of them can be drawn at once.</summary>
    public bool IsSmall => PixelWidth <= 800 && PixelHeight <= 800;

    public int PixelWidth => (int)MathF.Round(Width * Fineness);

    public int PixelHeight => (int)MathF.Round(PixelWidth / Area.Width * Area.Height);

    int Fineness => 4 * Width * Width / Area.Width * Area.Height > MostFinePixels ? 1 : 2;

    public SpriteEntry Place(string texture, int textureHeight, int x, int y)
    {
        var scale = PixelWidth / Area.Width;
        var border = new Vector4(Slices.Left, Slices.Bottom, Slices.Right, Slices.Top) * scale;
        return new SpriteEntry(texture, new Rect(x, textureHeight - y - PixelHeight, PixelWidth, PixelHeight), border, PixelWidth / Width);
    }
}

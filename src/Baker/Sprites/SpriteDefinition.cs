using SkiaSharp;

namespace Baker.Sprites;

/// <summary>Describes a sprite that is rendered from a drawing.</summary>
/// <param name="Area">The part of the drawing that the sprite shows, in drawing units.</param>
/// <param name="Width">Width of the sprite, in UI units.</param>
/// <param name="Slices">Widths of the borders that keep their size when the UI stretches the sprite, in drawing units.</param>
sealed record SpriteDefinition(SourceFile Source, string Key, SKRect Area, float Width, SKRect Slices)
{
    /// <summary>IDs of the groups of the drawing that the sprite shows, separated by spaces; null for all groups.</summary>
    public string? Groups { get; init; }

    /// <summary>Painting style of the sprite. It is only used if the drawing itself names no style. Null if the sprite is not painted.</summary>
    public string? Brush { get; init; }

    // Sprites have two pixels per UI unit, so that they are sharp on large screens. Above this number of pixels, they have only one.
    const float MaxSharpPixels = 2048 * 2048;

    /// <summary>True for sprites that share a texture with others. Sprites in the same texture can be rendered in one draw call.</summary>
    public bool IsSmall => PixelWidth <= 800 && PixelHeight <= 800;

    public int PixelWidth => (int)MathF.Round(Width * PixelsPerUnit);

    public int PixelHeight => (int)MathF.Round(PixelWidth / Area.Width * Area.Height);

    int PixelsPerUnit => 4 * Width * Width / Area.Width * Area.Height > MaxSharpPixels ? 1 : 2;

    public SpriteEntry CreateEntry(string texture, int textureHeight, int x, int y)
    {
        var scale = PixelWidth / Area.Width;
        var border = new Vector4(Slices.Left, Slices.Bottom, Slices.Right, Slices.Top) * scale;
        return new SpriteEntry(texture, new Rect(x, textureHeight - y - PixelHeight, PixelWidth, PixelHeight), border, PixelWidth / Width);
    }
}

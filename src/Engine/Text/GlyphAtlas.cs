using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>A texture with all characters that were drawn so far, each at its own size. All texts share it.</summary>
static class GlyphAtlas
{
    const int PageSize = 4096;

    // Maximum font size at which characters are drawn, in pixels. Larger characters are drawn at this size and then enlarged.
    const float MaxSize = 256;

    // Upper and lower edge of Chinese characters relative to the baseline, as multiples of the font size. The rectangle of every glyph contains this area, so
    // that all glyphs of a line have the same height.
    const float BodyTop = 0.88f;
    const float BodyBottom = -0.12f;

    static readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    static readonly Dictionary<(Letter, float Size, bool IsDark, float OutlineWidth), Glyph> glyphs = [];
    static readonly List<Shelf> shelves = [];
    static byte[] pixels = [];
    static SKSurface surface = null!;
    static Texture? lastPage;

    static GlyphAtlas() => ReplaceTexture();

    /// <summary>The current texture. When it is full, it is replaced. The previous one is kept for one more frame, for texts that still use it.</summary>
    public static Texture Page { get; private set; } = null!;

    /// <summary>Returns a character, and draws it if it is not in the atlas yet.</summary>
    /// <param name="size">Font size in pixels.</param>
    /// <param name="isDark">True for dark text, which looks bolder than light text and is therefore drawn thinner.</param>
    /// <param name="outlineWidth">Width of an outline around the character, in pixels. Half of it is outside the character. 0 for no outline.</param>
    public static Glyph Find(Letter letter, float size, bool isDark, float outlineWidth = 0)
    {
        var key = (letter, size, isDark, outlineWidth);
        return glyphs.TryGetValue(key, out var glyph) ? glyph : glyphs[key] = Draw(letter, size, isDark, outlineWidth);
    }

    static Glyph Draw(Letter letter, float size, bool isDark, float outlineWidth)
    {
        paint.Color = isDark ? SKColors.Black : SKColors.White;
        var shrink = MathF.Min(1, MaxSize / size);
        using var font = letter.MakeFont(size * shrink);
        paint.Style = outlineWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = outlineWidth * shrink;

        var visibleArea = letter.Bounds(font, paint);
        if (visibleArea.IsEmpty) return default;
        var margin = paint.StrokeWidth / 2 + 1;
        var left = (int)MathF.Floor(MathF.Min(visibleArea.Left, 0) - margin);
        var top = (int)MathF.Floor(MathF.Min(visibleArea.Top, -BodyTop * font.Size) - margin);
        var width = (int)MathF.Ceiling(MathF.Max(visibleArea.Right, letter.Advance * font.Size) + margin) - left;
        var height = (int)MathF.Ceiling(MathF.Max(visibleArea.Bottom, -BodyBottom * font.Size) + margin) - top;

        var (x, y) = ReserveArea(width, height);
        letter.Draw(surface.Canvas, x - left, y - top, font, paint);
        Page.MarkChanged(y, height);
        return new Glyph(
            new Rect(new Vector2(x, y) / PageSize, new Vector2(width, height) / PageSize),
            new Rect(new Vector2(left, -top - height) / shrink, new Vector2(width, height) / shrink));
    }

    static (int X, int Y) ReserveArea(int width, int height)
    {
        foreach (var shelf in shelves)
        {
            if (shelf.Height < height || shelf.Height > height * 5 / 4 || shelf.Filled + width > PageSize) continue;
            shelf.Filled += width;
            return (shelf.Filled - width, shelf.Top);
        }
        var top = shelves.Count == 0 ? 0 : shelves[^1].Top + shelves[^1].Height;
        if (top + height > PageSize)
        {
            ReplaceTexture();
            top = 0;
        }
        shelves.Add(new Shelf { Top = top, Height = height, Filled = width });
        return (0, top);
    }

    static void ReplaceTexture()
    {
        lastPage?.Destroy();
        lastPage = Page;
        glyphs.Clear();
        shelves.Clear();
        pixels = GC.AllocateArray<byte>(PageSize * PageSize, pinned: true);
        Page = new Texture("Letters", PageSize, PageSize, pixels, TextureFormat.Opacity);
        surface = SKSurface.Create(new SKImageInfo(PageSize, PageSize, SKColorType.Alpha8), Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0));
        foreach (var text in Scenes.FindAll<Text>(withInactive: true)) text.MarkChanged();
    }

    sealed class Shelf
    {
        public int Top { get; init; }
        public int Height { get; init; }
        public int Filled { get; set; }
    }
}

using SkiaSharp;

namespace Engine;

/// <summary>A character of a font.</summary>
sealed class Letter
{
    readonly SKTypeface face;
    readonly string text;
    readonly bool isThickened;

    public Letter(SKTypeface face, int character, bool isThickened)
    {
        this.face = face;
        this.isThickened = isThickened;
        text = char.ConvertFromUtf32(character);
        using var font = MakeFont(1000);
        Advance = MathF.Round(font.MeasureText(text)) / 1000;
    }

    /// <summary>Distance from the start of this character to the start of the next one, as a multiple of the font size.</summary>
    public float Advance { get; }

    public SKFont MakeFont(float size) => new(face, size)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        Subpixel = true,
        Embolden = isThickened,
    };

    /// <summary>Returns the visible area relative to the character's start on the baseline. Y points downward.</summary>
    public SKRect Bounds(SKFont font, SKPaint paint)
    {
        font.MeasureText(text, out var bounds, paint);
        return bounds;
    }

    public void Draw(SKCanvas canvas, float x, float y, SKFont font, SKPaint paint) => canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
}

using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Baker.Models;

/// <summary>A bitmap on which SVG paths are painted.</summary>
sealed class Canvas : IDisposable
{
    readonly SKBitmap bitmap;

    public Canvas(int width, int height)
    {
        bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        Skia = new SKCanvas(bitmap);
        Skia.Clear();
    }

    public SKCanvas Skia { get; }

    public static SKColor Color(Vector3 color, float opacity = 1)
        => new((byte)(Math.Clamp(color.X, 0, 1) * 255), (byte)(Math.Clamp(color.Y, 0, 1) * 255), (byte)(Math.Clamp(color.Z, 0, 1) * 255), (byte)(opacity * 255));

    public void Fill(string path, SKColor color, float blur = 0)
    {
        using var shape = SKPath.ParseSvgPathData(path);
        using var paint = Paint(color, blur);
        Skia.DrawPath(shape, paint);
    }

    public void Line(string path, SKColor color, float width)
    {
        using var shape = SKPath.ParseSvgPathData(path);
        using var paint = Paint(color, 0);
        (paint.Style, paint.StrokeWidth, paint.StrokeCap, paint.StrokeJoin) = (SKPaintStyle.Stroke, width, SKStrokeCap.Round, SKStrokeJoin.Round);
        Skia.DrawPath(shape, paint);
    }

    /// <summary>Paints a curved stroke with two pointed ends. The four points define a cubic Bézier curve.</summary>
    public void TaperedStroke(SKColor color, float width, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float blur = 0)
    {
        var sideways = Vector2.Normalize(new Vector2(a.Y - d.Y, d.X - a.X)) * width * 0.66f;
        var (b2, c2) = (b + sideways, c + sideways);
        (b, c) = (b - sideways, c - sideways);
        Fill(FormattableString.Invariant($"M{a.X},{a.Y} C{b.X},{b.Y} {c.X},{c.Y} {d.X},{d.Y} C{c2.X},{c2.Y} {b2.X},{b2.Y} {a.X},{a.Y}Z"), color, blur);
    }

    public void Oval(float x, float y, float width, float height, SKColor color, float blur = 0)
    {
        using var paint = Paint(color, blur);
        Skia.DrawOval(x, y, width, height, paint);
    }

    /// <summary>Parses an SVG drawing. Its size is that of its view box.</summary>
    public static SKSvg Read(string drawing)
    {
        var document = SvgDocument.FromSvg<SvgDocument>(drawing);
        (document.Width, document.Height) = (document.ViewBox.Width, document.ViewBox.Height);
        var svg = new SKSvg();
        svg.FromSvgDocument(document);
        return svg;
    }

    /// <summary>Returns the pixels as red, green, blue and alpha. The colors are multiplied by alpha.</summary>
    public byte[] Finish()
    {
        Skia.Flush();
        var pixels = bitmap.Bytes;
        for (var i = 0; i < pixels.Length; i += 4)
        {
            // Round colors and opacity to fewer steps. The difference is invisible, but the compressed files become almost half as large.
            var opacity = pixels[i + 3];
            var coarse = Math.Min(opacity + 2 & ~3, byte.MaxValue);
            for (var k = 0; opacity > 0 && k < 3; k++) pixels[i + k] = (byte)Math.Min(pixels[i + k] * coarse / opacity + 1 & ~1, coarse);
            pixels[i + 3] = (byte)coarse;
        }
        return pixels;
    }

    public void Dispose()
    {
        Skia.Dispose();
        bitmap.Dispose();
    }

    static SKPaint Paint(SKColor color, float blur) => new()
    {
        Color = color,
        IsAntialias = true,
        MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };
}

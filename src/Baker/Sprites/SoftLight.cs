using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Baker.Sprites;

/// <summary>Gives flat drawings with dark lines the look of the character portraits: finer lines in the color of the shapes, and soft shading.</summary>
static partial class SoftLight
{
    static readonly string[] folders = ["sprites/accessories", "sprites/furniture", "sprites/items", "sprites/skills"];
    static readonly Vector3 ink = new Vector3(0x2a, 0x1d, 0x33) / 255, sun = new(1, 0.93f, 0.76f), line = new(0.42f, 0.28f, 0.46f), shade = new(0.6f, 0.42f, 0.56f);

    public static bool AppliesTo(SourceFile file) => folders.Contains(file.Folder);

    /// <summary>Makes the outline of the whole drawing almost as thin as the lines inside of it.</summary>
    public static string ThinOutline(string drawing) => HeavyLine().Replace(drawing, "6");

    public static void Apply(SKBitmap drawing)
    {
        var (width, height) = (drawing.Width, drawing.Height);
        // Remove the lines and blur the rest, so that the colors also fill the lines. The blurred opacity is used as the height of the shapes, from which the
        // shading is calculated.
        using var forms = drawing.Copy();
        foreach (ref var pixel in Pixels(forms)) pixel = Pack(Unpack(pixel) * (1 - LineFraction(Unpack(pixel))));
        using var colors = Blur(forms, width * 0.02f);
        using var bulges = Blur(forms, width * 0.035f);

        var pixels = Pixels(drawing);
        for (var i = 0; i < pixels.Length; i++)
        {
            var (pixel, beside) = (Unpack(pixels[i]), Unpack(Pixels(colors)[i]));
            if (pixel.W == 0) continue;
            var (color, inLine) = (pixel.AsVector3() / pixel.W, LineFraction(pixel));
            if (beside.W > 0) color = Vector3.Lerp(color, Vector3.Lerp(ink, beside.AsVector3() / beside.W * line, MathF.Min(beside.W * 1.6f, 0.64f)), inLine);

            var (x, y) = (i % width, i / width);
            var rise = new Vector2(Bulge(x + 2, y) - Bulge(x - 2, y), Bulge(x, y + 2) - Bulge(x, y - 2)) * width;
            var light = Vector2.Dot(rise, new Vector2(0.01f, 0.015f)) * (1 - inLine);
            color = light > 0 ? Vector3.Lerp(color, sun, MathF.Min(light * 0.8f, 0.6f)) : color * Vector3.Lerp(Vector3.One, shade, MathF.Min(-light, 0.7f));
            pixels[i] = Pack(new Vector4(color * pixel.W, pixel.W));
        }

        float Bulge(int x, int y) => Unpack(Pixels(bulges)[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)]).W;
    }

    static SKBitmap Blur(SKBitmap drawing, float by)
    {
        var soft = new SKBitmap(drawing.Info);
        using var onto = new SKCanvas(soft);
        using var paint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(by, by, SKShaderTileMode.Clamp) };
        onto.DrawBitmap(drawing, 0, 0, new SKSamplingOptions(), paint);
        return soft;
    }

    /// <summary>Returns how much of a pixel belongs to a line, from 0 to 1.</summary>
    static float LineFraction(Vector4 pixel) => pixel.W == 0 ? 0 : Math.Clamp(1.25f - Vector3.Distance(pixel.AsVector3() / pixel.W, ink) * 4, 0, 1);

    static Span<uint> Pixels(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());

    static Vector4 Unpack(uint pixel) => new Vector4(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255, pixel >> 24) / 255;

    static uint Pack(Vector4 color)
    {
        color = color * 255 + new Vector4(0.5f);
        return (uint)color.X | (uint)color.Y << 8 | (uint)color.Z << 16 | (uint)color.W << 24;
    }

    [GeneratedRegex("""(?<=<g fill="#2a1d33" stroke="#2a1d33" stroke-width=")(9|10|11)(?=")""")]
    private static partial Regex HeavyLine();
}

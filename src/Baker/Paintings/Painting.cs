using Baker.Models;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>
/// A painting of a ground, seen from above: x points right, z points up. It stores the color and the wetness of each pixel, and the positions of the joints,
/// which are the gaps between stones.
/// </summary>
sealed class Painting
{
    /// <summary>Pixels per meter. The shader Plain.glsl uses the same number.</summary>
    const int PixelsPerMeter = 100;

    Vector3[]? colors;
    float[]? wet, joints;

    /// <summary>Size of the painting along x and z, in meters.</summary>
    public float[] Size { get; set; } = [2, 2];

    /// <summary>Color of the ground below all layers.</summary>
    public Vector3 Color { get; set; } = new(0.6f);

    public int Width => (int)MathF.Round(Size[0] * PixelsPerMeter);

    public int Height => (int)MathF.Round(Size[^1] * PixelsPerMeter);

    public Vector3[] Colors => colors ??= [.. Enumerable.Repeat(Color, Width * Height)];

    /// <summary>Wetness of each pixel, from 0 (dry) to 1 (reflects the sky).</summary>
    public float[] Wet => wet ??= new float[Width * Height];

    /// <summary>For each pixel: 1 in a joint between stones or boards, and less beside it, down to 0 at a distance of 0.14 meters.</summary>
    public float[] Joints => joints ??= new float[Width * Height];

    /// <summary>Calls a function for each pixel, in parallel.</summary>
    /// <param name="paint">Gets the index of the pixel and its position in meters.</param>
    public void ForEachPixel(Action<int, Vector2> paint)
    {
        // Each of these properties creates its array at the first use. Use them now, so that the threads below do not create the arrays at the same time.
        _ = (Colors, Wet, Joints);
        Parallel.For(0, Height, row =>
        {
            for (var x = 0; x < Width; x++) paint(row * Width + x, new Vector2(x + 0.5f - Width / 2f, Height / 2f - row - 0.5f) / PixelsPerMeter);
        });
    }

    /// <summary>
    /// Returns a bitmap of the same size as the painting. The canvas uses meters; (0, 0) is the center of the painting, and the second number points up.
    /// </summary>
    /// <param name="draw">Draws on the canvas.</param>
    public SKBitmap DrawBitmap(Action<SKCanvas> draw)
    {
        var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(Width / 2f, Height / 2f);
        canvas.Scale(PixelsPerMeter, -PixelsPerMeter);
        draw(canvas);
        canvas.Flush();
        return bitmap;
    }

    /// <summary>
    /// Returns the pixels as red, green, blue and dryness. Values are rounded to steps of 4: the difference is invisible, and the files are half as large.
    /// </summary>
    public byte[] Finish()
    {
        var pixels = new byte[Width * Height * 4];
        ForEachPixel((i, _) =>
        {
            var color = Vector3.Clamp(Colors[i], Vector3.Zero, Vector3.One) * 255;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) = (Coarse(color.X), Coarse(color.Y), Coarse(color.Z));
            pixels[i * 4 + 3] = Coarse(255 - 255 * Math.Clamp(Wet[i], 0, 1));
        });
        return pixels;

        static byte Coarse(float value) => (byte)Math.Min((int)(value + 1) & ~3, 255);
    }
}

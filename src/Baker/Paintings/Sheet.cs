using Baker.Figures;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>What lies on a ground, seen from above, x to the right and z upward: its colours, how wet it is, and where its joints are.</summary>
sealed class Sheet
{
    /// <summary>Pixels for each unit of the world. The shader reckons with the same.</summary>
    const int Density = 100;

    Vector3[]? colors;
    float[]? wet, joints;

    /// <summary>How far it reaches along x and z, in units.</summary>
    public float[] Size { get; set; } = [2, 2];

    /// <summary>What all coats lie on.</summary>
    public Vector3 Color { get; set; } = new(0.6f);

    public int Width => (int)MathF.Round(Size[0] * Density);

    public int Height => (int)MathF.Round(Size[^1] * Density);

    public Vector3[] Colors => colors ??= [.. Enumerable.Repeat(Color, Width * Height)];

    /// <summary>1 mirrors the sky.</summary>
    public float[] Wet => wet ??= new float[Width * Height];

    /// <summary>1 between stones or boards, 0 a hand's breadth away.</summary>
    public float[] Joints => joints ??= new float[Width * Height];

    /// <param name="paint">Is given the number of a pixel and its place in the world.</param>
    public void Each(Action<int, Vector2> paint)
    {
        // They have to be there before many rows ask for them at once.
        _ = (Colors, Wet, Joints);
        Parallel.For(0, Height, row =>
        {
            for (var x = 0; x < Width; x++) paint(row * Width + x, new Vector2(x + 0.5f - Width / 2f, Height / 2f - row - 0.5f) / Density);
        });
    }

    /// <summary>What is drawn with the world's measures.</summary>
    public SKBitmap Draw(Action<SKCanvas> draw)
    {
        var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(Width / 2f, Height / 2f);
        canvas.Scale(Density, -Density);
        draw(canvas);
        canvas.Flush();
        return bitmap;
    }

    /// <summary>Four bytes a pixel: the colour, and how dry it is. Finer steps are not seen, and would take twice as much on the disk.</summary>
    public byte[] Finish()
    {
        var pixels = new byte[Width * Height * 4];
        Each((i, _) =>
        {
            var color = Vector3.Clamp(Colors[i], Vector3.Zero, Vector3.One) * 255;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) = (Coarse(color.X), Coarse(color.Y), Coarse(color.Z));
            pixels[i * 4 + 3] = Coarse(255 - 255 * Math.Clamp(Wet[i], 0, 1));
        });
        return pixels;

        static byte Coarse(float value) => (byte)Math.Min((int)(value + 1) & ~3, 255);
    }
}

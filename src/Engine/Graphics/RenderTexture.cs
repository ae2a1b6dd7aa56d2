using SkiaSharp;

namespace Engine;

/// <summary>A texture into which cameras and effects render.</summary>
public sealed class RenderTexture(string name, int width, int height, TextureFormat format = TextureFormat.Color)
    : Texture(name, width, height, null, format)
{
    const long SpareFor = 2000;

    static readonly List<RenderTexture> spare = [];

    long returnedAt;

    public bool HasDepth { get; init; } = true;

    /// <summary>Takes a temporary texture without depth buffer from a pool. It still contains its last image. Call <see cref="Return"/> after use.</summary>
    public static RenderTexture Take(int width, int height, TextureFormat format = TextureFormat.Color)
    {
        for (var i = spare.Count - 1; i >= 0; i--)
        {
            var texture = spare[i];
            if (texture.Width != width || texture.Height != height || texture.Format != format) continue;
            spare.RemoveAt(i);
            return texture;
        }
        return new RenderTexture("Temporary", Math.Max(width, 1), Math.Max(height, 1), format) { HasDepth = false };
    }

    /// <summary>Returns the current pixels, the top row first. All bytes are 0 if there is no window.</summary>
    public byte[] Read()
    {
        var read = new byte[Width * Height * BytesPerPixel(Format)];
        if (Device.IsOpen) CardTexture.Of(this).Read(this, read);
        return read;
    }

    public void SavePng(string path)
    {
        var pixels = Read();
        var info = new SKImageInfo(Width, Height, Format == TextureFormat.Opacity ? SKColorType.Gray8 : SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var file = File.Create(path);
        // Weak compression takes only a fifth of the time, and the file is slightly larger.
        image.PeekPixels().Encode(file, new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 1));
    }

    public void Return()
    {
        returnedAt = Environment.TickCount64;
        spare.Add(this);
    }

    /// <summary>Destroys pooled textures that were not used for <see cref="SpareFor"/> milliseconds.</summary>
    internal static void TidyUp()
    {
        while (spare.Count > 0 && Environment.TickCount64 - spare[0].returnedAt > SpareFor)
        {
            spare[0].Destroy();
            spare.RemoveAt(0);
        }
    }
}

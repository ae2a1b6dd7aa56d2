using SkiaSharp;

namespace Engine;

/// <summary>A texture into which cameras and effects render.</summary>
public sealed class RenderTexture(string name, int width, int height, TextureFormat format = TextureFormat.Color)
    : Texture(name, width, height, null, format)
{
    const long KeepDuration = 2000;

    static readonly List<RenderTexture> pool = [];

    long returnedAt;

    public bool HasDepth { get; init; } = true;

    /// <summary>Takes a temporary texture without depth buffer from a pool. It still contains its last image. Call <see cref="Return"/> after use.</summary>
    public static RenderTexture Rent(int width, int height, TextureFormat format = TextureFormat.Color)
    {
        for (var i = pool.Count - 1; i >= 0; i--)
        {
            var texture = pool[i];
            if (texture.Width != width || texture.Height != height || texture.Format != format) continue;
            pool.RemoveAt(i);
            return texture;
        }
        return new RenderTexture("Temporary", Math.Max(width, 1), Math.Max(height, 1), format) { HasDepth = false };
    }

    /// <summary>Returns the current pixels, the top row first. All bytes are 0 if there is no window.</summary>
    public byte[] Read()
    {
        var read = new byte[Width * Height * BytesPerPixel(Format)];
        if (Device.IsOpen) GpuTexture.Get(this).Read(this, read);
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
        pool.Add(this);
    }

    /// <summary>Destroys pooled textures that were not used for <see cref="KeepDuration"/> milliseconds.</summary>
    internal static void FreeUnused()
    {
        while (pool.Count > 0 && Environment.TickCount64 - pool[0].returnedAt > KeepDuration)
        {
            pool[0].Destroy();
            pool.RemoveAt(0);
        }
    }
}

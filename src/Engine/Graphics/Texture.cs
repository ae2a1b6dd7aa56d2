using System.Runtime.InteropServices;

namespace Engine;

public enum TextureFilter { Smooth, Sharp }

public enum TextureFormat
{
    /// <summary>Four bytes per pixel: red, green, blue, opacity. The colors are already multiplied by the opacity.</summary>
    Color,

    /// <summary>One byte per pixel: its opacity. The color of all pixels is white.</summary>
    Opacity,

    /// <summary>Colors that can be brighter than white. Only for render textures. Pixels that are read back are limited to white.</summary>
    Bright,

    /// <summary>Distances from a camera. Only for render textures.</summary>
    Depth,
}

/// <summary>An image that can be rendered. It can be used without a window, because it is uploaded to the GPU when it is first rendered.</summary>
public class Texture : EngineObject
{
    readonly Lock gate = new();
    byte[]? pixels;
    Func<byte[]>? decode;

    /// <param name="pixels">The top row first; null if the content is rendered.</param>
    public Texture(string name, int width, int height, byte[]? pixels = null, TextureFormat format = TextureFormat.Color)
    {
        if (pixels is not null && pixels.Length != width * height * BytesPerPixel(format))
            throw new ArgumentException($"The number of pixels in {name} does not match its width and height.");
        Name = name;
        Width = width;
        Height = height;
        Format = format;
        this.pixels = pixels;
    }

    /// <summary>Creates a texture whose pixels are decoded when they are first needed.</summary>
    internal Texture(string name, int width, int height, Func<byte[]> decode) : this(name, width, height) => this.decode = decode;

    /// <summary>One white pixel. Shaders use it where no texture is set.</summary>
    public static Texture White { get; } = new("White", 1, 1, [255, 255, 255, 255]);

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    public TextureFilter Filter { get; init; }

    public bool Repeats { get; init; }

    public bool HasMipmaps { get; init; }

    /// <summary>True if the pixels stay in memory after they were uploaded to the GPU.</summary>
    public bool KeepsPixels { get; init; } = true;

    /// <summary>Increases with every change of the pixels.</summary>
    public int Version { get; private set; }

    /// <summary>The pixels, the top row first; null if there are none in memory. After changing them, call <see cref="MarkChanged"/>.</summary>
    public byte[]? Pixels => pixels ??= decode?.Invoke();

    /// <summary>True if the pixels exist only in compressed form.</summary>
    internal bool IsCompressed => GpuTexture is null && pixels is null && decode is not null;

    /// <summary>Mipmaps: the image at half its size, a quarter and so on, down to one pixel. If null, the GPU creates them, which is slower.</summary>
    internal byte[][]? Mipmaps { get; private set; }

    /// <summary>True if every pixel is known to be opaque.</summary>
    internal bool IsOpaque { get; private set; }

    internal GpuTexture? GpuTexture { get; set; }

    /// <summary>Rows that have changed since the last upload to the GPU, counted from the top.</summary>
    internal (int First, int End) ChangedRows { get; set; }

    public void SetPixels(byte[] newPixels)
    {
        pixels = newPixels;
        MarkChanged(0, Height);
    }

    /// <summary>Marks rows as changed, so that only these are uploaded to the GPU again. Rows count from the top.</summary>
    public void MarkChanged(int firstRow, int rowCount)
    {
        var (first, end) = ChangedRows;
        ChangedRows = first == end ? (firstRow, firstRow + rowCount) : (Math.Min(first, firstRow), Math.Max(end, firstRow + rowCount));
        Version++;
    }

    /// <summary>Frees the memory of the pixels, also on the GPU.</summary>
    public void Destroy() => Free();

    internal override void Free()
    {
        base.Free();
        decode = null;
        DropPixels();
        FreeGpuTexture();
    }

    /// <summary>Frees the decoded pixels. They are decoded again when they are next needed.</summary>
    internal void DropDecoded()
    {
        if (decode is null) return;
        DropPixels();
        FreeGpuTexture();
    }

    /// <summary>Decodes the pixels on the calling thread. Uploads them to the GPU on the main thread when it is idle.</summary>
    internal void DecodeAndUpload()
    {
        Decode();
        MainThread.WhenIdle(() =>
        {
            if (Device.IsOpen && pixels is not null) GpuTexture.Get(this);
        });
    }

    /// <summary>Decodes the pixels and calculates the mipmaps. Any thread may call this; a second caller waits for the first.</summary>
    internal void Decode()
    {
        lock (gate)
        {
            if (GpuTexture is not null || Mipmaps is not null || Format != TextureFormat.Color || DecodePixels() is not { } decoded) return;
            IsOpaque = !MemoryMarshal.Cast<byte, uint>(decoded).ContainsAnyInRange(0u, 0xFEFFFFFFu);
            if (HasMipmaps) Mipmaps = Engine.Mipmaps.Make(decoded, Width, Height);
        }
    }

    byte[]? DecodePixels()
    {
        try
        {
            return Pixels;
        }
        catch (Exception exception)
        {
            Log.Error($"The texture {Name} cannot be decoded, so it is invisible: {exception}");
            return pixels = new byte[Width * Height * BytesPerPixel(Format)];
        }
    }

    internal void DropPixels()
    {
        lock (gate) (pixels, Mipmaps) = (null, null);
    }

    void FreeGpuTexture()
    {
        GpuTexture?.Free();
        GpuTexture = null;
    }

    internal static int BytesPerPixel(TextureFormat format) => format == TextureFormat.Opacity ? 1 : 4;
}

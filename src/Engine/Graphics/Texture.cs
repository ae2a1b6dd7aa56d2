using System.Runtime.InteropServices;

namespace Engine;

public enum TextureFilter { Smooth, Sharp }

public enum TextureFormat
{
    /// <summary>Four bytes a pixel, red first, the colours already multiplied by the opacity.</summary>
    Color,

    /// <summary>One byte a pixel, read as white of that opacity.</summary>
    Opacity,

    /// <summary>Colours that can be brighter than white; only for drawing into. Who reads its pixels gets white at most.</summary>
    Bright,

    /// <summary>Distances from a camera; only for drawing into.</summary>
    Depth,
}

/// <summary>
/// A picture that can be drawn. It is complete without a window: what draws brings it to the graphics card when it first needs it.
/// </summary>
public class Texture : EngineObject
{
    readonly Lock gate = new();
    byte[]? pixels;
    Func<byte[]>? unpack;

    /// <summary>The top row comes first; without pixels the content is made by drawing.</summary>
    public Texture(string name, int width, int height, byte[]? pixels = null, TextureFormat format = TextureFormat.Color)
    {
        if (pixels is not null && pixels.Length != width * height * BytesPerPixel(format))
            throw new ArgumentException($"{name} has the wrong number of pixels.");
        Name = name;
        Width = width;
        Height = height;
        Format = format;
        this.pixels = pixels;
    }

    /// <summary>One whose pixels are unpacked when somebody needs them: without a window nobody does.</summary>
    internal Texture(string name, int width, int height, Func<byte[]> unpack) : this(name, width, height) => this.unpack = unpack;

    /// <summary>One white pixel: what shaders read where no texture is set.</summary>
    public static Texture White { get; } = new("White", 1, 1, [255, 255, 255, 255]);

    public int Width { get; }

    public int Height { get; }

    public TextureFormat Format { get; }

    public TextureFilter Filter { get; init; }

    public bool Repeats { get; init; }

    public bool HasMipmaps { get; init; }

    /// <summary>Whether the pixels are still here once the graphics card has them.</summary>
    public bool KeepsPixels { get; init; } = true;

    /// <summary>Grows with every change of the pixels.</summary>
    public int Version { get; private set; }

    /// <summary>May be changed in place; say so with <see cref="MarkChanged"/>.</summary>
    public byte[]? Pixels => pixels ??= unpack?.Invoke();

    /// <summary>Whether only what its pixels are unpacked from is here.</summary>
    internal bool IsPacked => Card is null && pixels is null && unpack is not null;

    /// <summary>The picture at half its size, at a quarter and so on down to one pixel. Without them the graphics card makes them, which takes it longer.</summary>
    internal byte[][]? Smaller { get; private set; }

    /// <summary>Whether it is known that nothing shines through any pixel.</summary>
    internal bool IsSolid { get; private set; }

    internal CardTexture? Card { get; set; }

    /// <summary>The rows from the top that have changed since they were last brought to the graphics card.</summary>
    internal (int First, int End) ChangedRows { get; set; }

    public void SetPixels(byte[] newPixels)
    {
        pixels = newPixels;
        MarkChanged(0, Height);
    }

    /// <summary>Only these rows are brought to the graphics card anew. Rows count from the top.</summary>
    public void MarkChanged(int firstRow, int rowCount)
    {
        var (first, end) = ChangedRows;
        ChangedRows = first == end ? (firstRow, firstRow + rowCount) : (Math.Min(first, firstRow), Math.Max(end, firstRow + rowCount));
        Version++;
    }

    /// <summary>Frees it here and on the graphics card.</summary>
    public void Destroy() => Free();

    internal override void Free()
    {
        base.Free();
        unpack = null;
        DropPixels();
        FreeCard();
    }

    /// <summary>Keeps only what its pixels are unpacked from.</summary>
    internal void Pack()
    {
        if (unpack is null) return;
        DropPixels();
        FreeCard();
    }

    /// <summary>Does beside the main thread what can be done there, and lets the rest be done before somebody has to wait for it.</summary>
    internal void Prepare()
    {
        Unpack();
        MainThread.WhenIdle(() =>
        {
            if (Device.IsOpen && pixels is not null) CardTexture.Of(this);
        });
    }

    /// <summary>Gets all that the graphics card takes ready, from whatever thread. Who comes second waits for the first.</summary>
    internal void Unpack()
    {
        lock (gate)
        {
            if (Card is not null || Smaller is not null || Format != TextureFormat.Color || Pixels is not { } whole) return;
            IsSolid = !MemoryMarshal.Cast<byte, uint>(whole).ContainsAnyInRange(0u, 0xFEFFFFFFu);
            if (HasMipmaps) Smaller = Mipmaps.Make(whole, Width, Height);
        }
    }

    internal void DropPixels()
    {
        lock (gate) (pixels, Smaller) = (null, null);
    }

    void FreeCard()
    {
        Card?.Free();
        Card = null;
    }

    internal static int BytesPerPixel(TextureFormat format) => format == TextureFormat.Opacity ? 1 : 4;
}

namespace Engine;

public enum TextureFilter { Smooth, Sharp }

/// <summary>
/// A picture that can be drawn. It is complete without a window: what draws brings it to the graphics card when it first needs it.
/// </summary>
public class Texture : EngineObject
{
    byte[]? pixels;

    /// <summary>Four bytes a pixel, red first, not multiplied by alpha, the top row first; without pixels the content is made by drawing.</summary>
    public Texture(string name, int width, int height, byte[]? pixels = null)
    {
        if (pixels is not null && pixels.Length != width * height * 4) throw new ArgumentException($"{name} has the wrong number of pixels.");
        Name = name;
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; init; }

    public bool Repeats { get; init; }

    public bool HasMipmaps { get; init; }

    /// <summary>Grows with every change of the pixels.</summary>
    public int Version { get; private set; }

    public byte[]? Pixels => pixels;

    public void SetPixels(byte[] newPixels)
    {
        pixels = newPixels;
        Version++;
    }

    /// <summary>Frees it here and on the graphics card.</summary>
    public void Destroy() => Free();

    internal override void Free()
    {
        base.Free();
        pixels = null;
    }
}

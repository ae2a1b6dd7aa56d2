using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>File format of textures: width, height, and the compressed pixels. It is read three times as fast as PNG, and is no larger.</summary>
public static class TextureFile
{
    /// <summary>Text in the catalog that marks textures which repeat beyond their edges.</summary>
    public const string Repeating = "repeats";

    const int HeaderSize = 8;

    public static byte[] Write(int width, int height, byte[] pixels)
    {
        var file = new MemoryStream();
        Span<byte> header = stackalloc byte[HeaderSize];
        BinaryPrimitives.WriteInt32LittleEndian(header, width);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], height);
        file.Write(header);
        using (var compressor = new DeflateStream(file, CompressionLevel.Optimal)) compressor.Write(pixels);
        return file.ToArray();
    }

    public static Texture Read(string name, byte[] file, bool repeats = false)
    {
        var width = BinaryPrimitives.ReadInt32LittleEndian(file);
        var height = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(4));
        if (width is <= 0 or > 16384 || height is <= 0 or > 16384) throw new ContentException($"{name} is not a texture file.");
        return new Texture(name, width, height, () => Unpack(file, width * height * 4)) { HasMipmaps = true, Repeats = repeats, KeepsPixels = false };
    }

    static byte[] Unpack(byte[] file, int size)
    {
        var pixels = GC.AllocateUninitializedArray<byte>(size);
        using var decompressor = new DeflateStream(new MemoryStream(file, HeaderSize, file.Length - HeaderSize), CompressionMode.Decompress);
        decompressor.ReadExactly(pixels);
        return pixels;
    }

    internal static async Task<Texture?> Load(AssetSource source)
    {
        // Check this before the download, because the engine may be reset in the meantime.
        var isInstalled = source.IsShipped;
        try
        {
            return Read(source.Key, await source.Read(), source.Details == Repeating);
        }
        catch (ContentException exception) when (isInstalled)
        {
            // The installed file is damaged, and the server does not have a better one. The game can be played without this texture. After a reset, such as between
            // two tests, no file is installed any more, and nobody needs the texture.
            if (source.IsShipped)
                Log.Error($"The texture {source.Key} is damaged, so it is invisible. Install the game again, or delete the file and run tools/bake. {exception.Message}");
            return new Texture(source.Key, 1, 1, new byte[4]);
        }
    }
}

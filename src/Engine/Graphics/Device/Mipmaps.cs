using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Creates mipmaps: smaller versions of a texture for distant objects.</summary>
static class Mipmaps
{
    // Bit mask that selects every second byte (color channel) of two pixels. The gaps between these bytes leave room for the sums of four values.
    const ulong Channels = 0x00FF00FF00FF00FF;

    /// <summary>Returns versions with half the size, a quarter and so on, down to one pixel.</summary>
    /// <param name="pixels">Four bytes per pixel.</param>
    public static byte[][] Make(byte[] pixels, int width, int height)
    {
        var result = new List<byte[]>();
        while (width > 1 || height > 1)
        {
            result.Add(pixels = Halve(pixels, width, height));
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return [.. result];
    }

    static byte[] Halve(byte[] pixels, int width, int height)
    {
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var result = GC.AllocateUninitializedArray<byte>(halfWidth * halfHeight * 4);
        var from = MemoryMarshal.Cast<byte, uint>(pixels.AsSpan());
        var to = MemoryMarshal.Cast<byte, uint>(result.AsSpan());
        for (var y = 0; y < halfHeight; y++)
        {
            var upper = from.Slice(2 * y * width, width);
            var lower = from.Slice(Math.Min(2 * y + 1, height - 1) * width, width);
            var row = to.Slice(y * halfWidth, halfWidth);
            for (var x = 0; x < row.Length; x++)
            {
                var (left, right) = (2 * x, Math.Min(2 * x + 1, width - 1));
                var (above, below) = (upper[left] | (ulong)upper[right] << 32, lower[left] | (ulong)lower[right] << 32);
                var even = (above & Channels) + (below & Channels);
                var odd = (above >> 8 & Channels) + (below >> 8 & Channels);
                row[x] = Quarter(even) | Quarter(odd) << 8;
            }
        }
        return result;
    }

    static uint Quarter(ulong sums) => (uint)sums + (uint)(sums >> 32) + 0x00020002 >> 2 & 0x00FF00FF;
}

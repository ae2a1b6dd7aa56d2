/*
 * Paints the dot at the first access and keeps the texture for all later draws.
 */
namespace Engine;

/// <summary>A white dot with a soft edge: the default image of particles.</summary>
static class SoftDot
{
    const int size = 64;

    static Texture? texture;

    public static Texture Texture => texture ??= new Texture("Soft dot", size, size, Paint()) { HasMipmaps = true };

    static byte[] Paint()
    {
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var distance = (new Vector2(i % size, i / size) / (size - 1) * 2 - Vector2.One).Length();
            // Corners have a distance of about 1.41; without the limit at 0, Pow would return NaN
            // there.
            pixels.AsSpan(i * 4, 4).Fill((byte)(255 * MathF.Pow(MathF.Max(0, 1 - distance), 1.5f)));
        }
        return pixels;
    }
}

/*
 * Paints the noise on the processor when Texture is first read, and keeps it for later reads.
 * Paint adds up five layers, from coarse to fine, and AddLayer blends random grid values for each.
 */
namespace Engine;

/// <summary>A seamless texture of soft gray noise. Shaders use it for stone, mist and water.</summary>
static class Noise
{
    const int size = 256;

    static Texture? texture;

    public static Texture Texture => texture ??= new Texture("Clouds", size, size, Paint()) { HasMipmaps = true, Repeats = true };

    static byte[] Paint()
    {
        var heights = new float[size * size];
        // The fixed seed gives the same picture in each run.
        var random = new Random(3);
        // The weights 8, 4, 2, 1 and 0.5 add up to 15.5, so the division keeps heights between 0
        // and 1.
        for (var (cellSize, weight) = (64, 8f); cellSize >= 4; cellSize /= 2, weight /= 2) AddLayer(heights, random, cellSize, weight / 15.5f);
        var pixels = new byte[size * size * 4];
        // Raises the contrast around the middle: 0.7 becomes 0.84, and heights below about 0.21
        // become 0.
        for (var i = 0; i < heights.Length; i++) pixels.AsSpan(i * 4, 4).Fill((byte)(Math.Clamp((heights[i] - 0.5f) * 1.7f + 0.5f, 0, 1) * 255));
        return pixels;
    }

    /// <summary>
    /// The cell size must divide the texture size, or the grid would have too few values.
    /// </summary>
    static void AddLayer(float[] heights, Random random, int cellSize, float weight)
    {
        var count = size / cellSize;
        var gridValues = new float[count * count];
        for (var i = 0; i < gridValues.Length; i++) gridValues[i] = random.NextSingle();
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var (left, top) = (x / cellSize, y / cellSize);
                // The last cell blends into the first, which makes the texture seamless: with
                // cells of 64, column 3 leads to column 0.
                var (right, low) = ((left + 1) % count, (top + 1) % count);
                var (fractionX, fractionY) = (SmoothStep(x % cellSize / (float)cellSize), SmoothStep(y % cellSize / (float)cellSize));
                heights[y * size + x] += weight * float.Lerp(
                    float.Lerp(gridValues[top * count + left], gridValues[top * count + right], fractionX),
                    float.Lerp(gridValues[low * count + left], gridValues[low * count + right], fractionX), fractionY);
            }
    }

    /// <summary>
    /// Flat at 0 and 1, so that no creases show at the borders of cells.
    /// </summary>
    static float SmoothStep(float t) => t * t * (3 - 2 * t);
}

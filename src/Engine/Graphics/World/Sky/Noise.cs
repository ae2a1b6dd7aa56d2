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
        var random = new Random(3);
        for (var (cell, weight) = (64, 8f); cell >= 4; cell /= 2, weight /= 2) AddLayer(heights, random, cell, weight / 15.5f);
        var pixels = new byte[size * size * 4];
        for (var i = 0; i < heights.Length; i++) pixels.AsSpan(i * 4, 4).Fill((byte)(Math.Clamp((heights[i] - 0.5f) * 1.7f + 0.5f, 0, 1) * 255));
        return pixels;
    }

    static void AddLayer(float[] heights, Random random, int cell, float weight)
    {
        var count = size / cell;
        var knots = new float[count * count];
        for (var i = 0; i < knots.Length; i++) knots[i] = random.NextSingle();
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var (left, top) = (x / cell, y / cell);
                var (right, low) = ((left + 1) % count, (top + 1) % count);
                var (across, down) = (Soft(x % cell / (float)cell), Soft(y % cell / (float)cell));
                heights[y * size + x] += weight * float.Lerp(
                    float.Lerp(knots[top * count + left], knots[top * count + right], across),
                    float.Lerp(knots[low * count + left], knots[low * count + right], across), down);
            }
    }

    static float Soft(float t) => t * t * (3 - 2 * t);
}

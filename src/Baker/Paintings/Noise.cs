using Baker.Models;

namespace Baker.Paintings;

/// <summary>Random values that are the same in every bake.</summary>
static class Noise
{
    /// <summary>Returns a random value from 0 to 1 for a cell of a grid.</summary>
    public static float CellValue(int x, int y, int seed)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        hash = (hash ^ hash >> 13) * 1274126177;
        hash = (hash ^ hash >> 16) * 2246822519;
        return (hash ^ hash >> 15) / (float)uint.MaxValue;
    }

    /// <summary>
    /// Returns the height of soft, random hills at a position, from 0 to 1. The largest hills are about 1 wide, in the units of the position.
    /// </summary>
    /// <param name="layers">Number of layers that are added up. Each has hills of half the width and half the height of the previous one.</param>
    public static float HillsAt(Vector2 position, int seed, int layers = 4)
    {
        var (sum, weight) = (0f, 0f);
        for (var (i, fraction) = (0, 1f); i < layers; i++, fraction /= 2)
        {
            // Rotate each layer. Otherwise, the edges of the square cells would be at the same positions in all layers, and become visible.
            position = new Vector2(position.X * 0.80f - position.Y * 0.60f, position.X * 0.60f + position.Y * 0.80f);
            sum += fraction * Interpolate(position * (1 << i), seed + i);
            weight += fraction;
        }
        return sum / weight;
    }

    static float Interpolate(Vector2 position, int seed)
    {
        var (x, y) = ((int)MathF.Floor(position.X), (int)MathF.Floor(position.Y));
        var (across, up) = (Curve.Step(0, 1, position.X - x), Curve.Step(0, 1, position.Y - y));
        return float.Lerp(float.Lerp(CellValue(x, y, seed), CellValue(x + 1, y, seed), across), float.Lerp(CellValue(x, y + 1, seed), CellValue(x + 1, y + 1, seed), across), up);
    }
}

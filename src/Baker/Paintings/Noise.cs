using Baker.Models;

namespace Baker.Paintings;

/// <summary>Random values that are the same in every bake.</summary>
static class Noise
{
    /// <summary>Returns a random value from 0 to 1 for a cell of a grid.</summary>
    public static float Throw(int x, int y, int seed)
    {
        var hash = (uint)(x * 374761393 + y * 668265263 + seed * 1274126177);
        hash = (hash ^ hash >> 13) * 1274126177;
        hash = (hash ^ hash >> 16) * 2246822519;
        return (hash ^ hash >> 15) / (float)uint.MaxValue;
    }

    /// <summary>Returns the height of soft hills at a position, from 0 to 1. The largest are about 1 wide.</summary>
    /// <param name="layers">Number of layers. Each has hills of half the size and half the height.</param>
    public static float Hills(Vector2 place, int seed, int layers = 4)
    {
        var (sum, weight) = (0f, 0f);
        for (var (i, share) = (0, 1f); i < layers; i++, share /= 2)
        {
            // Rotate each layer. Otherwise, all layers would show the same squares.
            place = new Vector2(place.X * 0.80f - place.Y * 0.60f, place.X * 0.60f + place.Y * 0.80f);
            sum += share * Smooth(place * (1 << i), seed + i);
            weight += share;
        }
        return sum / weight;
    }

    static float Smooth(Vector2 place, int seed)
    {
        var (x, y) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        var (across, up) = (Curve.Step(0, 1, place.X - x), Curve.Step(0, 1, place.Y - y));
        return float.Lerp(float.Lerp(Throw(x, y, seed), Throw(x + 1, y, seed), across), float.Lerp(Throw(x, y + 1, seed), Throw(x + 1, y + 1, seed), across), up);
    }
}

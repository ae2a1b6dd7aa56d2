namespace Engine;

/// <summary>The one shared source of random numbers.</summary>
public static class Chance
{
    static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>Both ends included.</summary>
    public static float Between(float min, float max) => min + (max - min) * (float)(random.Next() / (double)(int.MaxValue - 1));

    /// <summary>The upper end excluded; the lower one where both are equal.</summary>
    public static int Between(int min, int max) => max <= min ? min : random.Next(min, max);
}

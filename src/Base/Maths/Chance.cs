namespace Engine;

/// <summary>Random numbers. All code on the same thread shares one sequence.</summary>
public static class Chance
{
    [ThreadStatic] static Random? random;

    static Random Source => random ??= new Random();

    /// <summary>Restarts the random sequence of the current thread. The same seed always gives the same numbers.</summary>
    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>Returns a number between both ends, which are included.</summary>
    public static float Between(float min, float max) => min + (max - min) * (float)(Source.Next() / (double)(int.MaxValue - 1));

    /// <summary>Returns a whole number from <paramref name="min"/> to <paramref name="max"/> - 1. If both are equal, that number is returned.</summary>
    public static int Between(int min, int max) => max <= min ? min : Source.Next(min, max);
}

namespace Engine;

/// <summary>The source of random numbers that all share who are on the same thread.</summary>
public static class Chance
{
    [ThreadStatic] static Random? own;

    static Random Source => own ??= new Random();

    /// <summary>From now on the same numbers come as after any other call with this seed.</summary>
    public static void Seed(int seed) => own = new Random(seed);

    /// <summary>Both ends included.</summary>
    public static float Between(float min, float max) => min + (max - min) * (float)(Source.Next() / (double)(int.MaxValue - 1));

    /// <summary>The upper end excluded; the lower one where both are equal.</summary>
    public static int Between(int min, int max) => max <= min ? min : Source.Next(min, max);
}

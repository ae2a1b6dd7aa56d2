namespace Kelto.BattleScene;

/// <summary>Random numbers of one battle. The same seed always gives the same numbers.</summary>
public sealed class Dice(int? seed = null)
{
    Random random = seed is { } given ? new Random(given) : new Random();

    /// <summary>Restarts the random numbers from a seed.</summary>
    public void Seed(int seed) => random = new Random(seed);

    /// <summary>Returns a random number between the two limits, both included.</summary>
    public float Between(float min, float max) => min + (max - min) * (float)(random.Next() / (double)(int.MaxValue - 1));

    /// <summary>Returns a random number from <paramref name="min"/> up to, but without, <paramref name="max"/>.</summary>
    public int Between(int min, int max) => random.Next(min, max);

    /// <summary>Returns a random number from 1 to 100.</summary>
    public int Percent() => random.Next(1, 101);

    /// <summary>Decides by chance whether something happens. The chance is in percent; from 100 on, the result is always true.</summary>
    public bool Succeeds(float chance) => chance >= 100 || chance > Percent();

    /// <summary>Returns a random number near a value, from a normal distribution.</summary>
    /// <param name="balance">With 0, the standard deviation is 20 % of the value. With 1, the result is always the value itself.</param>
    public float Vary(float value, float balance) => Vary(value, balance, 1 - random.NextDouble(), random.NextDouble());

    /// <summary>Converts two random numbers to a number near a value, from a normal distribution.</summary>
    /// <param name="balance">With 0, the standard deviation is 20 % of the value. With 1, the result is always the value itself.</param>
    /// <param name="first">Random number above 0 and up to 1.</param>
    /// <param name="second">Random number from 0 to 1.</param>
    public static float Vary(float value, float balance, double first, double second)
    {
        var normal = Math.Sqrt(-2 * Math.Log(first)) * Math.Sin(Math.Tau * second);
        return value + (1 - balance) * value * 0.2f * (float)normal;
    }
}

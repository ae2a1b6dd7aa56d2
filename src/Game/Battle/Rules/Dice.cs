namespace Kelto.BattleScene;

/// <summary>The random numbers of one battle. With the same seed they are the same every time.</summary>
public sealed class Dice(int? seed = null)
{
    Random random = seed is { } given ? new Random(given) : new Random();

    /// <summary>Restarts the random numbers from a seed.</summary>
    public void Seed(int seed) => random = new Random(seed);

    /// <summary>Both ends included.</summary>
    public float Between(float min, float max) => min + (max - min) * (float)(random.Next() / (double)(int.MaxValue - 1));

    /// <summary>The upper end excluded.</summary>
    public int Between(int min, int max) => random.Next(min, max);

    /// <summary>From 1 to 100.</summary>
    public int Percent() => random.Next(1, 101);

    /// <summary>Whether something happens that is so likely, in percent; from 100 on it always does.</summary>
    public bool Succeeds(float chance) => chance >= 100 || chance > Percent();

    /// <summary>Lets a value vary around itself: not at all with a balance of 1, by a fifth of it with one of 0.</summary>
    public float Vary(float value, float balance)
    {
        var (length, angle) = (1 - random.NextDouble(), random.NextDouble());
        var normal = Math.Sqrt(-2 * Math.Log(length)) * Math.Sin(Math.Tau * angle);
        return value + (1 - balance) * value * 0.2f * (float)normal;
    }
}

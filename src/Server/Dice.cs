namespace Server;

/// <summary>Random numbers of the server, safe for requests on several threads.</summary>
public static class Dice
{
    static readonly Lock gate = new();
    static Random random = new();

    /// <summary>Restarts the random numbers, so that tests always get the same ones.</summary>
    public static void Seed(int seed)
    {
        lock (gate) random = new Random(seed);
    }

    /// <summary>Returns a random number from 0 up to, but not including, the end.</summary>
    internal static double Below(double end)
    {
        lock (gate) return random.NextDouble() * end;
    }

    /// <summary>Returns true with the given probability, in percent.</summary>
    internal static bool Roll(double percent) => Below(100) < percent;

    /// <summary>Returns one of the choices by its probability. The result can be null if the probabilities add up to less than 100 percent.</summary>
    internal static T? Pick<T>(IEnumerable<T> choices, Func<T, double> percent) where T : class
    {
        var remaining = Below(100);
        return choices.FirstOrDefault(choice => (remaining -= percent(choice)) < 0);
    }

    internal static T Pick<T>(IReadOnlyList<T> choices) => choices[(int)Below(choices.Count)];
}

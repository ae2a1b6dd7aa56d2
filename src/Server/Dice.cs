namespace Server;

/// <summary>The luck of all players. Requests may come side by side.</summary>
public static class Dice
{
    static readonly Lock turn = new();
    static Random random = new();

    /// <summary>From now on it falls as after any other call with this seed.</summary>
    public static void Seed(int seed)
    {
        lock (turn) random = new Random(seed);
    }

    /// <summary>Below a number, and never less than 0.</summary>
    internal static double Below(double end)
    {
        lock (turn) return random.NextDouble() * end;
    }

    /// <summary>Whether something happens that is so likely, in percent.</summary>
    internal static bool Roll(double percent) => Below(100) < percent;

    /// <summary>One of the choices by its chance; null where none of them comes.</summary>
    internal static T? Pick<T>(IEnumerable<T> choices, Func<T, double> percent) where T : class
    {
        var luck = Below(100);
        return choices.FirstOrDefault(choice => (luck -= percent(choice)) < 0);
    }

    internal static T Pick<T>(IReadOnlyList<T> choices) => choices[(int)Below(choices.Count)];
}

namespace Server;

/// <summary>Luck, in percent.</summary>
static class Dice
{
    public static bool Roll(double percent) => Random.Shared.NextDouble() * 100 < percent;

    /// <summary>One of the choices by its chance; null where none of them comes.</summary>
    public static T? Pick<T>(IEnumerable<T> choices, Func<T, double> percent) where T : class
    {
        var luck = Random.Shared.NextDouble() * 100;
        return choices.FirstOrDefault(choice => (luck -= percent(choice)) < 0);
    }

    public static T Pick<T>(IReadOnlyList<T> choices) => choices[Random.Shared.Next(choices.Count)];
}

namespace Baker.Sounds;

/// <summary>Repeatable chance: the same name always gives the same sound.</summary>
sealed class Chance(string name)
{
    ulong state = Seed(name);

    /// <summary>Evenly between -1 and 1.</summary>
    public double Even()
    {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return (state >> 11) * (2.0 / (1UL << 53)) - 1;
    }

    /// <summary>Mostly near 0, seldom beyond 2.</summary>
    public double Bell() => (Even() + Even() + Even()) * 0.9;

    static ulong Seed(string name)
    {
        var seed = 14695981039346656037UL;
        foreach (var letter in name) seed = (seed ^ letter) * 1099511628211UL;
        return seed | 1;
    }
}

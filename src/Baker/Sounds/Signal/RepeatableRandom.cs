namespace Baker.Sounds;

/// <summary>Random numbers that are always the same for the same name, so that a sound doesn't change from bake to bake.</summary>
sealed class RepeatableRandom(string name)
{
    ulong state = Seed(name);

    /// <summary>Returns a number between -1 and 1.</summary>
    public double Uniform()
    {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return (state >> 11) * (2.0 / (1UL << 53)) - 1;
    }

    /// <summary>Returns a number that is usually near 0 and rarely beyond 2 or -2.</summary>
    public double Normal() => (Uniform() + Uniform() + Uniform()) * 0.9;

    static ulong Seed(string name)
    {
        var seed = 14695981039346656037UL;
        foreach (var letter in name) seed = (seed ^ letter) * 1099511628211UL;
        return seed | 1;
    }
}

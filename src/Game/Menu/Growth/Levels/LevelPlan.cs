namespace Kelto.MainScene;

/// <summary>What becomes of a unit who is given experience items, before she is.</summary>
/// <param name="total">The experience up to a level.</param>
/// <param name="worth">What an item of each kind gives, and what it costs.</param>
public sealed class LevelPlan(int level, int maxLevel, uint exp, Func<int, uint> total, (int Exp, int Coins)[] worth, int[] owned, int coins)
{
    readonly int[] used = new int[worth.Length];

    public IReadOnlyList<int> Used => used;

    public IReadOnlyList<int> Owned => owned;

    public int OldLevel => level;

    /// <summary>The level that she reaches.</summary>
    public int Level
    {
        get
        {
            var reached = level;
            while (reached < maxLevel && Total >= total(reached + 1)) reached++;
            return reached;
        }
    }

    /// <summary>What she has of the level after that.</summary>
    public uint ExpWithin => (uint)(Total - total(Level));

    public int Cost => worth.Zip(used).Sum(static kind => kind.First.Coins * kind.Second);

    public int CoinsLeft => coins - Cost;

    public bool CanSend => used.Sum() > 0 && CoinsLeft >= 0;

    long Total => (long)total(level) + exp + worth.Zip(used).Sum(static kind => (long)kind.First.Exp * kind.Second);

    /// <summary>How many of a kind make sense: the last one may give more than she can take. Those that were chosen before another kind did stay.</summary>
    public int Most(int kind)
    {
        var left = Math.Max(0, total(maxLevel) - Total);
        return (int)Math.Min(owned[kind], used[kind] + (left + worth[kind].Exp - 1) / worth[kind].Exp);
    }

    public void Use(int kind, int count) => used[kind] = Math.Clamp(count, 0, Most(kind));
}

namespace Kelto.MainScene;

/// <summary>Calculates the level and the cost for the experience items that the player has selected but not yet used.</summary>
/// <param name="total">Returns the total experience that a level requires.</param>
/// <param name="worth">Experience and price in coins of one item of each kind.</param>
public sealed class LevelPlan(int level, int maxLevel, uint exp, Func<int, uint> total, (int Exp, int Coins)[] worth, int[] owned, int coins)
{
    readonly int[] used = new int[worth.Length];

    public IReadOnlyList<int> Used => used;

    public IReadOnlyList<int> Owned => owned;

    public int OldLevel => level;

    /// <summary>Level that the unit reaches with the selected items.</summary>
    public int Level
    {
        get
        {
            var reached = level;
            while (reached < maxLevel && Total >= total(reached + 1)) reached++;
            return reached;
        }
    }

    /// <summary>Experience that the unit has gained towards the level after <see cref="Level"/>.</summary>
    public uint ExpWithin => (uint)(Total - total(Level));

    public int Cost => worth.Zip(used).Sum(static kind => kind.First.Coins * kind.Second);

    public int CoinsLeft => coins - Cost;

    public bool CanSend => used.Sum() > 0 && CoinsLeft >= 0;

    long Total => (long)total(level) + exp + worth.Zip(used).Sum(static kind => (long)kind.First.Exp * kind.Second);

    /// <summary>
    /// Returns the maximum quantity that the player can select of one kind of item. It is just enough for the maximum level, together with the other selected
    /// items.
    /// </summary>
    public int Most(int kind)
    {
        var left = Math.Max(0, total(maxLevel) - Total);
        return (int)Math.Min(owned[kind], used[kind] + (left + worth[kind].Exp - 1) / worth[kind].Exp);
    }

    public void Use(int kind, int count) => used[kind] = Math.Clamp(count, 0, Most(kind));
}

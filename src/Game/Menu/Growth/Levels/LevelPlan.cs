namespace Kelto.MainScene;

/// <summary>Calculates the level and the cost for the experience items that the player has selected but not yet used.</summary>
/// <param name="totalExp">Returns the total experience that a level requires.</param>
/// <param name="itemValues">Experience and price in coins of one item of each kind.</param>
public sealed class LevelPlan(int level, int maxLevel, uint exp, Func<int, uint> totalExp, (int Exp, int Coins)[] itemValues, int[] owned, int coins)
{
    readonly int[] used = new int[itemValues.Length];

    public IReadOnlyList<int> Used => used;

    public IReadOnlyList<int> Owned => owned;

    public int OldLevel => level;

    /// <summary>Level that the unit reaches with the selected items.</summary>
    public int Level
    {
        get
        {
            var newLevel = level;
            while (newLevel < maxLevel && Total >= totalExp(newLevel + 1)) newLevel++;
            return newLevel;
        }
    }

    /// <summary>Experience that the unit has gained towards the level after <see cref="Level"/>.</summary>
    public uint ExpInLevel => (uint)(Total - totalExp(Level));

    public int Cost => itemValues.Zip(used).Sum(static kind => kind.First.Coins * kind.Second);

    public int CoinsLeft => coins - Cost;

    public bool CanSend => used.Sum() > 0 && CoinsLeft >= 0;

    long Total => (long)totalExp(level) + exp + itemValues.Zip(used).Sum(static kind => (long)kind.First.Exp * kind.Second);

    /// <summary>
    /// Returns how many items of one kind the player can select. The limit is the number of owned items, or the number that is enough for the maximum level
    /// together with the other selected items.
    /// </summary>
    public int GetMaxCount(int kind)
    {
        var missingExp = Math.Max(0, totalExp(maxLevel) - Total);
        return (int)Math.Min(owned[kind], used[kind] + (missingExp + itemValues[kind].Exp - 1) / itemValues[kind].Exp);
    }

    public void Use(int kind, int count) => used[kind] = Math.Clamp(count, 0, GetMaxCount(kind));
}

namespace Server;

/// <summary>
/// How likely a draw brings each rarity, in percent from one star to five. The players read the same numbers in the workshop.
/// </summary>
public sealed class DrawRates
{
    /// <summary>What one of ten brings at least.</summary>
    public const int GoodRarity = 4;

    /// <summary>How often it is one of those whom a draw is about, where these could come.</summary>
    public const int FeaturedPercent = 80;

    const int Ten = 10;

    public int ID;
    public eGachaType Family;
    public int DrawID;
    public double[] Rates = [];

    public List<T> Draw<T>(int count, IReadOnlyList<T> rows, Func<T, int> rarity, Func<T, bool> isFeatured)
    {
        var drawn = Enumerable.Range(0, count).Select(_ => Pick(Luck())).ToList();
        if (count == Ten && drawn.TrueForAll(row => rarity(row) < GoodRarity)) drawn[^1] = Pick(GoodRarity);
        return drawn;

        T Pick(int stars)
        {
            var choices = rows.Where(row => rarity(row) == stars).ToLookup(isFeatured);
            var (featured, others) = (choices[true].ToList(), choices[false].ToList());
            return Dice.Pick(others.Count == 0 || featured.Count > 0 && Dice.Roll(FeaturedPercent) ? featured : others);
        }
    }

    /// <summary>The number of stars.</summary>
    int Luck()
    {
        var luck = Dice.Below(Rates.Sum());
        return 1 + Math.Max(0, Array.FindIndex(Rates, rate => (luck -= rate) < 0));
    }
}

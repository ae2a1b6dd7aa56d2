namespace Server;

/// <summary>
/// Probability of each rarity when the player draws a random unit or accessory, in percent, from 1 star to 5. The workshop shows the same numbers to the
/// player.
/// </summary>
public sealed class DrawRates
{
    /// <summary>Minimum rarity, in stars, of the best unit or accessory when the player draws ten at once.</summary>
    public const int GoodRarity = 4;

    /// <summary>Probability, in percent, that the player receives a featured unit if there are any with the drawn rarity.</summary>
    public const int FeaturedPercent = 80;

    const int MultiDrawCount = 10;

    public int ID;
    public eGachaType Family;
    public int DrawID;
    public double[] Rates = [];

    public List<T> Draw<T>(int count, IReadOnlyList<T> rows, Func<T, int> rarity, Func<T, bool> isFeatured)
    {
        var drawn = Enumerable.Range(0, count).Select(_ => Pick(PickRarity())).ToList();
        if (count == MultiDrawCount && drawn.TrueForAll(row => rarity(row) < GoodRarity)) drawn[^1] = Pick(GoodRarity);
        return drawn;

        T Pick(int stars)
        {
            var choices = rows.Where(row => rarity(row) == stars).ToLookup(isFeatured);
            var (featured, others) = (choices[true].ToList(), choices[false].ToList());
            return Dice.Pick(others.Count == 0 || featured.Count > 0 && Dice.Roll(FeaturedPercent) ? featured : others);
        }
    }

    /// <summary>Returns a random rarity, from 1 to 5 stars.</summary>
    int PickRarity()
    {
        var remaining = Dice.Below(Rates.Sum());
        return 1 + Math.Max(0, Array.FindIndex(Rates, rate => (remaining -= rate) < 0));
    }
}

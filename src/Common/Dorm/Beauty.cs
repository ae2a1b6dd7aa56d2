namespace Kelto.DormScene;

public static class Beauty
{
    /// <summary>How beautiful a room is with all that it consists of: every piece counts, and each theme of which there are enough different ones.</summary>
    public static int Of(IReadOnlyCollection<FurniturePreset> rows, Func<int, FurnitureThemePreset?> findTheme)
        => rows.Sum(row => row.gorgeous) + rows.GroupBy(row => row.theme).Sum(theme => findTheme(theme.Key) is { } row
            ? row.require.Zip(row.bonus).Where(tier => tier.First <= theme.Distinct().Count()).Sum(tier => tier.Second)
            : 0);
}

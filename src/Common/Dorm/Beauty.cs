namespace Kelto.DormScene;

public static class Beauty
{
    /// <summary>Returns the beauty of a room: the sum over all furniture, plus a bonus for each theme of which the room has enough different items.</summary>
    public static int Of(IReadOnlyCollection<FurniturePreset> rows, Func<int, FurnitureThemePreset?> findTheme)
        => rows.Sum(row => row.gorgeous) + rows.GroupBy(row => row.theme).Sum(theme => findTheme(theme.Key) is { } row
            ? row.require.Zip(row.bonus).Where(tier => tier.First <= theme.Distinct().Count()).Sum(tier => tier.Second)
            : 0);
}

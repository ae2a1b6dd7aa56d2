/*
 * Collects the sort options and filter sets that the sort and filter panels display and change. A
 * list adds its options here and keeps the returned sets to test its cards against them.
 */
namespace Kelto;

/// <summary>The available sort orders and filters of a list, and the player's current selection.</summary>
public sealed class ListRules
{
    public SortRule Sort { get; } = new();

    public List<FilterSet> Filters { get; } = [];

    /// <summary>
    /// The first label added is the one that the sort panel's default button selects.
    /// </summary>
    public void AddSortLabel(SystemText label, SortType type) => Sort.Entries.Add((Tools.GetSystemText(label), type));

    public FilterSet AddFilterSet(SystemText title, Func<FilterType, Sprite?>? icon, params (SystemText Label, FilterType Type)[] entries)
    {
        var set = new FilterSet(Tools.GetSystemText(title));
        // Without an icon function, the entries have no icon.
        foreach (var (label, type) in entries) set.Entries.Add((Tools.GetSystemText(label), type, icon?.Invoke(type)));
        Filters.Add(set);
        return set;
    }

    /// <summary>
    /// AllowsRarity adds the rarity minus 1 to Rarity1, so these five filter types must have
    /// consecutive values.
    /// </summary>
    public FilterSet AddRarityFilter() => AddFilterSet(SystemText.Rarity, null, (SystemText.Rarity1, FilterType.Rarity1), (SystemText.Rarity2, FilterType.Rarity2),
        (SystemText.Rarity3, FilterType.Rarity3), (SystemText.Rarity4, FilterType.Rarity4), (SystemText.Rarity5, FilterType.Rarity5));

    public FilterSet AddStrengthFilter()
        => AddFilterSet(SystemText.StrengthenRatio, null, (SystemText.CompletedStrengthen, FilterType.Max), (SystemText.NotCompletedStrengthen, FilterType.NonMax));
}

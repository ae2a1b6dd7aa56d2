namespace Kelto;

/// <summary>A group of filters. A card must match one of the selected filters. If none is selected, all cards match.</summary>
public sealed class FilterSet(string title)
{
    public string Title => title;

    public List<(string Label, FilterType Type, Sprite? Icon)> Entries { get; } = [];

    public HashSet<FilterType> Selected { get; } = [];

    public bool Allows(FilterType type) => Selected.Count == 0 || Selected.Contains(type);

    public bool AllowsRarity(int rarity) => Allows(FilterType.Rarity1 + rarity - 1);

    /// <summary>Returns true if the selected filters show a unit or accessory in this state.</summary>
    /// <param name="isFull">True if the unit or accessory is fully upgraded.</param>
    public bool AllowsStrength(bool isFull) => Allows(isFull ? FilterType.Max : FilterType.NonMax);
}

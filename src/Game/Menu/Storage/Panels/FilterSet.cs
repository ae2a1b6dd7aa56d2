namespace Kelto;

/// <summary>Choices of one kind, of which a card must meet one. Without any, all cards do.</summary>
public sealed class FilterSet(string title)
{
    public string Title => title;

    public List<(string Label, FilterType Type, Sprite? Icon)> Entries { get; } = [];

    public HashSet<FilterType> Chosen { get; } = [];

    public bool Allows(FilterType type) => Chosen.Count == 0 || Chosen.Contains(type);

    public bool AllowsRarity(int rarity) => Allows(FilterType.Rarity1 + rarity - 1);

    /// <param name="isFull">It cannot be strengthened further.</param>
    public bool AllowsStrength(bool isFull) => Allows(isFull ? FilterType.Max : FilterType.NonMax);
}

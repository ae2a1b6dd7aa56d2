namespace Kelto;

/// <summary>Sorts the cards of items. Equal items are sorted by ID, that is, by the time when the player received them.</summary>
public sealed class ItemSlotComparer(SortType sortType, int sortOrder) : IComparer<ItemSlot>
{
    readonly Dictionary<long, Item> itemDict = User.ItemNetwork.ItemDict;

    public int Compare(ItemSlot? x, ItemSlot? y)
    {
        var (a, b) = (itemDict[x!.ID], itemDict[y!.ID]);
        var result = 0;
        if (sortType == SortType.Rarity && ItemsPreset.Instance.Find(a.PresetID) is { } rowA && ItemsPreset.Instance.Find(b.PresetID) is { } rowB)
            result = rowA.rarity.CompareTo(rowB.rarity) is not 0 and var byRarity ? byRarity : rowA.ID.CompareTo(rowB.ID);
        return (result == 0 ? a.ID.CompareTo(b.ID) : result) * sortOrder;
    }
}

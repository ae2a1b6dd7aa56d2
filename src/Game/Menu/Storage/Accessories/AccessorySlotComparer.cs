namespace Kelto;

/// <summary>Sorts the cards of accessories. Equal accessories are sorted by ID, that is, by the time when the player received them.</summary>
public sealed class AccessorySlotComparer(SortType sortType, int sortOrder) : IComparer<AccessorySlot>
{
    readonly Dictionary<long, Accessory> accessoryDict = User.AccessoryNetwork.AccessoryDict;

    public int Compare(AccessorySlot? x, AccessorySlot? y)
    {
        var (a, b) = (accessoryDict[x!.ID], accessoryDict[y!.ID]);
        var result = sortType switch
        {
            SortType.Rarity => Rarity(a).CompareTo(Rarity(b)) is not 0 and var byRarity ? byRarity : a.PresetID.CompareTo(b.PresetID),
            SortType.Level => a.Level.CompareTo(b.Level),
            _ => 0,
        };
        return (result == 0 ? a.ID.CompareTo(b.ID) : result) * sortOrder;
    }

    static int Rarity(Accessory accessory) => AccessoryPreset.Instance.Find(accessory.PresetID)?.rarity ?? 0;
}

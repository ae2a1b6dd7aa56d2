/*
 * Orders unit cards for the list, comparing the Sabrel data behind each card's ID and the rows of
 * the character table. Compare tries the chosen property first, then the tie-breaks until one
 * differs, and applies sortOrder at the end.
 */
namespace Kelto.MainScene;

/// <summary>
/// Sorts the cards of units by one property. Equal units are sorted by weapon type, rarity, element, character and level, and then by the time when the player
/// received them.
/// </summary>
public sealed class CharacterSlotComparer(SortType sortType, int sortOrder) : IComparer<CharacterSlot>
{
    static readonly SortType[] tieBreaks = [SortType.WeaponType, SortType.Rarity, SortType.FiveElement];

    readonly Dictionary<long, Sabrel> sbDict = User.SabrelNetwork.SabrelDict;

    public int Compare(CharacterSlot? x, CharacterSlot? y)
    {
        // Both IDs must be in the dictionary, because the indexer throws for a missing key.
        var (a, b) = (sbDict[x!.ID], sbDict[y!.ID]);
        var (rowA, rowB) = (SabrelPreset.Instance.Find(a.PresetID), SabrelPreset.Instance.Find(b.PresetID));
        // Without a table row most properties cannot be compared, so the ID alone decides and
        // sortOrder has no effect.
        if (rowA is null || rowB is null) return a.ID.CompareTo(b.ID);

        var result = CompareBy(sortType);
        foreach (var next in tieBreaks)
            if (result == 0) result = CompareBy(next);
        if (result == 0) result = b.PresetID.CompareTo(a.PresetID);
        if (result == 0) result = CompareBy(SortType.Level);
        // A negative sortOrder also reverses the tie-breaks, but not this last ID comparison: with
        // -1, level 20 comes before level 10, while equal units 5 and 9 stay in that order.
        return result == 0 ? a.ID.CompareTo(b.ID) : result * sortOrder;

        // Weapon, element and damage swap the operands, so with a positive sortOrder an HPRatio of
        // 0.9 comes before 0.2.
        int CompareBy(SortType type) => type switch
        {
            SortType.Rarity => rowA.rarity.CompareTo(rowB.rarity),
            SortType.Level => a.Level.CompareTo(b.Level),
            SortType.WeaponType => rowB.Weapon.CompareTo(rowA.Weapon),
            SortType.FiveElement => rowB.Element.CompareTo(rowA.Element),
            SortType.Time => a.ID.CompareTo(b.ID),
            SortType.Favorability => a.Favorability.CompareTo(b.Favorability),
            SortType.DamagedRatio => b.HPRatio.CompareTo(a.HPRatio),
            SortType.Transformation => a.ReformState.CompareTo(b.ReformState),
            SortType.WeaponSkill => a.WeaponSkillLevel.CompareTo(b.WeaponSkillLevel),
            SortType.Fatigue => a.Fatigue.CompareTo(b.Fatigue),
            SortType.Weight => rowA.weight.CompareTo(rowB.weight),
            SortType.Explore => rowA.tan.CompareTo(rowB.tan),
            _ => 0,
        };
    }
}

namespace Server;

// What the player has met on her way.
public sealed partial class Account
{
    internal bool OwnsSkin(int skin) => Items.Keys.Any(id => Row<ItemsPreset>(id) is { type: SpoilType.Skin } item && item.correspondingID == skin);

    /// <summary>Keeps what was met for the first time.</summary>
    static void Meet(List<int> list, int id)
    {
        var place = list.BinarySearch(id);
        if (place < 0) list.Insert(~place, id);
    }

    /// <summary>Units let the player hear more the closer she is to them.</summary>
    void HearLines()
    {
        foreach (var row in Tables.All<TalkLinePreset>("TalkLines"))
            if (UnitOf(row.characterPresetID) is { } unit && row.sbFavLevel <= unit.FavorabilityLevel && (row.skin == 0 || OwnsSkin(row.skin)))
                Meet(Collection.TalkLineGetList, row.ID);
    }
}

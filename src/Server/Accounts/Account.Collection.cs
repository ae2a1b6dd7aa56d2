namespace Server;

// The collection: everything that the player has seen, and the progress of stories.
public sealed partial class Account
{
    internal bool OwnsSkin(int skin)
        => Items.Keys.Any(id => Row<ItemsPreset>(id) is { type: SpoilType.Skin } item && item.correspondingID == skin);

    /// <summary>Adds an ID to a sorted list unless it is already there.</summary>
    static void AddToCollection(List<int> list, int id)
    {
        var index = list.BinarySearch(id);
        if (index < 0) list.Insert(~index, id);
    }

    /// <summary>Adds spoken lines to the collection. The unit needs enough affection, and for some lines the player must own a skin.</summary>
    void UnlockLines()
    {
        foreach (var row in Tables.All<TalkLinePreset>("TalkLines"))
            if (UnitOf(row.characterPresetID)?.FavorabilityLevel >= row.sbFavLevel && (row.skin == 0 || OwnsSkin(row.skin)))
                AddToCollection(Collection.TalkLineGetList, row.ID);
    }

    /// <summary>Returns the progress of a story, and creates it if necessary.</summary>
    internal Plot Story(int id)
    {
        if (!Plots.TryGetValue(id, out var story)) Plots[id] = story = new Plot { PresetID = id, UpdateTime = Now };
        return story;
    }

    /// <summary>
    /// Updates the stories about several units: creates those that are missing, and counts a victory for each story whose units are all in the team.
    /// </summary>
    void UpdateSharedStories(List<Sabrel>? team = null)
    {
        foreach (var row in Tables.All<PlotPreset>().Where(row => row.plotType == PlotType.Shared))
        {
            var story = Story(row.ID);
            if (team is not null && story.StageCount < row.stageCount && row.plotSB.All(kind => team.Exists(unit => unit.PresetID == kind)))
                story.StageCount++;
        }
    }
}

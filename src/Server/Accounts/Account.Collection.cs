namespace Server;

// What the player has met on her way.
public sealed partial class Account
{
    internal bool OwnsSkin(int skin)
        => Items.Keys.Any(id => Row<ItemsPreset>(id) is { type: SpoilType.Skin } item && item.correspondingID == skin);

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
            if (UnitOf(row.characterPresetID)?.FavorabilityLevel >= row.sbFavLevel && (row.skin == 0 || OwnsSkin(row.skin)))
                Meet(Collection.TalkLineGetList, row.ID);
    }

    /// <summary>How far the player is with a story.</summary>
    internal Plot Story(int id)
    {
        if (!Plots.TryGetValue(id, out var story)) Plots[id] = story = new Plot { PresetID = id, UpdateTime = Now };
        return story;
    }

    /// <summary>Shared stories also look at how often their units have gone out together, and so are known before they open.</summary>
    void FollowSharedStories(List<Sabrel>? team = null)
    {
        foreach (var row in Tables.All<PlotPreset>().Where(row => row.plotType == PlotType.Shared))
        {
            var story = Story(row.ID);
            if (team is not null && story.StageCount < row.stageCount && row.plotSB.All(kind => team.Exists(unit => unit.PresetID == kind)))
                story.StageCount++;
        }
    }
}

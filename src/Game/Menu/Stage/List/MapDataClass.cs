namespace Kelto.MainScene;

/// <summary>A region of the world: all maps of one type.</summary>
public sealed class MapDataClass(string type)
{
    public const string HardMaps = "MainStory_Advanced";

    readonly List<StageDataClass> maps = [.. (MapPreset.Instance.GetPoolType(type) ?? []).Select(static row => new StageDataClass(row.ID))];

    public string mapType => type;

    /// <summary>First map of the region. It gives the region its name and picture.</summary>
    public MapPreset FirstMap => maps[0].Map;

    /// <summary>Maps with at least one visible stage.</summary>
    public List<StageDataClass> StageData => maps.FindAll(static map => map.Stages.Count > 0);

    /// <summary>
    /// The next map, of which the player has not reached any stage yet; null if there is none. Daily and event regions have no next map, because the calendar
    /// opens their maps.
    /// </summary>
    public MapPreset? NextMap => GetRequiredAccess(type) is null ? maps.Find(static map => map.Stages.Count == 0 && map.LockedStages.Count > 0)?.Map : null;

    public bool isShowTip => maps.Exists(static map => StageRules.CheckisShowTips(map.MapID, countsExtra: false) || map.isShowHardTips);

    /// <summary>All regions with at least one visible stage. Hard maps belong to the region of their easy version.</summary>
    public static List<MapDataClass> All => [.. from type in MapPreset.Instance.GetPoolTypeKeys()
        where type != HardMaps
        let region = new MapDataClass(type)
        where region.StageData.Count > 0
        select region];

    /// <summary>Returns the function that the tutorial must unlock before the player can open maps of this type; null if they are always available.</summary>
    public static TutorialAccessType? GetRequiredAccess(string mapType) => mapType switch
    {
        "Daily" => TutorialAccessType.DailyStages,
        "Event" => TutorialAccessType.EventStages,
        _ => null,
    };

    /// <summary>Returns the easy map to which a stage belongs; null if the stage does not exist.</summary>
    public static MapPreset? GetEasyMap(int stageID)
    {
        var map = MapPreset.Instance.Find(StagePreset.Instance.Find(stageID)?.mapID ?? 0);
        return map?.mapType == HardMaps ? MapPreset.Instance.Find(map.ConditionMapID) : map;
    }
}

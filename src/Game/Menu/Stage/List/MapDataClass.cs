namespace Kelto.MainScene;

/// <summary>A region: the maps of one type.</summary>
public sealed class MapDataClass(string type)
{
    public const string HardMaps = "MainStory_Advanced";

    readonly List<StageDataClass> maps = [.. (MapPreset.Instance.GetPoolType(type) ?? []).Select(static row => new StageDataClass(row.ID))];

    public string mapType => type;

    /// <summary>The first map gives the region its name and picture.</summary>
    public MapPreset Face => maps[0].Map;

    /// <summary>The maps on which there is a stage to be seen.</summary>
    public List<StageDataClass> StageData => maps.FindAll(static map => map.Stages.Count > 0);

    /// <summary>The map to which the player is on her way. Regions with a gate open by the calendar, so that no road leads on in them.</summary>
    public MapPreset? Ahead => GateOf(type) is null ? maps.Find(static map => map.Stages.Count == 0 && map.StagesAhead.Count > 0)?.Map : null;

    public bool isShowTip => maps.Exists(static map => StageRules.CheckisShowTips(map.MapID, countsExtra: false) || map.isShowHardTips);

    /// <summary>All regions in which there is something to be seen. Hard maps belong to the region of their easy ones.</summary>
    public static List<MapDataClass> All => [.. from type in MapPreset.Instance.GetPoolTypeKeys()
        where type != HardMaps
        let region = new MapDataClass(type)
        where region.StageData.Count > 0
        select region];

    /// <summary>What has to be open before the player can go to maps of a type; null where she always can.</summary>
    public static TutorialAccessType? GateOf(string mapType) => mapType switch
    {
        "Daily" => TutorialAccessType.DailyStages,
        "Event" => TutorialAccessType.EventStages,
        _ => null,
    };

    /// <summary>The easy map to which a stage belongs; null for a stage that does not exist.</summary>
    public static MapPreset? MapOf(int stageID)
    {
        var map = MapPreset.Instance.Find(StagePreset.Instance.Find(stageID)?.mapID ?? 0);
        return map?.mapType == HardMaps ? MapPreset.Instance.Find(map.ConditionMapID) : map;
    }
}

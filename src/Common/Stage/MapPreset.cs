namespace Kelto;

/// <summary>The maps, each a page of stages. Maps of one type stand together; a hard one names the map that it belongs to.</summary>
[LoadedAt(LoadTime.MainScene)]
public class MapPreset : Preset<MapPreset>
{
    static readonly Dictionary<string, List<MapPreset>> mapPoolType = [];

    public string name = "", mapType = "", MapBtnName = "", MapBtnBg = "", StageBtnBg = "";

    /// <summary>The colour of the light on its road.</summary>
    public string light = "#ffffff";

    /// <summary>Snow lies on the land beside the road.</summary>
    public bool hasSnow;
    public int ConditionMapID, pointIndex, passTimeLimited;
    public RefreshType? refreshType;

    public List<MapPreset>? GetPoolType(string type) => mapPoolType.GetValueOrDefault(type);

    public MapPreset? GetPoolId(int id) => Array.Find(Datas, row => row.ID == id);

    public MapPreset? GetPoolConditionMapId(int conditionMapId) => Array.Find(Datas, row => row.ConditionMapID == conditionMapId);

    /// <summary>The types in the order in which the file brings them.</summary>
    public List<string> GetPoolTypeKeys() => mapPoolType.Keys.ToList();

    protected override void BuildPool() => mapPoolType.Group(Datas, row => row.mapType);
}

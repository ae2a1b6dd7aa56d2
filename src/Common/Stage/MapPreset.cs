namespace Kelto;

/// <summary>Table of maps. Each map shows a group of stages, and maps of one type are listed together. A hard map contains the ID of its normal one.</summary>
[LoadedAt(LoadTime.MainScene)]
public class MapPreset : Preset<MapPreset>
{
    static readonly Dictionary<string, List<MapPreset>> mapPoolType = [];

    public string name = "", mapType = "", MapBtnName = "", MapBtnBg = "", StageBtnBg = "";

    /// <summary>Color of the light on the map's route.</summary>
    public string light = "#ffffff";

    /// <summary>True if there is snow beside the map's route.</summary>
    public bool hasSnow;
    public int ConditionMapID, pointIndex, passTimeLimited;
    public RefreshType? refreshType;

    public List<MapPreset>? GetPoolType(string type) => mapPoolType.GetValueOrDefault(type);

    public MapPreset? GetPoolId(int id) => Array.Find(Datas, row => row.ID == id);

    public MapPreset? GetPoolConditionMapId(int conditionMapId) => Array.Find(Datas, row => row.ConditionMapID == conditionMapId);

    /// <summary>Returns all types of maps in the order of the table.</summary>
    public List<string> GetPoolTypeKeys() => mapPoolType.Keys.ToList();

    protected override void BuildPool() => mapPoolType.Group(Datas, row => row.mapType);
}

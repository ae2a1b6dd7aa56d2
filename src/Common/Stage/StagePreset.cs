using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of stages. A stage is a battle, or a story without a battle.</summary>
[LoadedAt(LoadTime.Login)]
public class StagePreset : Preset<StagePreset>
{
    static readonly Dictionary<int, List<StagePreset>> stagePool = [];
    static readonly Dictionary<int, StagePreset> plotPool = [];

    public int mapID;
    public string name = "";
    public StageType type;
    public int[] dayOfWeek = [];
    public string openTime = "", closeTime = "";
    public int passTimeLimited;
    public RefreshType? passTimeRefreshType;
    public int[] achievements = [];
    public string iconPath = "";

    /// <summary>Name of the scenery beside this stage on the map; empty if the map has no route.</summary>
    public string landmark = "";

    /// <summary>Sprite of the place where the battle is fought, for the background of the stage page. Empty for the picture of the map.</summary>
    public string landscape = "";

    /// <summary>IDs of the stages that must be cleared before this one opens.</summary>
    public int[] conditionID = [];

    /// <summary><c>DipPower</c> is the recommended combat value of the team.</summary>
    public int difficulty, DipPower, BaseFatigue, startExploreID;
    public string prefabName = "";
    public uint exp;
    public int DropsID;

    /// <summary>IDs of rows in <see cref="DropsBonusPreset"/>, separated by commas.</summary>
    public string DropsBonusID = "";

    /// <summary>Experience that each unit of the team receives.</summary>
    public uint SBExp;

    /// <summary>IDs of the battle waves in their order.</summary>
    public int[] BattlefieldID = [];
    public int bossStartExploreID, bossMovePattern;
    public string bossPrefab = "";
    public int bossBattleFieldID;
    public byte maxExploreDistance;
    public int plotMainID;
    public int[] plotBranchID = [], plotCharacterID = [], plotCooperationID = [];

    /// <summary>Returns the stages of a map; null if all of them are still closed for every player.</summary>
    public List<StagePreset>? GetMapPool(int mapID)
        => stagePool.GetValueOrDefault(mapID) is { } stages && stages.Exists(stage => stage.type != StageType.Unopened) ? stages : null;

    /// <summary>IDs of the stories that the stage plays.</summary>
    [JsonIgnore]
    public IEnumerable<int> Plots => ((int[])[plotMainID, .. plotBranchID, .. plotCharacterID, .. plotCooperationID]).Where(plot => plot != 0);

    /// <summary>Returns the first stage in which this story is told; null if there is none.</summary>
    public StagePreset? GetPlotStage(int plotID) => plotPool.GetValueOrDefault(plotID);

    protected override void BuildPool()
    {
        stagePool.Group(Datas, row => row.mapID);
        plotPool.Clear();
        foreach (var row in Datas)
            foreach (var plot in row.Plots)
                plotPool.TryAdd(plot, row);
    }
}

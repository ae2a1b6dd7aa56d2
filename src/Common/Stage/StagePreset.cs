using Newtonsoft.Json;

namespace Kelto;

/// <summary>The stages of the maps: battles, and stories to watch.</summary>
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

    /// <summary>What stands beside the road there; empty where there is no road.</summary>
    public string landmark = "";

    /// <summary>Sprite of the place where the battle is fought, for the background of the stage page. Empty for the picture of the map.</summary>
    public string landscape = "";

    /// <summary>The stages that must be cleared before this one opens.</summary>
    public int[] conditionID = [];

    /// <summary><c>DipPower</c> is the combat value that a team should have.</summary>
    public int difficulty, DipPower, BaseFatigue, startExploreID;
    public string prefabName = "";
    public uint exp;
    public int DropsID;

    /// <summary>Rows of bonuses, joined by commas.</summary>
    public string DropsBonusID = "";

    /// <summary>What each unit gains.</summary>
    public uint SBExp;

    /// <summary>The waves in their order.</summary>
    public int[] BattlefieldID = [];
    public int bossStartExploreID, bossMovePattern;
    public string bossPrefab = "";
    public int bossBattleFieldID;
    public byte maxExploreDistance;
    public int plotMainID;
    public int[] plotBranchID = [], plotCharacterID = [], plotCooperationID = [];

    /// <summary>The stages of a map; null for a map of which none has ever been open.</summary>
    public List<StagePreset>? GetMapPool(int mapID)
        => stagePool.GetValueOrDefault(mapID) is { } stages && stages.Exists(stage => stage.type != StageType.Unopened) ? stages : null;

    /// <summary>The plots that the stage plays.</summary>
    [JsonIgnore]
    public IEnumerable<int> Plots => ((int[])[plotMainID, .. plotBranchID, .. plotCharacterID, .. plotCooperationID]).Where(plot => plot != 0);

    /// <summary>The first stage that plays a plot.</summary>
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

using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The player's progress in the stages, and the requests for battles.</summary>
public sealed partial class StageNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    const string LevelToken = "check";

    /// <summary>IDs of the analytics events that are sent after victories in certain stages, by the ID of the stage.</summary>
    static readonly Dictionary<int, string> stageTokens = new() { [117] = "m4tq9z", [134] = "x7bn2e", [151] = "r5hd8w" };

    public Dictionary<int, Stage> StageDict { get; } = [];

    public Dictionary<int, StageTeamLog> StageTeamLogDict { get; } = [];

    /// <summary>True if the player has unlocked a stage but not cleared it yet.</summary>
    public bool IsNewStage => StageDict.Values.Any(stage => !stage.State);

    /// <summary>Exploration points of the current stage, where battles and other events take place; null if there is no current stage.</summary>
    public Dictionary<int, Explore>? ExploreDict => StageDict.GetValueOrDefault(userNetwork.Player.NowStageID)?.ExplorePoints;

    public Task<bool> StageBattleStart(int stageID, int teamIndex, Action? action = null)
    {
        userNetwork.Player.NowStageID = stageID;
        return TryRequest<StageBattleStartRes>("Stage/BattleStart", new StageBattleStartReq { StageID = stageID, TeamID = teamIndex }, action, HandleStartError);
    }

    /// <summary>Completes a cleared stage several times at once, without a battle. Returns null after a failure.</summary>
    public Task<QuickBattleStartRes?> StartQuickBattle(int stageID, int teamIndex, int quickCount, Action<QuickBattleStartRes>? action = null)
    {
        userNetwork.Player.NowStageID = stageID;
        return Request("stage/QuickBattle", new QuickBattleStartReq { StageID = stageID, TeamIdx = teamIndex, QuickCount = quickCount }, action, HandleStartError);
    }

    /// <summary>Tells the server that the player has seen which teams have cleared a stage. Errors are ignored. Returns false after a failure.</summary>
    public Task<bool> StageTeamLogRead(int stageID, Action? action = null)
        => TryRequest<StageTeamLogReadRes>("Stage/StageTeamLogRead", new StageTeamLogReadReq { StageID = stageID }, action, handleError: static _ => true);

    public Task<bool> SendPVPMapData(PVPBattleMapData data)
        => TryRequest<object>("stage/pvpmapdata", new PVPBattleMapReq { pvpBattleMapData = data }, handleError: _ => true);

    public Task<bool> SendPVPCharacterData(PVPCharacterPosition position)
        => TryRequest<object>("stage/pvpcharacter", new PVPCharacterReq { pvpCharacter = position }, handleError: _ => true);

    public void RecvStageList(Stage[] list) => StageDict.ReplaceAll(list, stage => stage.PresetID);

    public void UpdateStageDict(params IEnumerable<Stage> stages)
    {
        foreach (var stage in stages) StageDict[stage.PresetID] = stage;
        userNetwork.UserNetworkEvent.StageMarkUpdate.Notify();
    }

    /// <summary>Replaces the records of teams that have cleared a stage. If the server sends no list, the earlier records stay.</summary>
    public void RecvStageTeamLogList(StageTeamLog[]? list)
    {
        if (list is not null) StageTeamLogDict.ReplaceAll(list, log => log.StageID);
    }

    public void RecvStageTeamLog(StageTeamLog log) => StageTeamLogDict[log.StageID] = log;

    /// <summary>Returns how many stages of a map are cleared, in percent.</summary>
    public int ComputeMapPercent(int mapID)
    {
        if (StagePreset.Instance.GetMapPool(mapID) is { } stages) return Percent(stages.Count(row => GetStageClear(row.ID)), stages.Count);
        Log.Warning("ComputeMapPercent: 錯誤的地圖ID");
        return 0;
    }

    /// <summary>Returns the percentage of a stage's exploration points that the player has already made visible.</summary>
    public int ComputeStageClearPercent(int stageID)
    {
        if (ExploreDict is not { Count: > 0 } || !StageDict.TryGetValue(stageID, out var stage)) return 0;
        if (ExplorePreset.Instance.GetPool(stageID) is not { } points) return 0;
        return Percent(points.Count(row => stage.ExplorePoints.GetValueOrDefault(row.ID)?.IsVisible == true), points.Count);
    }

    public bool GetStageClear(int stageID) => StageDict.GetValueOrDefault(stageID)?.State == true;

    /// <summary>Returns whether the player has cleared all stages that must be cleared before this one.</summary>
    public bool GetStageConditionClear(int stageID)
        => StagePreset.Instance.Find(stageID)?.conditionID.All(id => id == 0 || GetStageClear(id)) == true;

    /// <summary>
    /// Updates the player's cheers: skills that belong to the team instead of a unit. Returns whether they have changed. It is false if the response contains
    /// no list, or a list with as many cheers as before.
    /// </summary>
    public bool IsUpdateCheerUpSkillList(ExploreResponseMessage reply)
    {
        if (reply.CheerUpSkillList is not { } cheerSkills || cheerSkills.Count == userNetwork.Player.CheerUpSkillList?.Count) return false;
        userNetwork.Player.CheerUpSkillList = cheerSkills;
        return true;
    }

    static int Percent(int part, int all) => all == 0 ? 0 : (int)(100f * part / all);

    static bool HandleStartError(SBErrorCode error) => error switch
    {
        Stage_Not_Open => ShowMessage(SystemText.StageNotOpen),
        Has_Dead_Sabrel => ShowMessage("隊伍裡的旅伴都傷得太重了。\n讓她們好好休息，或是去養劍館泡湯，很快就會好起來。"),
        _ => false,
    };

    void Win(BattleFinishedRes reply, int levelBefore)
    {
        var player = userNetwork.Player;
        var user = userNetwork.AccountNetwork.GetAccountID().ToString();
        if (stageTokens.TryGetValue(StageTools.GetLastEnteredStageId(), out var token)) Outside.Analytics.Send(token, user);
        Outside.Analytics.Send(LevelToken, user, reply.PlayerLevel, levelBefore);
        (player.ExploreUnyongs, player.IsStageCheerUpSkillUsed) = (reply.Unyongs, reply.IsStageCheerUpSkillUsed);
        (player.Level, player.Exp, player.ErrandSlotNumber) = (reply.PlayerLevel, reply.PlayerExp, reply.PlayerErrandSlotNumber);
        userNetwork.UserNetworkEvent.UpdatePlayerInfo.Notify();
        IsUpdateCheerUpSkillList(reply);
    }
}

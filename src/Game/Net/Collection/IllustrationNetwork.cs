using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>What the player has met and owned, and the stories that open by it.</summary>
public sealed class IllustrationNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Illustration Illustration = new();

    /// <summary>How far the player is with each story.</summary>
    public Dictionary<int, Plot> PlotDict { get; } = [];

    Dictionary<int, Stage> Stages => userNetwork.StageNetwork.StageDict;

    public void UpdateIllustrationSB(params IEnumerable<int> ids) => Add(Illustration.SabrelGetList, ids);

    public void UpdateIllustrationEnemy(params IEnumerable<int> ids) => Add(Illustration.EnemyMet, ids);

    public void UpdateIllustrationAccessory(params IEnumerable<int> ids) => Add(Illustration.AccessoryGetList, ids);

    public void UpdateIllustrationFurniture(params IEnumerable<int> ids) => Add(Illustration.FurnitureGetList, ids);

    public void UpdateIllustrationTalkLine(params IEnumerable<int> ids) => Add(Illustration.TalkLineGetList, ids);

    public void UpdatePlotDict(params IEnumerable<Plot> plots)
    {
        foreach (var plot in plots) PlotDict[plot.PresetID] = plot;
    }

    /// <summary>Asks the server to open the stories whose conditions are met. Without any it goes on at once.</summary>
    public Task<bool> CheckUnlockPlot(Action? continuation = null)
    {
        var ids = FindUnlockable();
        if (ids.Count > 0) return Do<CheckUnlockPlotRsp>("illustration/CheckUnlockPlot", new CheckUnlockPlotReq { CheckPlotIDList = ids }, continuation);
        continuation?.Invoke();
        return Task.FromResult(true);
    }

    /// <summary>The locked stories whose conditions are met.</summary>
    public List<int> FindUnlockable()
        => [.. PlotPreset.Instance.Datas.Where(row => PlotDict.GetValueOrDefault(row.ID)?.IsUnlock != true && CanUnlock(row)).Select(row => row.ID)];

    /// <summary>Tells the server that a talk was heard to its end.</summary>
    public Task<bool> SendPlayTalkDone(int talkID, Action? continuation = null)
        => Begin(async () => await Do<PlayTalkDoneRsp>("illustration/playtalkdone", new PlayTalkDoneReq { TalkID = talkID }, refused: RefuseTalk)
            && await CheckUnlockPlot(continuation));

    /// <summary>Tells the server that the story of a stage was heard to its end, and shows what the player gets for it.</summary>
    public Task<PlayPlotMainDoneRsp?> SendPlayTalkDone(int plotMainID, int stageID, Action? continuation = null)
        => Ask<PlayPlotMainDoneRsp>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = stageID }, reply =>
        {
            SystemUI.GetInstance()?.OpenSpoilUI(reply.SpoilList, null, SpoilUI.SpoilGetType.Item);
            continuation?.Invoke();
        }, RefuseTalk);

    /// <summary>Whether the units that a story is about are among some others.</summary>
    public static bool CheckPlotSB(List<long> characterList, int[] plotSBs, Dictionary<long, Sabrel> sbDict)
        => plotSBs.Take(Team.MAX_MEMBER_COUNT).All(kind => characterList.Exists(id => sbDict.GetValueOrDefault(id)?.PresetID == kind));

    static bool RefuseTalk(SBErrorCode error) => error == Plot_Is_Lock && ShowName(error);

    static void Add(List<int> known, IEnumerable<int> ids)
    {
        known.AddRange(ids);
        known.Sort();
    }

    bool CanUnlock(PlotPreset row) => row.plotType switch
    {
        0 => row.clearedStageID != 0 && FindStage(row) is { } stage && Stages.ContainsKey(stage.ID),
        1 => CanUnlockSideStory(row),
        2 => IsSet(row.plotSB) && HasUnit(row, 0),
        3 => IsSet(row.plotSB) && CanUnlockSharedStory(row),
        _ => false,
    };

    /// <summary>Every condition that is set must be met; without any, the stage that tells the story must be cleared.</summary>
    bool CanUnlockSideStory(PlotPreset row)
    {
        if (row is { clearedStageID: 0, openStageID: 0, exploreCompletion: 0, clearedPlotID: 0 } && !IsSet(row.illustrationSB))
            return FindStage(row) is { } stage && IsCleared(stage.ID);
        return (row.clearedStageID == 0 || IsCleared(row.clearedStageID))
            && (row.openStageID == 0 || Stages.ContainsKey(row.openStageID))
            && (!IsSet(row.illustrationSB) || row.illustrationSB.All(Illustration.SabrelGetList.Contains))
            && (row.exploreCompletion == 0 || IsExplored(row))
            && (row.clearedPlotID == 0 || PlotDict.GetValueOrDefault(row.clearedPlotID)?.IsFinished == true);
    }

    bool CanUnlockSharedStory(PlotPreset row)
    {
        if (!IsSet(row.sbFavLevel) && !IsSet(row.sbLevel) && row is { stageCount: 0, dormDuration: 0 }) return true;
        return Enumerable.Range(0, row.plotSB.Length).All(index => HasUnit(row, index))
            && PlotDict.GetValueOrDefault(row.ID) is { } plot && plot.StageCount >= row.stageCount && plot.DormDuration >= row.dormDuration;
    }

    /// <summary>Whether one of the player's units of a kind knows her well enough, and one has the level. All kinds share one level.</summary>
    bool HasUnit(PlotPreset row, int index)
    {
        var units = userNetwork.SabrelNetwork.SabrelDict.Values.Where(unit => unit.PresetID == row.plotSB[index]);
        return (!IsSet(row.sbFavLevel) || units.Any(unit => unit.FavorabilityLevel >= row.sbFavLevel[index]))
            && (!IsSet(row.sbLevel) || units.Any(unit => unit.Level >= row.sbLevel[0]));
    }

    bool IsCleared(int stageID) => Stages.GetValueOrDefault(stageID)?.State == true;

    /// <summary>A stage that is not open yet does not stand in the way.</summary>
    bool IsExplored(PlotPreset row)
    {
        if (FindStage(row) is not { } preset) return false;
        if (!Stages.TryGetValue(preset.ID, out var stage)) return true;
        var points = stage.ExplorePoints.Values;
        return points.Count > 0 && (int)(100f * points.Count(point => point.IsVisible) / points.Count) >= row.exploreCompletion;
    }

    static StagePreset? FindStage(PlotPreset row) => StagePreset.Instance.GetPlotStage(row.ID) ?? StagePreset.Instance.Find(row.clearedStageID);

    static bool IsSet(int[] ids) => ids is [not 0, ..];
}

using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The collection, which contains everything that the player has ever owned or encountered, and the stories that it unlocks.</summary>
public sealed partial class IllustrationNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Illustration Illustration = new();

    /// <summary>The player's progress in each story, by the ID of the story.</summary>
    public Dictionary<int, Plot> PlotDict { get; } = [];

    public void UpdateIllustrationSB(params IEnumerable<int> ids) => Add(Illustration.SabrelGetList, ids);

    public void UpdateIllustrationEnemy(params IEnumerable<int> ids) => Add(Illustration.EnemyMet, ids);

    public void UpdateIllustrationAccessory(params IEnumerable<int> ids) => Add(Illustration.AccessoryGetList, ids);

    public void UpdateIllustrationFurniture(params IEnumerable<int> ids) => Add(Illustration.FurnitureGetList, ids);

    public void UpdateIllustrationTalkLine(params IEnumerable<int> ids) => Add(Illustration.TalkLineGetList, ids);

    public void UpdatePlotDict(params IEnumerable<Plot> plots)
    {
        foreach (var plot in plots) PlotDict[plot.PresetID] = plot;
    }

    /// <summary>Asks the server to unlock the stories whose conditions are met. If there are none, no request is sent.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> CheckUnlockPlot(Action? continuation = null, Func<SBErrorCode, bool>? handleError = null)
    {
        var ids = FindUnlockable();
        if (ids.Count > 0)
            return TryRequest<CheckUnlockPlotRsp>("illustration/CheckUnlockPlot", new CheckUnlockPlotReq { CheckPlotIDList = ids }, continuation, handleError);
        continuation?.Invoke();
        return Task.FromResult(true);
    }

    /// <summary>Returns the IDs of the locked stories whose conditions are met.</summary>
    public List<int> FindUnlockable()
    {
        var conditions = new PlotConditions(userNetwork.StageNetwork.StageDict, userNetwork.SabrelNetwork.SabrelDict.Values, Illustration, PlotDict);
        var locked = PlotPreset.Instance.Datas.Where(row => PlotDict.GetValueOrDefault(row.ID)?.IsUnlock != true);
        return [.. locked.Where(row => conditions.AreMet(row, FindStage(row))).Select(static row => row.ID)];
    }

    /// <summary>Tells the server that the player has finished one part of a story, and then unlocks further stories.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> SendPlayTalkDone(int talkID, Action? continuation = null, Func<SBErrorCode, bool>? handleError = null)
        => StartOperation(async () => await TryRequest<PlayTalkDoneRsp>("illustration/playtalkdone", new PlayTalkDoneReq { TalkID = talkID }, handleError: handleError ?? HandleTalkError)
            && await CheckUnlockPlot(continuation, handleError));

    /// <summary>Returns whether the list contains all units that take part in a story.</summary>
    public static bool CheckPlotSB(List<long> characterList, int[] plotSBs, Dictionary<long, Sabrel> sbDict)
        => plotSBs.Take(Team.MAX_MEMBER_COUNT).All(presetID => characterList.Exists(id => sbDict.GetValueOrDefault(id)?.PresetID == presetID));

    static bool HandleTalkError(SBErrorCode error) => error == Plot_Is_Lock && ShowErrorCode(error);

    static void Add(List<int> known, IEnumerable<int> ids)
    {
        known.AddRange(ids);
        known.Sort();
    }

    static StagePreset? FindStage(PlotPreset row) => StagePreset.Instance.GetPlotStage(row.ID) ?? StagePreset.Instance.Find(row.clearedStageID);
}

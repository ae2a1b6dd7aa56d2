/*
 * Tracks which stories a player has unlocked and how far they have been read. Open evaluates the
 * conditions, and Unlock applies the result to the stories that the client asks about. FinishTalk
 * advances a story one talk at a time, while FinishStage completes a story stage and its main
 * story at once. Both paths end in UpdateProgress, which decides whether a story is finished.
 */
namespace Server;

/// <summary>Answers requests about stories: unlocking and reading them.</summary>
static class Stories
{
    public static void Register(Operations all) => all
        .Add<CheckUnlockPlotReq>("illustration/CheckUnlockPlot", Unlock)
        .Add<PlayTalkDoneReq>("illustration/playtalkdone", FinishTalk)
        .Add<PlayPlotMainDoneReq>("stage/talkfinished", FinishStage);

    static CheckUnlockPlotRsp Unlock(Account account, CheckUnlockPlotReq request)
    {
        // IDs whose conditions are not met are passed over without an error.
        foreach (var plot in Open(account).Where(plot => request.CheckPlotIDList.Contains(plot.ID))) account.Story(plot.ID).IsUnlock = true;
        return new CheckUnlockPlotRsp();
    }

    /// <summary>Returns the stories whose conditions are met.</summary>
    public static IEnumerable<PlotPreset> Open(Account account)
    {
        var conditions = new PlotConditions(account.Stages, account.Units.Values, account.Collection, account.Plots);
        return account.Tables.All<PlotPreset>().Where(plot => conditions.AreMet(plot, StageOf(account, plot)));
    }

    /// <summary>
    /// Unlocks the story and counts all its talks as watched, without testing the conditions.
    /// </summary>
    public static void Finish(Account account, PlotPreset plot)
    {
        var progress = account.Story(plot.ID);
        progress.IsUnlock = true;
        UpdateProgress(account, plot, progress, plot.plotChild.Length);
    }

    static PlayTalkDoneRsp FinishTalk(Account account, PlayTalkDoneReq request)
    {
        var plot = account.Tables.All<PlotPreset>().FirstOrDefault(row => row.plotChild.Contains(request.TalkID))
            ?? throw new Rejection(Parameter_Error);
        if (account.Plots.GetValueOrDefault(plot.ID) is not { IsUnlock: true } progress) throw new Rejection(Plot_Is_Lock);
        // Position plus one is the number of watched talks. For talks 7, 8 and 9, finishing 8
        // gives 2, so 7 counts as watched too.
        UpdateProgress(account, plot, progress, Array.IndexOf(plot.plotChild, request.TalkID) + 1);
        return new PlayTalkDoneRsp();
    }

    /// <summary>Finishes a stage that has a story instead of a battle.</summary>
    static PlayPlotMainDoneRsp FinishStage(Account account, PlayPlotMainDoneReq request)
    {
        var row = account.Row<StagePreset>(request.StageID);
        if (row.type != StageType.Story || account.Stages.GetValueOrDefault(row.ID) is not { } stage) throw new Rejection(Plot_Is_Lock);
        var rewards = new List<Spoil>();
        // Experience and items are given only the first time. A repeated request returns an empty
        // list but still finishes the story below.
        if (!stage.State)
        {
            stage.State = true;
            account.GivePlayerExp(row.exp);
            rewards = account.DrawItems(row.DropsID);
            account.Give(rewards);
            account.Count(QuestCompleteType.Stage_Count);
        }
        if (account.Tables.Find<PlotPreset>(row.plotMainID) is { } plot) Finish(account, plot);
        return new PlayPlotMainDoneRsp { SpoilList = rewards };
    }

    static void UpdateProgress(Account account, PlotPreset plot, Plot progress, int talks)
    {
        // The maximum keeps progress when an earlier talk is read again. A story without talks is
        // finished at once, because 0 >= 0.
        progress.WatchedChildPlot = (byte)Math.Max(progress.WatchedChildPlot, talks);
        progress.IsFinished = progress.WatchedChildPlot >= plot.plotChild.Length;
        progress.UpdateTime = account.Now;
    }

    /// <summary>
    /// Prefers the first stage that lists the story and otherwise takes the one in clearedStageID.
    /// The result is null if neither exists.
    /// </summary>
    static StagePreset? StageOf(Account account, PlotPreset plot)
        => account.Tables.All<StagePreset>().FirstOrDefault(row => row.Plots.Contains(plot.ID))
            ?? account.Tables.Find<StagePreset>(plot.clearedStageID);
}

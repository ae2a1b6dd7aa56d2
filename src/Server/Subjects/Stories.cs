namespace Server;

/// <summary>Answers requests about stories: unlocking and reading them.</summary>
static class Stories
{
    public static void Register(Operations all) => all
        .Add<CheckUnlockPlotReq>("illustration/CheckUnlockPlot", Unlock)
        .Add<PlayTalkDoneReq>("illustration/playtalkdone", HearTalk)
        .Add<PlayPlotMainDoneReq>("stage/talkfinished", FinishStage);

    static CheckUnlockPlotRsp Unlock(Account own, CheckUnlockPlotReq request)
    {
        foreach (var plot in Open(own).Where(plot => request.CheckPlotIDList.Contains(plot.ID))) own.Story(plot.ID).IsUnlock = true;
        return new CheckUnlockPlotRsp();
    }

    /// <summary>Returns the stories whose conditions are met.</summary>
    public static IEnumerable<PlotPreset> Open(Account own)
    {
        var conditions = new PlotConditions(own.Stages, own.Units.Values, own.Collection, own.Plots);
        return own.Tables.All<PlotPreset>().Where(plot => conditions.AreMet(plot, StageOf(own, plot)));
    }

    public static void Finish(Account own, PlotPreset plot)
    {
        var progress = own.Story(plot.ID);
        progress.IsUnlock = true;
        UpdateProgress(own, plot, progress, plot.plotChild.Length);
    }

    static PlayTalkDoneRsp HearTalk(Account own, PlayTalkDoneReq request)
    {
        var plot = own.Tables.All<PlotPreset>().FirstOrDefault(row => row.plotChild.Contains(request.TalkID))
            ?? throw new Rejection(Parameter_Error);
        if (own.Plots.GetValueOrDefault(plot.ID) is not { IsUnlock: true } progress) throw new Rejection(Plot_Is_Lock);
        UpdateProgress(own, plot, progress, Array.IndexOf(plot.plotChild, request.TalkID) + 1);
        return new PlayTalkDoneRsp();
    }

    /// <summary>Finishes a stage that has a story instead of a battle.</summary>
    static PlayPlotMainDoneRsp FinishStage(Account own, PlayPlotMainDoneReq request)
    {
        var row = own.Row<StagePreset>(request.StageID);
        if (row.type != StageType.Story || own.Stages.GetValueOrDefault(row.ID) is not { } stage) throw new Rejection(Plot_Is_Lock);
        var rewards = new List<Spoil>();
        if (!stage.State)
        {
            stage.State = true;
            own.GivePlayerExp(row.exp);
            rewards = own.DrawItems(row.DropsID);
            own.Give(rewards);
            own.Count(QuestCompleteType.Stage_Count);
        }
        if (own.Tables.Find<PlotPreset>(row.plotMainID) is { } plot) Finish(own, plot);
        return new PlayPlotMainDoneRsp { SpoilList = rewards };
    }

    static void UpdateProgress(Account own, PlotPreset plot, Plot progress, int talks)
    {
        progress.WatchedChildPlot = (byte)Math.Max(progress.WatchedChildPlot, talks);
        progress.IsFinished = progress.WatchedChildPlot >= plot.plotChild.Length;
        progress.UpdateTime = own.Now;
    }

    static StagePreset? StageOf(Account own, PlotPreset plot)
        => own.Tables.All<StagePreset>().FirstOrDefault(row => row.Plots.Contains(plot.ID))
            ?? own.Tables.Find<StagePreset>(plot.clearedStageID);
}

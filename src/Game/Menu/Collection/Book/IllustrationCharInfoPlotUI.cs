namespace Kelto.MainScene;

/// <summary>Lists the companion's own stories and the stories shared with other companions. The player can play them here.</summary>
public sealed class IllustrationCharInfoPlotUI : IllustrationInfoPage
{
    [Authored] public IllustrationInfoPlotUI ownPlot = null!, sharedPlot = null!;

    /// <summary>Hints that are displayed if the companion has no own stories, or no shared stories.</summary>
    [Authored] public SceneObject noOwnPlot = null!, noSharedPlot = null!;
    [Authored] public IllustrationLockedInfoUI lockedInfoUI = null!;

    Rows<IllustrationInfoPlotUI>? ownPlots, sharedPlots;

    public override void Close()
    {
        lockedInfoUI.HideUI();
        base.Close();
    }

    protected override void RefreshUI()
    {
        noOwnPlot.ActiveSelf = !Fill(ownPlots ??= new(ownPlot), PlotType.Own);
        noSharedPlot.ActiveSelf = !Fill(sharedPlots ??= new(sharedPlot), PlotType.Shared);
    }

    bool Fill(Rows<IllustrationInfoPlotUI> rows, PlotType type)
    {
        rows.Clear();
        foreach (var plot in PlotPreset.Instance.GetSBRelationPlotPresetList(CharacterInfo.curSBPreset!.ID) ?? [])
        {
            if (plot.plotType != type) continue;
            var state = GetState(plot);
            rows.Add().SetupUI(plot, state, () => OnStoryTapped(plot, state));
        }
        return rows.Count > 0;
    }

    void OnStoryTapped(PlotPreset plot, PlotState state)
    {
        if (state == PlotState.Locked) lockedInfoUI.ShowUI(plot);
        else if (state != PlotState.WaitsForStage) PlayStory(plot).Forget();
    }

    /// <summary>Plays a story and then updates the page, because the story may have unlocked others.</summary>
    async Task PlayStory(PlotPreset plot)
    {
        if (await PlotReplay.Play(plot) && IsRunning) RefreshUI();
    }

    public static PlotState GetState(PlotPreset plot) => User.IllustrationNetwork.PlotDict.GetValueOrDefault(plot.ID) switch
    {
        { IsFinished: true } => PlotState.Finished,
        not { IsUnlock: true } => PlotState.Locked,
        var progress => plot.clearedStageID < 1 || progress.StageCount >= plot.stageCount ? PlotState.Open : PlotState.WaitsForStage,
    };
}

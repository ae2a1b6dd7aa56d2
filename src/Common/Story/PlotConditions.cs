namespace Kelto.Networking;

/// <summary>Checks whether a story is unlocked. The client checks it before it asks the server to unlock the story, and the server checks it again.</summary>
public sealed record PlotConditions(IReadOnlyDictionary<int, Stage> Stages, IEnumerable<Sabrel> Units, Illustration Collection, IReadOnlyDictionary<int, Plot> Plots)
{
    /// <param name="stage">The stage to which the story belongs; null for none.</param>
    public bool AreMet(PlotPreset plot, StagePreset? stage) => plot.plotType switch
    {
        PlotType.Main => plot.clearedStageID != 0 && stage is not null && Stages.ContainsKey(stage.ID),
        PlotType.Sub => IsSideStoryOpen(plot, stage),
        PlotType.Own => First(plot.plotSB) != 0 && Knows(plot.plotSB[0], First(plot.sbFavLevel), First(plot.sbLevel)),
        PlotType.Shared => First(plot.plotSB) != 0 && IsCommonStoryOpen(plot),
        _ => false,
    };

    bool IsSideStoryOpen(PlotPreset plot, StagePreset? stage)
    {
        if (plot is { clearedStageID: 0, openStageID: 0, exploreCompletion: 0, clearedPlotID: 0 } && First(plot.illustrationSB) == 0)
            return stage is not null && IsCleared(stage.ID);
        return (plot.clearedStageID == 0 || IsCleared(plot.clearedStageID))
            && (plot.openStageID == 0 || Stages.ContainsKey(plot.openStageID))
            && (First(plot.illustrationSB) == 0 || plot.illustrationSB.All(Collection.SabrelGetList.Contains))
            && (plot.exploreCompletion == 0 || stage is not null && IsExplored(stage.ID, plot.exploreCompletion))
            && (plot.clearedPlotID == 0 || Plots.GetValueOrDefault(plot.clearedPlotID)?.IsFinished == true);
    }

    /// <summary>Checks a story about several units. Each unit needs its own level and affection.</summary>
    bool IsCommonStoryOpen(PlotPreset plot)
    {
        if (First(plot.sbFavLevel) == 0 && First(plot.sbLevel) == 0 && plot is { stageCount: 0, dormDuration: 0 }) return true;
        var fondness = First(plot.sbFavLevel) == 0 ? [] : plot.sbFavLevel;
        return plot.plotSB.Index().All(unit => Knows(unit.Item, fondness.ElementAtOrDefault(unit.Index), First(plot.sbLevel)))
            && Plots.TryGetValue(plot.ID, out var progress)
            && progress.StageCount >= plot.stageCount && progress.DormDuration >= plot.dormDuration;
    }

    /// <summary>Levels of 0 require nothing: the player need not even own the unit.</summary>
    bool Knows(int unit, int favorabilityLevel, int level)
    {
        var own = Units.Where(owned => owned.PresetID == unit).ToList();
        return (favorabilityLevel == 0 || own.Exists(owned => owned.FavorabilityLevel >= favorabilityLevel))
            && (level == 0 || own.Exists(owned => owned.Level >= level));
    }

    bool IsCleared(int stage) => Stages.GetValueOrDefault(stage)?.State == true;

    bool IsExplored(int stage, int percent)
    {
        if (!Stages.TryGetValue(stage, out var progress)) return true;
        var points = progress.ExplorePoints.Values;
        return points.Count > 0 && (int)(100f * points.Count(point => point.IsVisible) / points.Count) >= percent;
    }

    static int First(int[] list) => list.Length > 0 ? list[0] : 0;
}

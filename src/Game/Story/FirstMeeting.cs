using Kelto.Networking;

namespace Kelto;

/// <summary>
/// Plays the story of how the player met a companion. The companion's weapon tells this story.
/// If the player receives a single companion, the story plays at once. After several companions at once, or during the tutorial, it plays after a later
/// victory.
/// </summary>
public static class FirstMeeting
{
    /// <summary>Plays the story of how the player met this companion.</summary>
    /// <param name="continuation">Called when the story has ended, or at once if the companion has no such story.</param>
    public static void Play(int preset, Action continuation)
    {
        if (FindStory(preset) is { } story) Play(story, continuation);
        else continuation();
    }

    /// <summary>
    /// Plays the story of one companion whose first meeting the player has not seen yet.
    /// Does nothing before the first battle. It also does nothing if the last battle has unlocked a part of the main story that the player has not seen yet.
    /// </summary>
    public static async Task PlayNext()
    {
        var (lastStage, stages) = (StageTools.GetLastEnteredStageId(), User.StageNetwork.StageDict);
        if (lastStage == 0 || StagePreset.Instance.Datas.Any(LeadsToStory)) return;
        var knownStories = User.IllustrationNetwork.PlotDict;
        var story = User.SabrelNetwork.SabrelDict.Values.OrderBy(static unit => unit.ID).Select(static unit => FindStory(unit.PresetID))
            .FirstOrDefault(story => story is not null && knownStories.GetValueOrDefault(story.ID) is not { IsFinished: true });
        if (story is null) return;
        await MainThread.Until(static () => !LoadUI.HidesScreen);
        Play(story, static () => { });

        bool LeadsToStory(StagePreset row) => row.type == StageType.Story && row.conditionID.Contains(lastStage) && stages.GetValueOrDefault(row.ID)?.State == false;
    }

    static PlotPreset? FindStory(int preset) => PlotPreset.Instance.GetSBRelationPlotPresetList(preset)?.Find(static story => story.IsFirstMeeting);

    static void Play(PlotPreset story, Action continuation) => TalkSingletonManager.Instance!.PlayPlot(story.plotChild[0], () =>
    {
        ReportFinished(story).Forget();
        continuation();
    }, bPlayOriBGM: true).Forget();

    /// <summary>Reports the finished story to the server. If the request fails, the story plays again another time.</summary>
    static async Task ReportFinished(PlotPreset story)
    {
        var network = User.IllustrationNetwork;
        if (await network.CheckUnlockPlot(handleError: static _ => true)) await network.SendPlayTalkDone(story.plotChild[0], handleError: static _ => true);
    }
}

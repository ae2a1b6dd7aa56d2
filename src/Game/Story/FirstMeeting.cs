using Kelto.Networking;

namespace Kelto;

/// <summary>
/// Plays the story of how the player met a companion, told by the companion's weapon.
/// If the player receives a single companion, the story plays at once. After several companions at once, or during the tutorial, it plays after a later
/// victory.
/// </summary>
public static class FirstMeeting
{
    /// <param name="goOn">Called when the story has ended, or at once if the companion has no such story.</param>
    public static void Tell(int preset, Action goOn)
    {
        if (StoryOf(preset) is { } story) Tell(story, goOn);
        else goOn();
    }

    /// <summary>
    /// Plays the story of one companion whose first meeting the player has not seen yet.
    /// Does nothing if the player has not entered a battle, or if the last battle leads to a story stage that is not cleared yet.
    /// </summary>
    public static async Task TellNext()
    {
        var (fought, stages) = (StageTools.GetLastEnteredStageId(), User.StageNetwork.StageDict);
        if (fought == 0 || StagePreset.Instance.Datas.Any(LeadsOn)) return;
        var told = User.IllustrationNetwork.PlotDict;
        var story = User.SabrelNetwork.SabrelDict.Values.OrderBy(static unit => unit.ID).Select(static unit => StoryOf(unit.PresetID))
            .FirstOrDefault(story => story is not null && told.GetValueOrDefault(story.ID) is not { IsFinished: true });
        if (story is null) return;
        await MainThread.Until(static () => !LoadUI.HidesScreen);
        Tell(story, static () => { });

        bool LeadsOn(StagePreset row) => row.type == StageType.Story && row.conditionID.Contains(fought) && stages.GetValueOrDefault(row.ID)?.State == false;
    }

    static PlotPreset? StoryOf(int preset) => PlotPreset.Instance.GetSBRelationPlotPresetList(preset)?.Find(static story => story.IsFirstMeeting);

    static void Tell(PlotPreset story, Action goOn) => TalkSingletonManager.Instance!.PlayPlot(story.plotChild[0], () =>
    {
        Note(story).Forget();
        goOn();
    }, bPlayOriBGM: true).Forget();

    /// <summary>Reports the finished story to the server. If the request fails, the story plays again another time.</summary>
    static async Task Note(PlotPreset story)
    {
        var network = User.IllustrationNetwork;
        if (await network.CheckUnlockPlot(refused: static _ => true)) await network.SendPlayTalkDone(story.plotChild[0], refused: static _ => true);
    }
}

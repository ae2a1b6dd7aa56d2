using Kelto.Networking;

namespace Kelto;

/// <summary>
/// How the player once met a companion, as her weapon tells it. Who comes alone tells it at once. Who came with others, or in the first hour, which
/// is full enough, does so after a later victory.
/// </summary>
public static class FirstMeeting
{
    /// <param name="goOn">Runs when it has been told, also where there is none.</param>
    public static void Tell(int preset, Action goOn)
    {
        if (StoryOf(preset) is { } story) Tell(story, goOn);
        else goOn();
    }

    /// <summary>Lets one of those speak who have not yet. During the first lessons, and where the battle before leads to a story, they wait.</summary>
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

    /// <summary>What the server has not heard of is told once more.</summary>
    static async Task Note(PlotPreset story)
    {
        var network = User.IllustrationNetwork;
        if (await network.CheckUnlockPlot(refused: static _ => true)) await network.SendPlayTalkDone(story.plotChild[0], refused: static _ => true);
    }
}

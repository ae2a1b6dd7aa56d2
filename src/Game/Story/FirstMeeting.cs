namespace Kelto;

/// <summary>How the player once met a companion, as her weapon tells it. It belongs to the moment right after she has arrived.</summary>
public static class FirstMeeting
{
    /// <param name="goOn">Runs when it has been told, also where there is none.</param>
    public static void Tell(int preset, Action goOn)
    {
        var story = PlotPreset.Instance.GetSBRelationPlotPresetList(preset)?.Find(story => story.plotType == 2 && story.chapter == $"{preset}-0");
        if (story is null) goOn();
        else TalkSingletonManager.Instance!.PlayPlot(story.plotChild[0], goOn, bPlayOriBGM: true).Forget();
    }
}

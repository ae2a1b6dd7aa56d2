namespace Kelto;

/// <summary>Plays a whole story from a list of stories, even if the player has seen it before.</summary>
public static class PlotReplay
{
    /// <summary>Plays the parts of a story one after another, and reports each new part to the server.</summary>
    /// <returns>False if the player has left before the end, or if a request has failed.</returns>
    public static async Task<bool> Play(PlotPreset plot)
    {
        var (network, stories) = (User.IllustrationNetwork, TalkSingletonManager.Instance!);
        foreach (var (index, talk) in plot.plotChild.Index().Where(static talk => talk.Item > 0))
        {
            if (stories.IsTalking) return false;
            var isNew = index >= (network.PlotDict.GetValueOrDefault(plot.ID)?.WatchedChildPlot ?? 0);
            var isFinished = false;
            await stories.PlayPlot(talk, () => isFinished = true, bPlayOriBGM: true);
            await MainThread.Until(() => !stories.IsTalking);
            if (!isFinished) return false;
            // Cover the list of stories during the request. Otherwise, the player could open another screen, and the next part would start over it.
            if (isNew && !await LoadUI.Cover(() => network.SendPlayTalkDone(talk))) return false;
        }
        return true;
    }
}

namespace Kelto;

/// <summary>Tells a whole story, also once more, from wherever the player reads of it.</summary>
public static class PlotReplay
{
    /// <summary>Tells its talks one after another. The server hears of each that is new to the player, when it has ended.</summary>
    /// <returns>Whether it has come to its end.</returns>
    public static async Task<bool> Play(PlotPreset plot)
    {
        var network = User.IllustrationNetwork;
        foreach (var (index, talk) in plot.plotChild.Index().Where(static talk => talk.Item > 0))
        {
            if (TalkSingletonManager.Instance!.IsTalking) return false;
            var isNew = index >= (network.PlotDict.GetValueOrDefault(plot.ID)?.WatchedChildPlot ?? 0);
            var end = new TaskCompletionSource();
            await TalkSingletonManager.Instance.PlayPlot(talk, end.SetResult, bPlayOriBGM: true);
            await end.Task;
            if (isNew && !await network.SendPlayTalkDone(talk)) return false;
        }
        return true;
    }
}

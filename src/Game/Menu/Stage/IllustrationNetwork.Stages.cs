namespace Kelto.Networking;

public sealed partial class IllustrationNetwork
{
    /// <summary>Reports to the server that the player has seen the story of a stage, then shows the rewards.</summary>
    public Task<PlayPlotMainDoneRsp?> SendPlayTalkDone(int plotMainID, int stageID, Action? continuation = null)
        => StartOperation(async () =>
        {
            var reply = await Request<PlayPlotMainDoneRsp>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = stageID },
                static reply => SystemUI.GetInstance()?.OpenSpoilUI(reply.SpoilList, null, SpoilUI.SpoilGetType.Item), HandleTalkError);
            if (reply is null) return null;
            // The story that the player has just seen may have unlocked side stories.
            await CheckUnlockPlot();
            if (userNetwork.Exists()) continuation?.Invoke();
            return reply;
        });
}

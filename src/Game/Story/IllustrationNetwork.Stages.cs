namespace Kelto.Networking;

public sealed partial class IllustrationNetwork
{
    /// <summary>Tells the server that the story of a stage was heard to its end, and shows what the player gets for it.</summary>
    public Task<PlayPlotMainDoneRsp?> SendPlayTalkDone(int plotMainID, int stageID, Action? continuation = null)
        => Begin(async () =>
        {
            var reply = await Ask<PlayPlotMainDoneRsp>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = stageID },
                static reply => SystemUI.GetInstance()?.OpenSpoilUI(reply.SpoilList, null, SpoilUI.SpoilGetType.Item), RefuseTalk);
            if (reply is null) return null;
            // Side stories may begin where this one has ended.
            await CheckUnlockPlot();
            if (userNetwork != null) continuation?.Invoke();
            return reply;
        });
}

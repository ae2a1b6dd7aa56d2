namespace Kelto.Networking;

public sealed partial class IllustrationNetwork
{
    /// <summary>Tells the server that the story of a stage was heard to its end, and shows what the player gets for it.</summary>
    public Task<PlayPlotMainDoneRsp?> SendPlayTalkDone(int plotMainID, int stageID, Action? continuation = null)
        => Ask<PlayPlotMainDoneRsp>("stage/talkfinished", new PlayPlotMainDoneReq { StageID = stageID }, reply =>
        {
            SystemUI.GetInstance()?.OpenSpoilUI(reply.SpoilList, null, SpoilUI.SpoilGetType.Item);
            continuation?.Invoke();
        }, RefuseTalk);
}

/*
 * Pairs each story request, for unlocking or for reporting an end, with a snapshot response; only
 * PlayPlotMainDoneRsp adds data, the spoils.
 */
namespace Kelto.Networking;

/// <summary>IDs of the stories whose conditions are met.</summary>
public class CheckUnlockPlotReq
{
    public List<int> CheckPlotIDList = [];
}

public class CheckUnlockPlotRsp : SnapshotMessage;

public class PlayTalkDoneReq
{
    public int TalkID, PlotMainID, StageID;
}

public class PlayTalkDoneRsp : SnapshotMessage;

public class PlayPlotMainDoneReq
{
    public int StageID;
}

public class PlayPlotMainDoneRsp : SnapshotMessage
{
    public List<Spoil> SpoilList = [];
}

/*
 * Carries the IDs of quests to claim together, and the resulting spoils.
 */
namespace Kelto.Networking;

public class ReceiveQuestReq
{
    public List<int> questIds = [];
}

public class ReceiveQuestRes : SnapshotMessage
{
    public List<Spoil> DropsList = [];
}

public class RefreshQuestMessage : SnapshotMessage;

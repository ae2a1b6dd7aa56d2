namespace Kelto.Networking;

public class DoSpaReq
{
    public List<long> SBIDs = [];
}

public class DoSpaRes : SnapshotMessage;

public class SpaUseItemReq
{
    public int slotIdx;
    public long SBID;
    public int itemId, itemNum;
}

public class SpaUseItemRes : SnapshotMessage;

public class SpaSlotSetReq
{
    /// <summary>The unit in each place: 0 for none, -1 where the place is locked.</summary>
    public Dictionary<int, long> SlotSetDict = [];
}

public class SpaSlotSetRes : SnapshotMessage;

public class SpaUseTeamItemReq
{
    public int teamIdx;
}

public class SpaUseTeamItemRes : SnapshotMessage;

public class SpaUnlockSlotReq
{
    public int slotIdx;
}

public class SpaUnlockSlotRes : SnapshotMessage;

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
    /// <summary>ID of the unit in each place of the spa, by the number of the place; 0 for an empty place, -1 for a locked one.</summary>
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

namespace Kelto.Networking;

/// <summary>Uses accessories up to make another one stronger.</summary>
public class AccessoryStrengthenReq
{
    public long ID;
    public long[] IDs = [];
}

public class AccessoryStrengthenRes : SnapshotMessage
{
    public Accessory accessory = new();
}

public class AccessoryEquipReq
{
    public long SBID;
    public int AccessoryIndex;
    public long EquipAccessoryID;
}

/// <summary>Turns the lock of each of these accessories round.</summary>
public class ChangeAccessoryLockStateRequest
{
    public List<long> IDs = [];
}

public class BelongingsEquipReq
{
    public long SBID;
    public int BelongingsSlotIndex, EquipBelongingsID, Count;
}

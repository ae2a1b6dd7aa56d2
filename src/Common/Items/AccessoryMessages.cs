namespace Kelto.Networking;

/// <summary>Request to strengthen an accessory. Other accessories are used up for it.</summary>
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

/// <summary>Locks the unlocked ones of these accessories, and unlocks the locked ones.</summary>
public class ChangeAccessoryLockStateRequest
{
    public List<long> IDs = [];
}

public class BelongingsEquipReq
{
    public long SBID;
    public int BelongingsSlotIndex, EquipBelongingsID, Count;
}

namespace Kelto.Networking;

public class GetSabrelListMessage : SnapshotMessage
{
    public Sabrel[] SabrelList = [];
}

public class GetSabrelMessage : SnapshotMessage
{
    public Sabrel sabrel = new();
}

public class SabrelModifyMessage
{
    public List<Sabrel> ModifiedSBList = [];
}

public class RecoveryFatigueAndDeadstateMessage
{
    public long SBID;
    public int fatigue;
    public DeadState deadstate;
}

public class SabrelGetExpMessage
{
    public long SBID;
    public uint Exp;
}

public class SabrelsGetExpMessage
{
    public long[] SBIDs = [];
    public uint Exp;
}

public class SabrelStrengthenRequest
{
    public long SBID;

    /// <summary>How many of each experience item the player uses, by the ID of the item.</summary>
    public Dictionary<int, int> UseItems = [];
}

public class SabrelStrengthenMsg : SnapshotMessage
{
    public bool isGreatSuccess;
}

public class SabrelReformRequest
{
    public long ReformSBID;
    public int ReformSlot, ReformContentID;
}

public class ReformRollBackRequest
{
    public long ReformSBID;
}

public class SabrelReformResponse : SnapshotMessage;

public enum StrengthenSkillType
{
    Weapon, Passive, Ultimate,
}

public class SkillStrengthenRequest
{
    public long skillStrengthenSBID, MaterialSBID;
    public StrengthenSkillType skillType;
}

public class SkillStrengthenResponse : SnapshotMessage
{
    public StrengthenSkillType skillType;
}

public class LockSabrelMessage
{
    public long SbID;
    public bool SetLock;
}

public class LockSabrelResponseMessage
{
    public bool IsModify;
}

/// <summary>Locks the unlocked ones of these units, and unlocks the locked ones.</summary>
public class ChangeSbsLockStateRequest
{
    public List<long> IDs = [];
}

/// <summary>Changes the skin of a unit. The client sends this message as a request, and the server returns the same message as its response.</summary>
public class EquipSkinMessage
{
    public long sbID;
    public bool isBattle;
    public int skinID;
}

public class SoulFusionReq
{
    public long sbId;
    public int soulSlot, soulStoneId;
}

public class SoulFusionRes : SnapshotMessage
{
    public bool isGreat;
}

public class SoulDefusionMessage
{
    public long sbId;
    public int soulSlot;
}

public class SoulDefusionRes : SnapshotMessage;

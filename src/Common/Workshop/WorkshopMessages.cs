namespace Kelto.Networking;

public enum eGachaType
{
    none,

    /// <summary>The player receives a random unit.</summary>
    eForging,

    /// <summary>The player receives a random accessory.</summary>
    eSeiko,
}

public enum IsForgingFieldState
{
    Null, isForging, Done, Waiting,
}

/// <summary>A unit that is still being forged.</summary>
public class IsForging
{
    public long ID;
    public int ForgingType;
    public long SBID;
    public TimeSpan TimeSpan;
    public int Time;
    public IsForgingFieldState State;
}

public class WorkshopData : SnapshotMessage
{
    public IsForging[] IsForgingList = [];
    public GachaList[] ForgingList = [], SeikoList = [];
}

public class ForgingType
{
    public int typeID;

    /// <summary>How the player pays, and whether it is one draw or ten.</summary>
    public int gachaType;
    public bool useTool;
}

/// <summary>A unit that the player has drawn or bought.</summary>
public class ForgingResult
{
    /// <summary>ID of the unit's row in <see cref="SabrelPreset"/>.</summary>
    public int SBID;

    /// <summary>0 if the unit is new, otherwise how often its maximum level was raised.</summary>
    public int Status;
}

public class NewForgingMsg : SnapshotMessage
{
    public ForgingResult[] ForgingResult = [];
}

public class ForgingID
{
    public long ID;
}

public class ForgingDoneMsg : SnapshotMessage
{
    public int SBID;
}

public class SingleQuickForgingRes : SnapshotMessage
{
    public int SBID, QuickForgingTool;
    public IsForging[] IsForgingList = [];
}

public class QuickForgingMsg : SnapshotMessage
{
    public int[] SBID = [];
    public int QuickForgingTool;
}

public class HarvestDoneForgingMsg : SnapshotMessage
{
    public int[] SBID = [];
}

public class SeikoReq
{
    public int typeID, gachaType;
}

public class SeikoRes : SnapshotMessage
{
    public Accessory[] newAccessory = [];
    public int[] newBelongings = [];
}

public class DismantlingMsg : SnapshotMessage;

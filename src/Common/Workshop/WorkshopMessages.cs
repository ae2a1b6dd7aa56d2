namespace Kelto.Networking;

public enum eGachaType
{
    none,

    /// <summary>Draws units.</summary>
    eForging,

    /// <summary>Draws accessories.</summary>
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

    /// <summary>How it is paid for, and whether one or ten are drawn.</summary>
    public int gachaType;
    public bool useTool;
}

/// <summary>A unit that was drawn or bought.</summary>
public class ForgingResult
{
    /// <summary>Her row in the table.</summary>
    public int SBID;

    /// <summary>0 when she is new to the player, else how often her highest level was raised.</summary>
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

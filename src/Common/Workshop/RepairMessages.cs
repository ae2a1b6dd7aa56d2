/*
 * Describes repairs of units: a request names the units and the materials, and the reply names
 * units again along with the state changes that it inherits from SnapshotMessage.
 */
namespace Kelto.Networking;

public class Materials
{
    public int Money, Metal, Wood, AnimalProduct, Ore;
}

public class NewRepairRequestMsg
{
    public long[] SabrelID = [];
    public Materials materials = new();
}

public class RepairRequestDoneMsg : SnapshotMessage
{
    public long[] SabrelID = [];
}

public enum RepairFieldState
{
    CouldUse, NoChange, Repair, RepairComplete, BuyField,
}

public class RepairData
{
    public long ID;
    public int SBID;
    public TimeSpan TimeSpan;
    public int Time;
    public RepairFieldState State;
}

public class IsRepairing
{
    public int Index;
    public DateTime EndTime;
    /// <summary>
    /// A long beside a separate SBPresetID, whereas SBID in RepairData is an int.
    /// </summary>
    public long SBID;
    public int SBPresetID, TimeSecound;
    public TimeSpan TimeSpan;
}

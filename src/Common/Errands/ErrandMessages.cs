namespace Kelto.Networking;

public class ErrandExecuteRequest
{
    public int presetID;
    public byte teamIndex;
}

public class ErrandDataMessage : SnapshotMessage
{
    public Errand Errand = new();
    public Team Team = new();
}

public class ErrandFinishResponse : SnapshotMessage
{
    public Errand Errand = new();
    public Team Team = new();

    /// <summary>New level of each unit, by its position in the team.</summary>
    public int[] nowLevel = new int[Team.MAX_MEMBER_COUNT];
    public float[] nowExpRatio = new float[Team.MAX_MEMBER_COUNT];

    /// <summary>True if the errand was a great success.</summary>
    public bool critical;
    public uint Exp;

    /// <summary>IDs and quantities of the rewards.</summary>
    public List<int> dropsPresetID = [], quantity = [];
}

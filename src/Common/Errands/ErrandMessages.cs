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

    /// <summary>By the places of the team.</summary>
    public int[] nowLevel = new int[Team.MAX_MEMBER_COUNT];
    public float[] nowExpRatio = new float[Team.MAX_MEMBER_COUNT];

    /// <summary>Whether it went better than well.</summary>
    public bool critical;
    public uint Exp;

    /// <summary>What was brought back, and how much of each.</summary>
    public List<int> dropsPresetID = [], quantity = [];
}

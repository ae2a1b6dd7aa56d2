/*
 * Carries the data for sending a team into a stage with exploration points; both responses extend
 * SnapshotMessage with the state of that exploration.
 */
namespace Kelto.Networking;

/// <summary>Sends a team into a stage with exploration points.</summary>
public class ReadyExploreMessage : TeamMessage
{
    public int StageID, PlotID;
    public byte ExploreTeamIndex;
}

public class ReadyExploreResponseMessage : SnapshotMessage, ITeamResponse
{
    /// <summary>
    /// The lists and arrays start empty, not null, so a new message can be looped over before it is
    /// filled.
    /// </summary>
    public List<long> TeamUsedSBs = [];
    public long[] ExploreUsedSBs = [];
    public byte LockTeamIndex;
    public Stage Stage = new();
    public List<byte> Unyongs = [];
    public List<bool> IsStageCheerUpSkillUsed = [];
    public int NowPlotID;
}

public class StageMessage : SnapshotMessage
{
    public int ExploringPoint;
    public byte LockTeamIndex;
    public long[] ExploreUsedSBs = [];
    public int NowStageID;
}

namespace Kelto.Networking;

/// <summary>A reply that says which units now stand in teams.</summary>
public interface ITeamResponse;

public class TeamMessage
{
    public List<Team> TeamList = [];
}

public class TeamResponseMessage : SnapshotMessage, ITeamResponse
{
    public List<long> TeamUsedSBs = [];
    public List<int> TeamAiStrategies = [];
}

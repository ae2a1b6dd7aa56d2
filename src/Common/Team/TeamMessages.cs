namespace Kelto.Networking;

/// <summary>A response with the units that are in teams now.</summary>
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

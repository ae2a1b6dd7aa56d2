namespace Kelto.Networking;

/// <summary>Progress of the player in a stage that is open.</summary>
public class Stage
{
    public int PresetID;

    /// <summary>True if the player has cleared the stage.</summary>
    public bool State;
    public bool[] Achievements = [];

    /// <summary>How often the player has passed the stage since its limit was last reset.</summary>
    public byte PassTimes;
    public Dictionary<int, Explore> ExplorePoints = [];
    public int BossNowExploreID;
    public bool RouteChanged;
}

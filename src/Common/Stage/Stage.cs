namespace Kelto.Networking;

/// <summary>How far the player is with a stage that is open to her.</summary>
public class Stage
{
    public int PresetID;

    /// <summary>Whether it has been cleared.</summary>
    public bool State;
    public bool[] Achievements = [];

    /// <summary>How often it was passed since its limit last began anew.</summary>
    public byte PassTimes;
    public Dictionary<int, Explore> ExplorePoints = [];
    public int BossNowExploreID;
    public bool RouteChanged;
}

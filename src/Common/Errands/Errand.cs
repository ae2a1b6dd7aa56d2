namespace Kelto.Networking;

/// <summary>An errand that units are away on.</summary>
public class Errand
{
    public long ID;

    /// <summary>Its row in the table.</summary>
    public int ErrandID;
    public DateTime GenerateTime, EndTime;

    /// <summary>How long it takes.</summary>
    public int TimeSecound;
    public bool IsStartErrand;

    /// <summary>What is left of it; zero when it is over.</summary>
    public TimeSpan TimeSpan;
    public List<long> SBIDs = [];
}

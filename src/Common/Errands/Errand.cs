namespace Kelto.Networking;

/// <summary>An errand that a team has been sent on. The team is away for a set time and returns with rewards.</summary>
public class Errand
{
    public long ID;

    /// <summary>ID of the errand's row in <see cref="ErrandPreset"/>.</summary>
    public int ErrandID;
    public DateTime GenerateTime, EndTime;

    /// <summary>Duration in seconds.</summary>
    public int TimeSecound;
    public bool IsStartErrand;

    /// <summary>Remaining time; zero when the errand is finished.</summary>
    public TimeSpan TimeSpan;
    public List<long> SBIDs = [];
}

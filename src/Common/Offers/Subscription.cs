namespace Kelto.Networking;

/// <summary>A monthly card.</summary>
public class Subscription : ModelBase
{
    public long PlayerID;
    public int SubscriptionID, PresetID;
    public DateTime ExpireTime;

    /// <summary>A day that has begun counts as one; 0 or less when it is over.</summary>
    public int DaysLeft => (int)Math.Ceiling((ExpireTime - GameClock.Now).TotalDays);
}

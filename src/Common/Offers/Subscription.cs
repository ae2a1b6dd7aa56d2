namespace Kelto.Networking;

/// <summary>A monthly card that the player has bought. It gives the player a gift every day until it expires.</summary>
public class Subscription : ModelBase
{
    public long PlayerID;
    public int SubscriptionID, PresetID;
    public DateTime ExpireTime;

    /// <summary>Remaining days, including today; 0 or less if the card has expired.</summary>
    public int DaysLeft => (int)Math.Ceiling((ExpireTime - GameClock.Now).TotalDays);
}

namespace Kelto.Networking;

/// <summary>A place in the spa that the player has opened.</summary>
public class SpaRoom
{
    public long PlayerID;

    /// <summary>From 1 to 20.</summary>
    public int RoomIdx;

    /// <summary>The unit that rests there; 0 for none.</summary>
    public long SBID;
    public DateTime CreateTime, UpdateTime;
}

namespace Kelto.Networking;

/// <summary>A place in the spa, where one unit recovers from its fatigue. The player has unlocked this place.</summary>
public class SpaRoom
{
    public long PlayerID;

    /// <summary>Number of the place in the spa, from 1 to 20.</summary>
    public int RoomIdx;

    /// <summary>ID of the unit that rests in this place; 0 for none.</summary>
    public long SBID;
    public DateTime CreateTime, UpdateTime;
}

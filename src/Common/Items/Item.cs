namespace Kelto.Networking;

/// <summary>All items of one kind that the player owns.</summary>
public class Item : ModelBase
{
    public int PresetID, Quantity;
    public DateTime RevokeTime;
}

namespace Kelto.Networking;

/// <summary>A stack of items that the player owns.</summary>
public class Item : ModelBase
{
    public int PresetID, Quantity;
    public DateTime RevokeTime;
}

namespace Kelto.Networking;

/// <summary>A stack of items that the player owns.</summary>
[Unbuilt]
public class Item
{
    public int PresetID, Quantity;
}

namespace Kelto.Networking;

[Unbuilt]
public class ItemNetwork
{
    public Dictionary<long, Item> ItemDict { get; } = [];

    public int GetItemQuantity(int itemPresetID) => ItemDict.Values.Where(item => item.PresetID == itemPresetID).Sum(item => item.Quantity);
}

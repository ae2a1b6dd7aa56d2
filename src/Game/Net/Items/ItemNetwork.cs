namespace Kelto.Networking;

[Unbuilt]
public class ItemNetwork
{
    public Dictionary<long, Item> ItemDict { get; } = [];
}

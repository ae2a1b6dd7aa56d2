namespace Kelto.Networking;

[Unbuilt]
public class AccessoryNetwork
{
    public Dictionary<long, Accessory> AccessoryDict { get; } = [];
}

namespace Kelto.Networking;

[Unbuilt]
public class AccessoryNetwork
{
    public Dictionary<long, Accessory> AccessoryDict { get; } = [];

    public bool IsAccessorySlotFull => false;

    public bool IsAccessorySlotFull2(int num) => false;
}

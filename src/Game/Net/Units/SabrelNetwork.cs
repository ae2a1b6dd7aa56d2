namespace Kelto.Networking;

[Unbuilt]
public class SabrelNetwork
{
    public Dictionary<long, Sabrel> SabrelDict { get; } = [];

    public bool IsSBArmorySlotFull => false;
}

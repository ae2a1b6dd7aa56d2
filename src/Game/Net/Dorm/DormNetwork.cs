namespace Kelto.Networking;

[Unbuilt]
public class DormNetwork
{
    /// <summary>How many the player owns of each piece of furniture.</summary>
    public Dictionary<int, int> ItemOwned { get; } = [];
}

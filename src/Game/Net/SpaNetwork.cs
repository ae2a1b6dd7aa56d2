namespace Kelto.Networking;

[Unbuilt]
public class SpaNetwork
{
    /// <summary>The units that rest in the spa.</summary>
    public List<long> GetSpaSBIDList { get; } = [];
}

namespace Kelto.Networking;

/// <summary>A response with state changes, in the order in which they happened.</summary>
public class SnapshotMessage
{
    public List<Snapshot> SnapshotList = [];
}

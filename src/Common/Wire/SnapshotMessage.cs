namespace Kelto.Networking;

/// <summary>A reply that tells what has changed, in the order in which it did.</summary>
public class SnapshotMessage
{
    public List<Snapshot> SnapshotList = [];
}

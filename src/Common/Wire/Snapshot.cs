using Newtonsoft.Json.Linq;

namespace Kelto.Networking;

/// <summary>One change of the player's state.</summary>
public class Snapshot
{
    public SnapshotType SnapshotType;

    /// <summary>The record that is new, or as "data" the new total or the keys that it is about.</summary>
    public JObject JObject = [];
}

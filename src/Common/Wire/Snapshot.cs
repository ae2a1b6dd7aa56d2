using System.Runtime.Serialization;
using Newtonsoft.Json.Linq;

namespace Kelto.Networking;

/// <summary>One change of the player's state.</summary>
public class Snapshot
{
    public SnapshotType SnapshotType;

    /// <summary>The record that is new, or as "data" the new total or the keys that it is about.</summary>
    public JObject JObject = [];

    Action<UserNetwork>? change;

    public void Apply(UserNetwork user) => (change ?? SnapshotReader.Read(this))(user);

    /// <summary>A change that cannot be understood spoils the reply as a whole, before any other is made.</summary>
    [OnDeserialized]
    void Read(StreamingContext _) => change = SnapshotReader.Read(this);
}

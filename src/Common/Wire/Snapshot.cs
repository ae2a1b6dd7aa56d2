using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;

namespace Kelto.Networking;

/// <summary>A state change: new player data that the server sends.</summary>
public class Snapshot
{
    public SnapshotType SnapshotType;

    /// <summary>
    /// The changed data: a whole record, such as a unit. If only a number or a list of IDs has changed, this object has a single member "data" with the new
    /// value.
    /// </summary>
    public JObject JObject = [];

    /// <summary>
    /// Content of the change: a whole record, a total, or a list of IDs. Set <see cref="SnapshotType"/> first, because it decides how the content is stored.
    /// </summary>
    [JsonIgnore]
    public JToken? Content
    {
        get => IsRecord ? JObject : JObject["data"];
        set => JObject = IsRecord ? (JObject)value! : new JObject { ["data"] = value };
    }

    bool IsRecord => SnapshotType
        is NewSabrel or ModifySabrel or NewAccessory or ModifyAccessory or ModifyItem or UpdatePlot or UpdateQuestActivity
        or UpdateStageInfo or UpdateStageTeamLog or UpdateSpaSlot or UpdateFurniture or ModifyFurnitureTradeRecord or ModifyTradeRecord
        or SnapshotType.Subscription or SnapshotType.Pass or SnapshotType.PurchaseReward or SnapshotType.PurchaseRewardStepRecord;
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;

namespace Kelto.Networking;

/// <summary>One change of the player's state.</summary>
public class Snapshot
{
    public SnapshotType SnapshotType;

    /// <summary>The record that is new, or as "data" the new total or the keys that it is about.</summary>
    public JObject JObject = [];

    /// <summary>What it tells, in whichever of these forms. To be set when the kind is.</summary>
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

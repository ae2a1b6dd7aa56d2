using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;
using static Server.StoredState;

namespace Server;

/// <summary>
/// Changes of the account that the client does not know yet. Each response with state changes contains all of them, also those of earlier requests.
/// </summary>
sealed class UnsentChanges
{
    /// <summary>
    /// The kinds of changes in the order in which they are sent. Accessories come before units, because the client looks up the accessories of a changed unit.
    /// </summary>
    static readonly Kind[] kinds =
    [
        new(nameof(Account.Accessories), ModifyAccessory, NewAccessory, RemoveAccessory),
        new(nameof(Account.Units), ModifySabrel, NewSabrel, RemoveSabrel),
        new(nameof(Account.Items), ModifyItem, Removed: RemoveItem),
        new(nameof(Account.Furniture), UpdateFurniture),
        new(nameof(Account.Spa), UpdateSpaSlot),
        new(nameof(Account.Stages), UpdateStageInfo),
        new(nameof(Account.TeamLogs), UpdateStageTeamLog),
        new(nameof(Account.Trades), ModifyTradeRecord),
        new(nameof(Account.FurnitureTrades), ModifyFurnitureTradeRecord),
        new(nameof(Account.Subscriptions), SnapshotType.Subscription),
        new(nameof(Account.Pass), SnapshotType.Pass),
        new(nameof(Account.PurchaseRewards), SnapshotType.PurchaseReward),
        new(nameof(Account.Plots), UpdatePlot),
        new(nameof(Account.Quests), UpdateQuest),
        new(nameof(Account.Mails), ModifyMail),
    ];

    Dictionary<(string Field, object Key), Change> unsent = [], lastSent = [];

    /// <summary>Number of the last response that contained new player data. The numbers start at 1 when the server loads the account.</summary>
    public int ResponseCount { get; private set; }

    /// <summary>Keeps the changes of the last response for the next one if the client has not received it.</summary>
    /// <param name="lastReceived">Number of the last response that the client has received; null if the client does not count them.</param>
    /// <returns>Whether the client has received all responses.</returns>
    public bool Confirm(int? lastReceived)
    {
        var (last, later) = (lastSent, unsent);
        lastSent = [];
        if (lastReceived is null || lastReceived == ResponseCount) return true;
        unsent = last;
        Add([.. later.Values]);
        return false;
    }

    public void Add(List<Change> changes)
    {
        foreach (var change in changes)
        {
            var key = (change.Field, change.Key);
            unsent[key] = unsent.TryGetValue(key, out var earlier) ? change with { Before = earlier.Before } : change;
        }
    }

    /// <summary>Forgets all changes, because a login response contains the whole account.</summary>
    public void Clear() => (unsent, lastSent) = ([], []);

    public List<Snapshot> TakeAll()
    {
        List<Snapshot> snapshots = [.. OfPlayer(), .. OfRecords(), .. OfLists()];
        (unsent, lastSent) = ([], unsent);
        ResponseCount++;
        return snapshots;
    }

    IEnumerable<Snapshot> OfPlayer()
    {
        if (Find(nameof(Account.Player)) is not { } change) yield break;
        var (old, player) = (Parse<Player>(change.Before!), Parse<Player>(change.After!));
        foreach (var (kind, total) in PlayerTotals.All)
            if (total(player) != total(old)) yield return CreateSnapshot(kind, total(player));
        if (player.ExtraArmorySlots != old.ExtraArmorySlots) yield return CreateSnapshot(UpdateExtraArmorySlotAmount, player.ExtraArmorySlots);
        if (player.ExtraAccessorySlots != old.ExtraAccessorySlots) yield return CreateSnapshot(UpdateExtraAccessorySlotAmount, player.ExtraAccessorySlots);
        var activity = Activity(player);
        if (!JToken.DeepEquals(activity, Activity(old))) yield return CreateSnapshot(UpdateQuestActivity, activity);
        var growth = Growth(player);
        if (!JToken.DeepEquals(growth, Growth(old))) yield return CreateSnapshot(UpdateGrowth, growth);

        static JObject Activity(Player player)
            => JObject.FromObject(new { player.QuestActivity, player.QuestActivityReceiveList, player.QuestActivityUpdateTime });

        static JObject Growth(Player player) => JObject.FromObject(new { player.Level, player.Exp, player.CheerUpSkillList, player.LoginDaysCount_Month, player.LoginDaysCount_Total });
    }

    IEnumerable<Snapshot> OfRecords()
    {
        foreach (var kind in kinds)
            foreach (var change in unsent.Values.Where(change => change.Field == kind.Field))
            {
                if (change.After is not null)
                    yield return CreateSnapshot(change.Before is null ? kind.New ?? kind.Changed : kind.Changed, Describe(kind, Parse<JToken>(change.After)));
                else if (change.Before is not null && kind.Removed is { } gone)
                    yield return CreateSnapshot(gone, Parse<JObject>(change.Before)[nameof(ModelBase.ID)]!);
            }
    }

    static JToken Describe(Kind kind, JToken record)
        => kind.Changed == UpdateStageInfo ? new JObject { [nameof(StagePassTimeMessage.StageInfos)] = new JArray(record) } : record;

    /// <summary>Returns the changes of lists to which entries are only added: the collection, and the claimed rewards for purchases.</summary>
    IEnumerable<Snapshot> OfLists()
    {
        if (Find(nameof(Account.PurchaseRewardSteps)) is { } steps)
            foreach (var step in Parse<List<int>>(steps.After!).Except(Parse<List<int>>(steps.Before!)))
                yield return CreateSnapshot(SnapshotType.PurchaseRewardStepRecord, JObject.FromObject(new PurchaseRewardStepRecord { PurchaseRewardStepID = step }));
        if (Find(nameof(Account.Collection)) is not { } change) yield break;
        var (old, collection) = (Parse<Illustration>(change.Before!), Parse<Illustration>(change.After!));
        foreach (var id in collection.SabrelGetList.Except(old.SabrelGetList)) yield return CreateSnapshot(UpdateIllustrationSB, id);
        foreach (var id in collection.EnemyMet.Except(old.EnemyMet)) yield return CreateSnapshot(UpdateIllustrationEnemy, id);
        foreach (var id in collection.AccessoryGetList.Except(old.AccessoryGetList)) yield return CreateSnapshot(UpdateIllustrationAccessory, id);
        foreach (var id in collection.FurnitureGetList.Except(old.FurnitureGetList)) yield return CreateSnapshot(UpdateIllustrationFurniture, id);
        foreach (var id in collection.TalkLineGetList.Except(old.TalkLineGetList)) yield return CreateSnapshot(UpdateIllustrationTalkLine, id);
    }

    Change? Find(string field) => unsent.Values.FirstOrDefault(change => change.Field == field);

    static Snapshot CreateSnapshot(SnapshotType kind, JToken content) => new() { SnapshotType = kind, Content = content };

    /// <summary>Types of the state changes that tell the client about changed, new and removed records of a field.</summary>
    sealed record Kind(string Field, SnapshotType Changed, SnapshotType? New = null, SnapshotType? Removed = null);
}

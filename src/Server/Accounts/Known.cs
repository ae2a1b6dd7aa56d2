using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;
using static Server.LastState;

namespace Server;

/// <summary>
/// Changes of the account that the client does not know yet. Each response with state changes contains all of them, also those of earlier requests.
/// </summary>
sealed class Known
{
    /// <summary>Accessories come before units, because the client looks up the accessories of a changed unit.</summary>
    static readonly Kind[] kinds =
    [
        new(nameof(Account.Accessories), ModifyAccessory, NewAccessory, RemoveAccessory),
        new(nameof(Account.Units), ModifySabrel, NewSabrel, RemoveSabrel),
        new(nameof(Account.Items), ModifyItem, Gone: RemoveItem),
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

    Dictionary<(string Field, object Key), Change> news = [], told = [];

    /// <summary>Number of responses with state changes so far.</summary>
    public int Answers { get; private set; }

    /// <summary>Keeps the changes of the last response for the next one if the client has not received it.</summary>
    /// <param name="arrived">Number of the last response that the client has received; null if the client does not count them.</param>
    /// <returns>Whether the client has received all responses.</returns>
    public bool Confirm(int? arrived)
    {
        var (last, later) = (told, news);
        told = [];
        if (arrived is null || arrived == Answers) return true;
        news = last;
        Note([.. later.Values]);
        return false;
    }

    public void Note(List<Change> changes)
    {
        foreach (var change in changes)
        {
            var place = (change.Field, change.Key);
            news[place] = news.TryGetValue(place, out var untold) ? change with { Before = untold.Before } : change;
        }
    }

    /// <summary>Forgets all changes, because a login response contains the whole account.</summary>
    public void Clear() => (news, told) = ([], []);

    public List<Snapshot> Tell()
    {
        List<Snapshot> snapshots = [.. OfPlayer(), .. OfRecords(), .. OfLists()];
        (news, told) = ([], news);
        Answers++;
        return snapshots;
    }

    IEnumerable<Snapshot> OfPlayer()
    {
        if (Find(nameof(Account.Player)) is not { } change) yield break;
        var (old, player) = (Parse<Player>(change.Before!), Parse<Player>(change.After!));
        foreach (var (kind, total) in PlayerTotals.All)
            if (total(player) != total(old)) yield return Say(kind, total(player));
        if (player.ExtraArmorySlots != old.ExtraArmorySlots) yield return Say(UpdateExtraArmorySlotAmount, player.ExtraArmorySlots);
        if (player.ExtraAccessorySlots != old.ExtraAccessorySlots) yield return Say(UpdateExtraAccessorySlotAmount, player.ExtraAccessorySlots);
        var activity = Activity(player);
        if (!JToken.DeepEquals(activity, Activity(old))) yield return Say(UpdateQuestActivity, activity);
        var growth = Growth(player);
        if (!JToken.DeepEquals(growth, Growth(old))) yield return Say(UpdateGrowth, growth);

        static JObject Activity(Player player)
            => JObject.FromObject(new { player.QuestActivity, player.QuestActivityReceiveList, player.QuestActivityUpdateTime });

        static JObject Growth(Player player) => JObject.FromObject(new { player.Level, player.Exp, player.CheerUpSkillList, player.LoginDaysCount_Month, player.LoginDaysCount_Total });
    }

    IEnumerable<Snapshot> OfRecords()
    {
        foreach (var kind in kinds)
            foreach (var change in news.Values.Where(change => change.Field == kind.Field))
            {
                if (change.After is not null)
                    yield return Say(change.Before is null ? kind.New ?? kind.Changed : kind.Changed, Describe(kind, Parse<JToken>(change.After)));
                else if (change.Before is not null && kind.Gone is { } gone)
                    yield return Say(gone, Parse<JObject>(change.Before)[nameof(ModelBase.ID)]!);
            }
    }

    static JToken Describe(Kind kind, JToken record)
        => kind.Changed == UpdateStageInfo ? new JObject { [nameof(StagePassTimeMessage.StageInfos)] = new JArray(record) } : record;

    /// <summary>Lists that only grow: the collection, and the claimed rewards for purchases.</summary>
    IEnumerable<Snapshot> OfLists()
    {
        if (Find(nameof(Account.PurchaseRewardSteps)) is { } steps)
            foreach (var step in Parse<List<int>>(steps.After!).Except(Parse<List<int>>(steps.Before!)))
                yield return Say(SnapshotType.PurchaseRewardStepRecord, JObject.FromObject(new PurchaseRewardStepRecord { PurchaseRewardStepID = step }));
        if (Find(nameof(Account.Collection)) is not { } change) yield break;
        var (old, met) = (Parse<Illustration>(change.Before!), Parse<Illustration>(change.After!));
        foreach (var id in met.SabrelGetList.Except(old.SabrelGetList)) yield return Say(UpdateIllustrationSB, id);
        foreach (var id in met.EnemyMet.Except(old.EnemyMet)) yield return Say(UpdateIllustrationEnemy, id);
        foreach (var id in met.AccessoryGetList.Except(old.AccessoryGetList)) yield return Say(UpdateIllustrationAccessory, id);
        foreach (var id in met.FurnitureGetList.Except(old.FurnitureGetList)) yield return Say(UpdateIllustrationFurniture, id);
        foreach (var id in met.TalkLineGetList.Except(old.TalkLineGetList)) yield return Say(UpdateIllustrationTalkLine, id);
    }

    Change? Find(string field) => news.Values.FirstOrDefault(change => change.Field == field);

    static Snapshot Say(SnapshotType kind, JToken content) => new() { SnapshotType = kind, Content = content };

    /// <summary>Types of the state changes for the records of a field.</summary>
    sealed record Kind(string Field, SnapshotType Changed, SnapshotType? New = null, SnapshotType? Gone = null);
}

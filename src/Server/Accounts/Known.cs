using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>
/// What the client knows of its player. Replies that carry state changes tell it all that is new since then, also what changed by an earlier
/// request whose reply could not say so.
/// </summary>
sealed class Known
{
    readonly Dictionary<(SnapshotType Kind, long ID), string> told = [];
    string source = "";

    /// <param name="state">The text of the whole account. As long as that stays the same, there is no news.</param>
    public List<Snapshot> Learn(Account own, string state)
    {
        if (ReferenceEquals(state, source)) return [];
        source = state;
        var changes = new List<Snapshot>();
        var gone = told.Keys.ToHashSet();
        foreach (var (kind, id, fact) in Facts(own))
        {
            gone.Remove((kind, id));
            var text = Records.Write(fact);
            var before = told.GetValueOrDefault((kind, id));
            if (text == before) continue;
            told[(kind, id)] = text;
            changes.Add(new Snapshot { SnapshotType = before is null ? New(kind) : kind, JObject = JObject.Parse(text) });
        }
        foreach (var (kind, id) in gone)
        {
            told.Remove((kind, id));
            if (Removal(kind) is { } removal) changes.Add(new Snapshot { SnapshotType = removal, JObject = new JObject { ["data"] = id } });
        }
        return changes;
    }

    /// <summary>What is worn comes before who wears it.</summary>
    static IEnumerable<(SnapshotType Kind, long ID, object Fact)> Facts(Account own)
    {
        var player = own.Player;
        yield return Total(SnapshotType.Coin, player.Coin);
        yield return Total(SnapshotType.Crystal, player.Crystal);
        yield return Total(SnapshotType.Crystal_Paid, player.Crystal_Paid);
        yield return Total(SnapshotType.Ore, player.Ore);
        yield return Total(SnapshotType.HonorPoint, player.HonorPoint);
        yield return Total(SnapshotType.GuildPoint, player.GuildPoint);
        yield return Total(SnapshotType.FriendPoint, player.FriendPoint);
        yield return Total(SnapshotType.EventPoint, player.EventPoint);
        yield return Total(SnapshotType.FurCoinStandard, player.FurCoinStandard);
        yield return Total(SnapshotType.FurCoinPremium, player.FurCoinPremium);
        yield return Total(SnapshotType.UpdateExtraArmorySlotAmount, player.ExtraArmorySlots);
        yield return Total(SnapshotType.UpdateExtraAccessorySlotAmount, player.ExtraAccessorySlots);
        foreach (var accessory in own.Accessories.Values) yield return (SnapshotType.ModifyAccessory, accessory.ID, accessory);
        foreach (var unit in own.Units.Values) yield return (SnapshotType.ModifySabrel, unit.ID, unit);
        foreach (var item in own.Items.Values) yield return (SnapshotType.ModifyItem, item.ID, item);
        foreach (var stock in own.Furniture.Values) yield return (SnapshotType.UpdateFurniture, stock.FurnitureID, stock);
        foreach (var room in own.Spa.Values) yield return (SnapshotType.UpdateSpaSlot, room.RoomIdx, room);
        foreach (var stage in own.Stages.Values)
            yield return (SnapshotType.UpdateStageInfo, stage.PresetID, new StagePassTimeMessage
            {
                StageInfos = [stage], StageLastUpdateTime = player.StageLastUpdateTime,
            });
        foreach (var log in own.TeamLogs.Values) yield return (SnapshotType.UpdateStageTeamLog, log.StageID, log);
        foreach (var trade in own.Trades.Values) yield return (SnapshotType.ModifyTradeRecord, trade.PresetID, trade);
        foreach (var trade in own.FurnitureTrades.Values) yield return (SnapshotType.ModifyFurnitureTradeRecord, trade.PresetID, trade);
        foreach (var card in own.Subscriptions.Values) yield return (SnapshotType.Subscription, card.SubscriptionID, card);
        if (own.Pass is { } pass) yield return (SnapshotType.Pass, 0, pass);
        foreach (var reward in own.PurchaseRewards.Values) yield return (SnapshotType.PurchaseReward, reward.PurchaseRewardID, reward);
        foreach (var step in own.PurchaseRewardSteps)
            yield return (SnapshotType.PurchaseRewardStepRecord, step, new PurchaseRewardStepRecord { PurchaseRewardStepID = step });
        foreach (var plot in own.Plots.Values) yield return (SnapshotType.UpdatePlot, plot.PresetID, plot);
        foreach (var quest in own.Quests.Values) yield return (SnapshotType.UpdateQuest, quest.PresetID, new { data = quest });
        yield return (SnapshotType.UpdateQuestActivity, 0, new
        {
            player.QuestActivity, player.QuestActivityReceiveList, player.QuestActivityUpdateTime,
        });
        foreach (var id in own.Collection.SabrelGetList) yield return Met(SnapshotType.UpdateIllustrationSB, id);
        foreach (var id in own.Collection.EnemyMet) yield return Met(SnapshotType.UpdateIllustrationEnemy, id);
        foreach (var id in own.Collection.AccessoryGetList) yield return Met(SnapshotType.UpdateIllustrationAccessory, id);
        foreach (var id in own.Collection.FurnitureGetList) yield return Met(SnapshotType.UpdateIllustrationFurniture, id);
        foreach (var id in own.Collection.TalkLineGetList) yield return Met(SnapshotType.UpdateIllustrationTalkLine, id);
    }

    static (SnapshotType, long, object) Total(SnapshotType kind, int total) => (kind, 0, new { data = total });

    static (SnapshotType, long, object) Met(SnapshotType kind, int id) => (kind, id, new { data = id });

    static SnapshotType New(SnapshotType kind) => kind switch
    {
        SnapshotType.ModifySabrel => SnapshotType.NewSabrel,
        SnapshotType.ModifyAccessory => SnapshotType.NewAccessory,
        _ => kind,
    };

    static SnapshotType? Removal(SnapshotType kind) => kind switch
    {
        SnapshotType.ModifySabrel => SnapshotType.RemoveSabrel,
        SnapshotType.ModifyAccessory => SnapshotType.RemoveAccessory,
        SnapshotType.ModifyItem => SnapshotType.RemoveItem,
        _ => null,
    };
}

using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;

namespace Kelto.Networking;

/// <summary>Knows what each kind of change carries, and what it does to the player's state.</summary>
static class SnapshotReader
{
    /// <summary>A kind that this client does not know does nothing.</summary>
    public static Action<UserNetwork> Read(Snapshot snapshot)
    {
        var content = snapshot.JObject;
        return snapshot.SnapshotType switch
        {
            Ore => Data<int>((user, total) => user.Player.Ore = total),
            HonorPoint => Data<int>((user, total) => user.Player.HonorPoint = total),
            GuildPoint => Data<int>((user, total) => user.Player.GuildPoint = total),
            FriendPoint => Data<int>((user, total) => user.Player.FriendPoint = total),
            EventPoint => Data<int>((user, total) => user.Player.EventPoint = total),
            Crystal => Data<int>((user, total) => user.Player.Crystal = total),
            Crystal_Paid => Data<int>((user, total) => user.Player.Crystal_Paid = total),
            Coin => Data<int>((user, total) => user.Player.Coin = total),
            FurCoinStandard => Data<int>((user, total) => user.Player.FurCoinStandard = total),
            FurCoinPremium => Data<int>((user, total) => user.Player.FurCoinPremium = total),
            UpdateExtraArmorySlotAmount => Data<short>((user, total) => user.Player.ExtraArmorySlots = total),
            UpdateExtraAccessorySlotAmount => Data<short>((user, total) => user.Player.ExtraAccessorySlots = total),

            NewSabrel => Record<Sabrel>((user, unit) => user.SabrelNetwork.Welcome(unit)),
            ModifySabrel => Record<Sabrel>((user, unit) =>
            {
                user.SabrelNetwork.SabrelDict[unit.ID] = unit;
                Tools.UpdateFatigue([unit.ID]);
            }),
            RemoveSabrel => Data<long>((user, id) =>
            {
                user.SabrelNetwork.SabrelDict.Remove(id);
                user.UserNetworkEvent.RemoveSabrel.Notify(id);
            }),
            NewAccessory or ModifyAccessory => Record<Accessory>((user, accessory) => user.AccessoryNetwork.AddAccessory(accessory)),
            RemoveAccessory => Data<long>((user, id) => user.AccessoryNetwork.AccessoryDict.Remove(id)),
            ModifyItem => Record<Item>((user, item) =>
            {
                user.ItemNetwork.ItemDict[item.ID] = item;
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.UpdateItem.Notify(item.ID);
            }),
            RemoveItem => Data<long>((user, id) =>
            {
                user.ItemNetwork.ItemDict.Remove(id);
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.RemoveItem.Notify(id);
            }),

            UpdatePlot => Record<Plot>((user, plot) => user.IllustrationNetwork.UpdatePlotDict(plot)),
            UpdateIllustrationSB => Data<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationSB(id)),
            UpdateIllustrationSBs => Data<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationSB(ids)),
            UpdateIllustrationEnemy => Data<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationEnemy(id)),
            UpdateIllustrationEnemys => Data<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationEnemy(ids)),
            UpdateIllustrationAccessory => Data<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationAccessory(id)),
            UpdateIllustrationAccessories => Data<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationAccessory(ids)),
            UpdateIllustrationFurniture => Data<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationFurniture(id)),
            UpdateIllustrationFurnitureSets => Data<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationFurniture(ids)),
            UpdateIllustrationTalkLine => Data<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationTalkLine(id)),
            UpdateIllustrationTalkLines => Data<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationTalkLine(ids)),

            UpdateQuest => Data<Quest>((user, quest) =>
            {
                user.QuestNetwork.SetQuest(quest);
                user.UserNetworkEvent.QuestNotifyMarkUpdate.Notify();
            }),
            UpdateQuestActivity => Record<Activity>((user, activity) =>
            {
                user.Player.QuestActivity = activity.QuestActivity;
                user.Player.QuestActivityReceiveList = activity.QuestActivityReceiveList;
                user.Player.QuestActivityUpdateTime = activity.QuestActivityUpdateTime;
            }),
            RemoveDueMails => Data<List<long>>((user, ids) => user.MailBoxNetwork.RemoveMails(ids)),
            UpdateStageInfo => Record<StagePassTimeMessage>((user, message) =>
            {
                user.StageNetwork.UpdateStageDict(message.StageInfos);
                user.Player.StageLastUpdateTime = message.StageLastUpdateTime;
            }),
            UpdateStageTeamLog => Record<StageTeamLog>((user, log) => user.StageNetwork.RecvStageTeamLog(log)),
            UpdateSpaSlot => Record<SpaRoom>((user, room) => user.SpaNetwork.UpdateSpaRoom(room)),
            UpdateFurniture => Record<Furniture>((user, furniture) => user.DormNetwork.UpdateFurniture(furniture)),
            ModifyFurnitureTradeRecord => Record<FurnitureTradeRecord>((user, record) => user.DormNetwork.UpdateTradeRecord(record)),
            ModifyTradeRecord => Record<TradeRecord>((user, record) => user.ShopNetwork.TradeRecordDict[record.PresetID] = record),
            SnapshotType.Subscription => Record<Subscription>((user, subscription) => user.SubscriptionNetwork.RecvSubscriptionInfo(subscription)),
            SnapshotType.Pass => Record<Pass>((user, pass) => user.PassNetwork.RecvPassInfo(pass)),
            SnapshotType.PurchaseReward => Record<PurchaseReward>((user, reward) => user.PurchaseRewardNetwork.RecvPurchaseReward(reward)),
            SnapshotType.PurchaseRewardStepRecord => Record<PurchaseRewardStepRecord>((user, record) => user.PurchaseRewardNetwork.RecvPurchaseRewardStepRecord(record)),
            _ => static _ => { },
        };

        Action<UserNetwork> Data<T>(Action<UserNetwork, T> apply) => Bind(content["data"], apply);

        Action<UserNetwork> Record<T>(Action<UserNetwork, T> apply) => Bind(content, apply);
    }

    static Action<UserNetwork> Bind<T>(JToken? content, Action<UserNetwork, T> apply)
    {
        if (content is null or { Type: JTokenType.Null }) throw new JsonSerializationException("A change says nothing.");
        var value = content.ToObject<T>(WireFormat.Reader)!;
        return user => apply(user, value);
    }

    sealed class Activity
    {
        public int QuestActivity;
        public List<int> QuestActivityReceiveList = [];
        public DateTime QuestActivityUpdateTime;
    }
}

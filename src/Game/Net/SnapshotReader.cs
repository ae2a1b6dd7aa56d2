using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Kelto.Networking.SnapshotType;

namespace Kelto.Networking;

/// <summary>Converts state changes from the server into actions that update the player's data.</summary>
static class SnapshotReader
{
    /// <summary>Returns the action for a state change. If this client does not know the type of the change, the action does nothing.</summary>
    public static Action<UserNetwork> Read(Snapshot snapshot)
    {
        return snapshot.SnapshotType switch
        {
            var kind when PlayerTotals.All.TryGetValue(kind, out var total) => Take<int>((user, value) => total(user.Player) = value),
            UpdateExtraArmorySlotAmount => Take<short>((user, total) => user.Player.ExtraArmorySlots = total),
            UpdateExtraAccessorySlotAmount => Take<short>((user, total) => user.Player.ExtraAccessorySlots = total),

            NewSabrel => Take<Sabrel>((user, unit) => user.SabrelNetwork.AddNewUnit(unit)),
            ModifySabrel => Take<Sabrel>((user, unit) =>
            {
                if (user.SabrelNetwork.SabrelDict.TryGetValue(unit.ID, out var before)) unit.SeemLike(before);
                user.SabrelNetwork.SabrelDict[unit.ID] = unit;
                Tools.UpdateFatigue([unit.ID]);
            }),
            RemoveSabrel => Take<long>((user, id) =>
            {
                user.SabrelNetwork.SabrelDict.Remove(id);
                user.UserNetworkEvent.RemoveSabrel.Notify(id);
            }),
            NewAccessory or ModifyAccessory => Take<Accessory>((user, accessory) => user.AccessoryNetwork.AddAccessory(accessory)),
            RemoveAccessory => Take<long>((user, id) => user.AccessoryNetwork.AccessoryDict.Remove(id)),
            ModifyItem => Take<Item>((user, item) =>
            {
                user.ItemNetwork.ItemDict[item.ID] = item;
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.UpdateItem.Notify(item.ID);
            }),
            RemoveItem => Take<long>((user, id) =>
            {
                user.ItemNetwork.ItemDict.Remove(id);
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.RemoveItem.Notify(id);
            }),

            UpdatePlot => Take<Plot>((user, plot) => user.IllustrationNetwork.UpdatePlotDict(plot)),
            UpdateIllustrationSB => Take<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationSB(id)),
            UpdateIllustrationSBs => Take<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationSB(ids)),
            UpdateIllustrationEnemy => Take<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationEnemy(id)),
            UpdateIllustrationEnemys => Take<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationEnemy(ids)),
            UpdateIllustrationAccessory => Take<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationAccessory(id)),
            UpdateIllustrationAccessories => Take<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationAccessory(ids)),
            UpdateIllustrationFurniture => Take<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationFurniture(id)),
            UpdateIllustrationFurnitureSets => Take<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationFurniture(ids)),
            UpdateIllustrationTalkLine => Take<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationTalkLine(id)),
            UpdateIllustrationTalkLines => Take<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationTalkLine(ids)),

            UpdateQuest => Take<Quest>((user, quest) =>
            {
                user.QuestNetwork.SetQuest(quest);
                user.UserNetworkEvent.QuestNotifyMarkUpdate.Notify();
            }),
            UpdateQuestActivity => Take<Activity>((user, activity) =>
            {
                user.Player.QuestActivity = activity.QuestActivity;
                user.Player.QuestActivityReceiveList = activity.QuestActivityReceiveList;
                user.Player.QuestActivityUpdateTime = activity.QuestActivityUpdateTime;
            }),
            UpdateGrowth => Take<Player>((user, player) =>
            {
                (user.Player.Level, user.Player.Exp, user.Player.CheerUpSkillList) = (player.Level, player.Exp, player.CheerUpSkillList);
                (user.Player.LoginDaysCount_Month, user.Player.LoginDaysCount_Total) = (player.LoginDaysCount_Month, player.LoginDaysCount_Total);
            }),
            ModifyMail => Take<Mail>((user, mail) => user.MailBoxNetwork.SetMail(mail)),
            RemoveDueMails => Take<List<long>>((user, ids) => user.MailBoxNetwork.RemoveMails(ids)),
            UpdateStageInfo => Take<StagePassTimeMessage>((user, message) =>
            {
                user.StageNetwork.UpdateStageDict(message.StageInfos);
                user.Player.StageLastUpdateTime = message.StageLastUpdateTime;
            }),
            UpdateStageTeamLog => Take<StageTeamLog>((user, log) => user.StageNetwork.RecvStageTeamLog(log)),
            UpdateSpaSlot => Take<SpaRoom>((user, room) => user.SpaNetwork.UpdateSpaRoom(room)),
            UpdateFurniture => Take<Furniture>((user, furniture) => user.DormNetwork.UpdateFurniture(furniture)),
            ModifyFurnitureTradeRecord => Take<FurnitureTradeRecord>((user, record) => user.DormNetwork.UpdateTradeRecord(record)),
            ModifyTradeRecord => Take<TradeRecord>((user, record) => user.ShopNetwork.TradeRecordDict[record.PresetID] = record),
            SnapshotType.Subscription => Take<Subscription>((user, subscription) => user.SubscriptionNetwork.RecvSubscriptionInfo(subscription)),
            SnapshotType.Pass => Take<Pass>((user, pass) => user.PassNetwork.RecvPassInfo(pass)),
            SnapshotType.PurchaseReward => Take<PurchaseReward>((user, reward) => user.PurchaseRewardNetwork.RecvPurchaseReward(reward)),
            SnapshotType.PurchaseRewardStepRecord => Take<PurchaseRewardStepRecord>((user, record) => user.PurchaseRewardNetwork.RecvPurchaseRewardStepRecord(record)),
            _ => static _ => { },
        };

        Action<UserNetwork> Take<T>(Action<UserNetwork, T> apply)
        {
            if (snapshot.Content is null or { Type: JTokenType.Null }) throw new JsonSerializationException("A change says nothing.");
            var value = snapshot.Content.ToObject<T>(WireFormat.Reader)!;
            return user => apply(user, value);
        }
    }

    sealed class Activity
    {
        public int QuestActivity;
        public List<int> QuestActivityReceiveList = [];
        public DateTime QuestActivityUpdateTime;
    }
}

/*
 * Turns a snapshot into an action in two stages. Read picks an arm by the snapshot's type, and
 * CreateAction converts the content to the type that this arm expects. The returned action changes
 * the player's data only when the caller runs it with a UserNetwork. Bad content therefore fails
 * in Read, before that snapshot has changed anything. Where an arm also raises an event, it stores
 * the new data first, so that listeners find the current state.
 */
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
        // The arms are tested from top to bottom, so a type listed in PlayerTotals.All takes the
        // first one. There, total returns a reference, and the assignment writes the number
        // straight into the player's data. An unknown type reaches the last arm, where the content
        // is not read, so even missing content causes no exception.
        return snapshot.SnapshotType switch
        {
            var type when PlayerTotals.All.TryGetValue(type, out var total) => CreateAction<int>((user, value) => total(user.Player) = value),
            UpdateExtraArmorySlotAmount => CreateAction<short>((user, total) => user.Player.ExtraArmorySlots = total),
            UpdateExtraAccessorySlotAmount => CreateAction<short>((user, total) => user.Player.ExtraAccessorySlots = total),

            NewSabrel => CreateAction<Sabrel>((user, unit) => user.SabrelNetwork.AddNewUnit(unit)),
            ModifySabrel => CreateAction<Sabrel>((user, unit) =>
            {
                // The previous object has to be fetched before the next line replaces it. A unit
                // whose ID is not in the dictionary skips this step and is simply added.
                if (user.SabrelNetwork.SabrelDict.TryGetValue(unit.ID, out var previous)) unit.SeemLike(previous);
                // The entry gets a new object, so a reference kept to the earlier one no longer
                // leads to the unit in the dictionary.
                user.SabrelNetwork.SabrelDict[unit.ID] = unit;
                // This call gets only the ID, and a lookup by that ID finds the new unit only
                // after the line above.
                Tools.UpdateFatigue([unit.ID]);
            }),
            RemoveSabrel => CreateAction<long>((user, id) =>
            {
                // Removing an ID that is not in the dictionary does nothing, but the event is
                // still raised.
                user.SabrelNetwork.SabrelDict.Remove(id);
                user.UserNetworkEvent.RemoveSabrel.Notify(id);
            }),
            NewAccessory or ModifyAccessory => CreateAction<Accessory>((user, accessory) => user.AccessoryNetwork.AddAccessory(accessory)),
            RemoveAccessory => CreateAction<long>((user, id) => user.AccessoryNetwork.AccessoryDict.Remove(id)),
            ModifyItem => CreateAction<Item>((user, item) =>
            {
                // The same assignment adds a new item or replaces the one with this ID, so the
                // server needs no separate type for new items.
                user.ItemNetwork.ItemDict[item.ID] = item;
                // Runs after the dictionary has changed and before the event, so that listeners
                // are told when both steps are done.
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.UpdateItem.Notify(item.ID);
            }),
            RemoveItem => CreateAction<long>((user, id) =>
            {
                // Keeps the order of ModifyItem: dictionary, skins, event. The listeners get the
                // ID of an item that they can no longer look up.
                user.ItemNetwork.ItemDict.Remove(id);
                user.ItemNetwork.RefreshOwnedSkin();
                user.UserNetworkEvent.RemoveItem.Notify(id);
            }),

            UpdatePlot => CreateAction<Plot>((user, plot) => user.IllustrationNetwork.UpdatePlotDict(plot)),
            UpdateIllustrationSB => CreateAction<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationSB(id)),
            UpdateIllustrationSBs => CreateAction<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationSB(ids)),
            UpdateIllustrationEnemy => CreateAction<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationEnemy(id)),
            UpdateIllustrationEnemys => CreateAction<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationEnemy(ids)),
            UpdateIllustrationAccessory => CreateAction<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationAccessory(id)),
            UpdateIllustrationAccessories => CreateAction<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationAccessory(ids)),
            UpdateIllustrationFurniture => CreateAction<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationFurniture(id)),
            UpdateIllustrationFurnitureSets => CreateAction<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationFurniture(ids)),
            UpdateIllustrationTalkLine => CreateAction<int>((user, id) => user.IllustrationNetwork.UpdateIllustrationTalkLine(id)),
            UpdateIllustrationTalkLines => CreateAction<List<int>>((user, ids) => user.IllustrationNetwork.UpdateIllustrationTalkLine(ids)),

            UpdateQuest => CreateAction<Quest>((user, quest) =>
            {
                // Replaces the progress stored under the quest's PresetID. The event carries no
                // data, so a listener has to query QuestNetwork, which by then holds the new
                // state.
                user.QuestNetwork.SetQuest(quest);
                user.UserNetworkEvent.QuestNotifyMarkUpdate.Notify();
            }),
            UpdateQuestActivity => CreateAction<Activity>((user, activity) =>
            {
                // Copies just these three values, so the rest of the player's data stays as it is.
                // The list is replaced as a whole, not merged with the earlier one.
                user.Player.QuestActivity = activity.QuestActivity;
                user.Player.QuestActivityReceiveList = activity.QuestActivityReceiveList;
                user.Player.QuestActivityUpdateTime = activity.QuestActivityUpdateTime;
            }),
            UpdateGrowth => CreateAction<Player>((user, player) =>
            {
                (user.Player.Level, user.Player.Exp, user.Player.CheerUpSkillList) = (player.Level, player.Exp, player.CheerUpSkillList);
                (user.Player.LoginDaysCount_Month, user.Player.LoginDaysCount_Total) = (player.LoginDaysCount_Month, player.LoginDaysCount_Total);
            }),
            ModifyMail => CreateAction<Mail>((user, mail) => user.MailBoxNetwork.SetMail(mail)),
            RemoveDueMails => CreateAction<List<long>>((user, ids) => user.MailBoxNetwork.RemoveMails(ids)),
            UpdateStageInfo => CreateAction<StagePassTimeMessage>((user, message) =>
            {
                // The stages and their update time come from one message and are applied in one
                // action, so they stay in step.
                user.StageNetwork.UpdateStageDict(message.StageInfos);
                user.Player.StageLastUpdateTime = message.StageLastUpdateTime;
            }),
            UpdateStageTeamLog => CreateAction<StageTeamLog>((user, log) => user.StageNetwork.RecvStageTeamLog(log)),
            UpdateSpaSlot => CreateAction<SpaRoom>((user, room) => user.SpaNetwork.UpdateSpaRoom(room)),
            UpdateFurniture => CreateAction<Furniture>((user, furniture) => user.DormNetwork.UpdateFurniture(furniture)),
            ModifyFurnitureTradeRecord => CreateAction<FurnitureTradeRecord>((user, record) => user.DormNetwork.UpdateTradeRecord(record)),
            ModifyTradeRecord => CreateAction<TradeRecord>((user, record) => user.ShopNetwork.TradeRecordDict[record.PresetID] = record),
            SnapshotType.Subscription => CreateAction<Subscription>((user, subscription) => user.SubscriptionNetwork.RecvSubscriptionInfo(subscription)),
            SnapshotType.Pass => CreateAction<Pass>((user, pass) => user.PassNetwork.RecvPassInfo(pass)),
            SnapshotType.PurchaseReward => CreateAction<PurchaseReward>((user, reward) => user.PurchaseRewardNetwork.RecvPurchaseReward(reward)),
            SnapshotType.PurchaseRewardStepRecord => CreateAction<PurchaseRewardStepRecord>((user, record) => user.PurchaseRewardNetwork.RecvPurchaseRewardStepRecord(record)),
            _ => static _ => { },
        };

        // Binds the converted content to apply. T must match what the server sends for the type,
        // because the compiler cannot check this.
        Action<UserNetwork> CreateAction<T>(Action<UserNetwork, T> apply)
        {
            // Content can be missing, which gives null, or be an explicit JSON null, which gives a
            // token of type Null. Both are refused here, so that no arm has to deal with an absent
            // value.
            if (snapshot.Content is null or { Type: JTokenType.Null }) throw new JsonSerializationException("A change says nothing.");
            // Converted outside the lambda, so a failure surfaces in Read. An action that is run
            // twice would apply the same object again.
            var value = snapshot.Content.ToObject<T>(WireFormat.Reader)!;
            return user => apply(user, value);
        }
    }

    /// <summary>
    /// Gives the content of UpdateQuestActivity a shape for the conversion; its values are then
    /// copied to the player.
    /// </summary>
    sealed class Activity
    {
        public int QuestActivity;
        /// <summary>
        /// Stays an empty list if the content has no such property, and the player's list then
        /// becomes empty too.
        /// </summary>
        public List<int> QuestActivityReceiveList = [];
        public DateTime QuestActivityUpdateTime;
    }
}

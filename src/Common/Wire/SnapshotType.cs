/*
 * Names the kinds of change, and with them the form of the content. Snapshot.IsRecord lists the
 * kinds that carry a whole record, so a new kind of that sort must be added there too, or its
 * content is wrapped in "data".
 */
namespace Kelto.Networking;

/// <summary>The kind of player data that has changed.</summary>
public enum SnapshotType
{
    /// <summary>
    /// Numbered by position, from Metal = 0 to NewSabrel = 5 and on, so a member inserted in
    /// between shifts the later numbers.
    /// </summary>
    Metal, Wood, AnimalProduct, Ore, Soulstone,
    NewSabrel, ModifySabrel, RemoveSabrel,
    NewAccessory, ModifyAccessory, RemoveAccessory,
    ModifyItem, RemoveItem,
    HonorPoint, GuildPoint, FriendPoint, Token, EventPoint,
    UpdatePlot,
    UpdateIllustrationSB, UpdateIllustrationSBs, UpdateIllustrationEnemy, UpdateIllustrationEnemys,
    Crystal, Crystal_Paid,
    UpdateFurniture, FurCoinStandard, FurCoinPremium,
    UpdateIllustrationAccessory, UpdateIllustrationAccessories,
    UpdateIllustrationFurniture, UpdateIllustrationFurnitureSets,
    UpdateIllustrationTalkLine, UpdateIllustrationTalkLines,
    UpdateQuest, UpdateQuestActivity,
    UpdateExtraArmorySlotAmount, UpdateExtraAccessorySlotAmount,
    ModifyTradeRecord, ModifyFurnitureTradeRecord,
    RemoveDueMails,
    UpdateStageInfo, UpdateSpaSlot, UpdateStageTeamLog,
    Coin,
    Subscription, Pass, PurchaseReward, PurchaseRewardStepRecord,
    ModifyMail,
    UpdateGrowth,
}

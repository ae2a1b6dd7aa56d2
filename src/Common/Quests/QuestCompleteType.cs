/*
 * Lists the conditions by which QuestPreset describes a quest's goal. A quest row combines one of
 * these members with completePara and completeQuantity. Members have no explicit numbers, so their
 * position alone decides their value.
 */
namespace Kelto;

/// <summary>Action or state that the server counts as progress in a quest.</summary>
public enum QuestCompleteType
{
    /// <summary>
    /// Counting starts at Null = 0, so Stage_Map is 1 and Explore_TreasureCount is 6. Inserting or
    /// removing a member shifts all later ones, and stored or sent numbers would then mean another
    /// condition.
    /// </summary>
    Null, Stage_Map, Stage_Stage, Stage_Count, Stage_Stage3Star, Stage_DifficultyCount, Explore_TreasureCount,
    Explore_ExploreCount, Explore_Stage100, Explore_FatigueCount, Errand_TypeCount, Errand_Count, Errand_CriticalCount,
    Player_Level, Player_LoginDay, Player_SelfIntroduction, Player_TitleCount, Plot_CharacterCount, Plot_BranchCount,
    Plot_CooperationCount, Plot_CharacterSBCount, Plot_PlotID, Favorability_LevelCount, Favorability_MarriedCount,
    Favorability_SendGiftCount, Favorability_ReceiveGiftCount, Favorability_EventCount, Collection_DormCount,
    Collection_SBCount, Collection_WeaponTypeCount, Collection_PersonalityCount, Collection_SBGroup,
    Collection_FurnitureCount, Collection_InteractableFurnitureCount, Collection_FurnitureTheme,
    Collection_AccessoryCount, Collection_AccessoryTypeCount, Collection_ItemCount, Collection_ItemIDCount,
    Collection_SkinCount, Collection_EnemyCount, Forging_Count, Forging_RarityCount, Forging_WeaponTypeCount,
    Seiko_Count, Seiko_ItemCount, Seiko_AccessoryRarityCount, Seiko_AccessoryTypeCount, Repairing_Count,
    Dismantling_Count, Strengthen_Count, Strengthen_SkillCount, Accessory_DismantlingCount, Accessory_StrengthenCount,
    Battle_CheerUpCount, Battle_EnemyKillCount, Battle_EnemyLevelKillCount, Battle_VictoryCount, Battle_LoseCount,
    Battle_CounterAtkCount, Battle_InterceptCount, Battle_Formation3Count, Battle_Formation4Count,
    /// <summary>
    /// From here on members are no longer grouped by prefix: Battle_Form and Accessory_Level stand
    /// far from their namesakes above.
    /// </summary>
    Battle_Formation5Count, Spa_Count, Daily_Count, DailyBox_Count, Login_day, Change_Secretary, Open_Help,
    Open_BattleInfo, Account_Bind, Quest_Complete_Count, Equip_Accessory, Battle_Form, Team_Power, Reform_Complete,
    Battle_SetAI, Dismantle_Accessory, Buy_Item, Wipe_Complete, Money_Cost, Accessory_Level, Fatigue_Count,
    /// <summary>
    /// A new member belongs after Character_Level, where it leaves the existing numbers unchanged.
    /// </summary>
    SoulStone_Complete, Character_Level,
}

/*
 * Identifies the functions for which TutorialAccessControl keeps blockers. A new value is unlocked
 * by the tutorial and missing from unlock messages until GetUnlockingStage and GetFunctionName
 * handle it.
 */
namespace Kelto;

/// <summary>Functions and buttons that are locked for a new player.</summary>
public enum TutorialAccessType
{
    Null, Team, StageEditTeam_LeftArrow, StageEditTeam_RightArrow, StageEditTeam_DropDown, StageEditTeam,
    TeamSlot0, TeamSlot1, TeamSlot2, TeamSlot3, TeamSlot4, SpaFunctionButton, QuickSpa, SpaReturn, SpaLongPress, Shortcut, Shop,
    ResourcesPlus_Crystal, ResourcesPlus_SpaTicket, ResourcesPlus_SpaSlotTicket, WorkshopFunctionButton, WorkshopEmptyAccessoryList,
    SpecialOffer, DailyStages, EventStages, BattleTimer, AiStrategy, AutoBattle, ExitBattle, Reform, QuickBattle, SoulFusion,
}

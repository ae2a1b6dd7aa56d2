/*
 * Holds the display settings of the tabs by which QuestPreset groups quests.
 */
namespace Kelto;

/// <summary>Table of quest tabs.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestTabPreset : Preset<QuestTabPreset>
{
    public string name = "";
    public bool showQuestType, showDailyActivity;
}

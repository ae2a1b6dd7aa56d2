namespace Kelto;

/// <summary>The tabs of the quests.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestTabPreset : Preset<QuestTabPreset>
{
    public string name = "";
    public bool showQuestType, showDailyActivity;
}

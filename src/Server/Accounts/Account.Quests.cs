/*
 * Tracks quests in two ways that meet in Advance: Count adds single actions to the stored number,
 * while ReviewQuests computes the number anew from the account. Progress never falls here, and a
 * quest whose state is no longer None stays untouched.
 */
namespace Server;

// Updates the player's progress in quests.
public sealed partial class Account
{
    /// <summary>Counts an action of the player for all quests that require it.</summary>
    internal void Count(QuestCompleteType type, int times = 1, int parameter = 0)
    {
        // An empty completePara accepts every parameter; otherwise the text must equal the number.
        foreach (var row in Tables.All<QuestPreset>())
            if (row.questCompleteType == type && (row.completePara == "" || row.completePara == $"{parameter}"))
                Advance(row, Quest(row).CompleteCount + times);
    }

    /// <summary>Updates quests that depend on the state of the account, such as the player's level. Runs after every request.</summary>
    internal void ReviewQuests()
    {
        // Quests that only count actions get 0 here, which Advance ignores.
        foreach (var row in Tables.All<QuestPreset>()) Advance(row, GetProgress(row));
    }

    internal Quest Quest(QuestPreset row)
    {
        if (!Quests.TryGetValue(row.ID, out var quest)) Quests[row.ID] = quest = new Quest { PresetID = row.ID, UpdateTime = Now };
        return quest;
    }

    /// <summary>
    /// Takes the new total, not the increase. Example: with a goal of 10, a stored 8 and 5 more
    /// actions, count is 13, so 10 is stored and the quest is completed. A goal below 1 counts as
    /// 1.
    /// </summary>
    void Advance(QuestPreset row, int count)
    {
        var quest = Quest(row);
        var goal = Math.Max(1, row.completeQuantity);
        if (quest.State != QuestState.None || count <= quest.CompleteCount) return;
        quest.CompleteCount = Math.Min(count, goal);
        quest.UpdateTime = Now;
        if (count >= goal) quest.State = QuestState.Completed;
    }

    /// <summary>
    /// Daily_Count leaves out its own row, so it cannot count itself.
    /// </summary>
    int GetProgress(QuestPreset row) => row.questCompleteType switch
    {
        QuestCompleteType.Player_Level => Player.Level,
        QuestCompleteType.Character_Level => Units.Values.Select(unit => unit.Level).DefaultIfEmpty().Max(),
        QuestCompleteType.Stage_Stage => Stages.GetValueOrDefault(Parser.ToInt(row.completePara))?.State == true ? 1 : 0,
        QuestCompleteType.Stage_Stage3Star => Stages.Values.Count(stage => Array.TrueForAll(stage.Achievements, isReached => isReached)),
        QuestCompleteType.Collection_SBCount => Collection.SabrelGetList.Count,
        QuestCompleteType.Collection_AccessoryCount => Accessories.Count,
        QuestCompleteType.Collection_FurnitureCount => Furniture.Values.Sum(stock => stock.Quantity),
        QuestCompleteType.Collection_EnemyCount => Collection.EnemyMet.Count,
        QuestCompleteType.Daily_Count => Tables.All<QuestPreset>()
            .Count(other => other.questType == RefreshType.Daily && other != row && Quest(other).State != QuestState.None),
        _ => 0,
    };
}

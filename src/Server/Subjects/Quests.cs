/*
 * Turns finished quests and collected daily activity into rewards. Claim checks each requested
 * quest, marks it as received and adds its activity points to the player. ClaimActivity compares
 * that running total with the threshold of one activity row. Both build their rewards with Rewards
 * and hand them to the account after the checks have passed.
 */
namespace Server;

/// <summary>Answers requests that claim the rewards of quests and daily activity.</summary>
static class Quests
{
    public static void Register(Operations all) => all
        .Add<ReceiveQuestReq>("quest/ReceiveQuest", Claim)
        .Add<int>("quest/ReceiveQuestActivity", ClaimActivity)
        .Add("quest/refreshquestlist", _ => new RefreshQuestMessage());

    static ReceiveQuestRes Claim(Account account, ReceiveQuestReq request)
    {
        var rewards = new List<Spoil>();
        foreach (var row in request.questIds.Select(id => account.Row<QuestPreset>(id, Quest_Error)))
        {
            // For this unlock type, unlockPara is the ID of another quest written as text. The
            // claim fails while that quest is still in state None.
            if (row.unlockType == QuestUnlockType.QuestCompleted && account.Quest(account.Row<QuestPreset>(Parser.ToInt(row.unlockPara))).State == QuestState.None)
                throw new Rejection(Quest_Error);
            var quest = account.Quest(row);
            if (quest.State != QuestState.Completed) throw new Rejection(row.questType == RefreshType.Once ? Quest_Error : Quest_OverTime);
            // Marking the quest inside the loop makes an ID that is listed twice fail the state
            // check the second time.
            quest.State = QuestState.Received;
            account.Player.QuestActivity += row.activity;
            rewards.AddRange(Rewards(row.rewardType, row.rewardPara, row.rewardQuantity));
        }
        account.Give(rewards);
        return new ReceiveQuestRes { DropsList = rewards };
    }

    static ReceiveQuestRes ClaimActivity(Account account, int id)
    {
        var row = account.Row<QuestActivityPreset>(id, QuestActivity_Error);
        if (account.Player.QuestActivityReceiveList.Contains(id)) throw new Rejection(QuestActivity_Error);
        // Points are compared but not spent. With 60 points, rows that need 20, 40 and 60 can each
        // be claimed once.
        if (account.Player.QuestActivity < row.activity) throw new Rejection(QuestActivity_OverTime);
        account.Player.QuestActivityReceiveList.Add(id);
        var rewards = Rewards(row.rewardType, row.rewardPara, row.rewardQuantity);
        account.Give(rewards);
        return new ReceiveQuestRes { DropsList = rewards };
    }

    /// <summary>
    /// Joins the three arrays by position and stops at the shortest, so entry 0 of each array
    /// describes the first reward.
    /// </summary>
    static List<Spoil> Rewards(SpoilType[] types, string[] ids, int[] quantities)
        => [.. types.Zip(ids, quantities).Select(reward => new Spoil(reward.First, Parser.ToInt(reward.Second), reward.Third))];
}

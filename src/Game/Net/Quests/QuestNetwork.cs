using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The player's quests and their rewards.</summary>
public sealed class QuestNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public const int NoviceTab = 4;

    public Dictionary<int, Quest> QuestDict { get; } = [];

    public bool IsAnyNotYetReceivedQuest => Has(QuestState.Completed);

    public bool IsAnyNotYetReceivedNoviceMission => Has(QuestState.Completed, NoviceTab);

    /// <summary>True if a beginner quest is unfinished or its reward is unclaimed.</summary>
    public bool IsShowNoviceMission => Has(QuestState.Completed, NoviceTab) || Has(QuestState.None, NoviceTab);

    public bool IsQuestTabAnyNotYetRecievedQuest(int tabId) => Has(QuestState.Completed, tabId);

    public void RecvQuestList(List<Quest>? quests) => QuestDict.ReplaceAll(quests, quest => quest.PresetID);

    public void SetQuest(Quest quest) => QuestDict[quest.PresetID] = quest;

    /// <summary>Returns the player's progress in a quest; null if the player has not started it, or if it was reset since then.</summary>
    public Quest? GetQuest(int presetID)
    {
        if (!QuestDict.TryGetValue(presetID, out var quest) || QuestPreset.Instance.Find(presetID) is not { } row) return null;
        return CheckDatetimeReset(row.questType, quest.UpdateTime) ? null : quest;
    }

    /// <summary>Returns whether a quest is available. Some quests are hidden until another quest is completed.</summary>
    public bool IsUnlocked(QuestPreset row)
        => row.unlockType != QuestUnlockType.QuestCompleted || GetQuest(Parser.ToInt(row.unlockPara)) is { State: not QuestState.None };

    /// <summary>
    /// Returns whether quests of this refresh type have been reset since <paramref name="time"/>. Daily quests are reset each game day, weekly ones each week.
    /// </summary>
    public static bool CheckDatetimeReset(RefreshType refreshType, DateTime time) => refreshType switch
    {
        RefreshType.Once => false,
        RefreshType.Weekly => GameDay.WeekOf(GameTimeController.Now) > GameDay.WeekOf(time),
        _ => GameDay.Of(GameTimeController.Now) > GameDay.Of(time),
    };

    /// <param name="overTime">Called if the rewards have expired.</param>
    /// <returns>The response; null after a failure.</returns>
    public Task<ReceiveQuestRes?> ReceiveQuest(List<int> questIds, Action<List<Spoil>>? action = null, Action? overTime = null)
        => Request<ReceiveQuestRes>("quest/ReceiveQuest", new ReceiveQuestReq { questIds = questIds }, reply => action?.Invoke(reply.DropsList), error =>
        {
            if (error != Quest_OverTime) return error == Quest_Error ? ShowErrorCode(error) : ShowReason(error);
            overTime?.Invoke();
            return true;
        });

    /// <summary>Claims a reward for the player's activity on this day. Returns null after a failure.</summary>
    public Task<ReceiveQuestRes?> ReceiveQuestActivity(int activityID, Action<ReceiveQuestRes>? action = null)
        => Request("quest/ReceiveQuestActivity", activityID, action,
            static error => error is QuestActivity_Error or QuestActivity_OverTime ? ShowErrorCode(error) : ShowReason(error));

    /// <summary>Loads the quests again.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> RefreshQuestList(Action? action = null, Func<SBErrorCode, bool>? handleError = null)
        => TryRequest<RefreshQuestMessage>("quest/refreshquestlist", null, action, handleError);

    /// <summary>Returns whether any available quest has this state.</summary>
    /// <param name="tab">Number of the tab whose quests are checked; null to check all quests.</param>
    bool Has(QuestState state, int? tab = null)
    {
        var quests = QuestDict.Values.Where(quest => quest.State == state).Select(static quest => quest.PresetID);
        return QuestPreset.Instance.FindAll(quests).Any(row => (tab is null || row.questTab == tab) && IsUnlocked(row));
    }
}

using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The quests, and what the player gets for them.</summary>
public sealed class QuestNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public const int NoviceTab = 4;

    public Dictionary<int, Quest> QuestDict { get; } = [];

    public bool IsAnyNotYetReceivedQuest => Has(QuestState.Completed);

    public bool IsAnyNotYetReceivedNoviceMission => Has(QuestState.Completed, NoviceTab);

    /// <summary>Whether a beginner still has something to do.</summary>
    public bool IsShowNoviceMission => Has(QuestState.Completed, NoviceTab) || Has(QuestState.None, NoviceTab);

    public bool IsQuestTabAnyNotYetRecievedQuest(int tabId) => Has(QuestState.Completed, tabId);

    public void RecvQuestList(List<Quest>? quests) => QuestDict.Refill(quests, quest => quest.PresetID);

    public void SetQuest(Quest quest) => QuestDict[quest.PresetID] = quest;

    /// <summary>Null where the player has not begun, or where it is time to begin anew.</summary>
    public Quest? GetQuest(int presetID)
    {
        if (!QuestDict.TryGetValue(presetID, out var quest) || QuestPreset.Instance.Find(presetID) is not { } row) return null;
        return CheckDatetimeReset(row.questType, quest.UpdateTime) ? null : quest;
    }

    /// <summary>Some quests follow others, and are not told of before.</summary>
    public bool IsUnlocked(QuestPreset row)
        => row.unlockType != QuestUnlockType.QuestCompleted || GetQuest(Parser.ToInt(row.unlockPara)) is { State: not QuestState.None };

    /// <summary>Whether a quest that was last touched at a time has begun anew since.</summary>
    public static bool CheckDatetimeReset(RefreshType refreshType, DateTime time) => refreshType switch
    {
        RefreshType.Once => false,
        RefreshType.Weekly => GameDay.WeekOf(GameTimeController.Now) > GameDay.WeekOf(time),
        _ => GameDay.Of(GameTimeController.Now) > GameDay.Of(time),
    };

    /// <param name="overTime">Runs when it is too late for the rewards.</param>
    public Task<ReceiveQuestRes?> ReceiveQuest(List<int> questIds, Action<List<Spoil>>? action = null, Action? overTime = null)
        => Ask<ReceiveQuestRes>("quest/ReceiveQuest", new ReceiveQuestReq { questIds = questIds }, reply => action?.Invoke(reply.DropsList), error =>
        {
            if (error != Quest_OverTime) return error == Quest_Error ? ShowName(error) : SayWhy(error);
            overTime?.Invoke();
            return true;
        });

    /// <summary>Takes a reward for the day's activity.</summary>
    public Task<ReceiveQuestRes?> ReceiveQuestActivity(int activityID, Action<ReceiveQuestRes>? action = null)
        => Ask("quest/ReceiveQuestActivity", activityID, action,
            static error => error is QuestActivity_Error or QuestActivity_OverTime ? ShowName(error) : SayWhy(error));

    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<bool> RefreshQuestList(Action? action = null, Func<SBErrorCode, bool>? refused = null)
        => Do<RefreshQuestMessage>("quest/refreshquestlist", null, action, refused);

    /// <summary>Whether the player knows of a quest in that state.</summary>
    bool Has(QuestState state, int? tab = null)
    {
        var quests = QuestDict.Values.Where(quest => quest.State == state).Select(static quest => quest.PresetID);
        return QuestPreset.Instance.FindAll(quests).Any(row => (tab is null || row.questTab == tab) && IsUnlocked(row));
    }
}

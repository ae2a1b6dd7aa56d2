namespace Kelto;

/// <summary>The quests. What they ask is counted by the server; the three lists of rewards go together.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestPreset : Preset<QuestPreset>
{
    static readonly Dictionary<int, List<QuestPreset>> dictTab = [];

    public int questTab;
    public string name = "", tip = "";
    public RefreshType questType;

    /// <summary>The points toward the day's activity that it gives.</summary>
    public int activity;
    public QuestUnlockType? unlockType;
    public string unlockPara = "";
    public QuestCompleteType questCompleteType;
    public string completePara = "";
    public int completeQuantity;
    public SpoilType[] rewardType = [];
    public string[] rewardPara = [];
    public int[] rewardQuantity = [];

    public List<QuestPreset> FindByTab(int tabId) => dictTab.GetValueOrDefault(tabId) ?? [];

    protected override void BuildPool() => dictTab.Group(Datas, row => row.questTab);
}

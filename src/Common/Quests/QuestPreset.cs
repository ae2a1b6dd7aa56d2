namespace Kelto;

/// <summary>Table of quests. Three lists describe the rewards; entries at the same index belong to the same reward.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestPreset : Preset<QuestPreset>
{
    static readonly Dictionary<int, List<QuestPreset>> dictTab = [];

    public int questTab;
    public string name = "", tip = "";
    public RefreshType questType;

    /// <summary>Activity points that the quest gives.</summary>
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

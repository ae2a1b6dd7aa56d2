namespace Kelto;

/// <summary>What the day's activity earns.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestActivityPreset : Preset<QuestActivityPreset>
{
    public int activity;
    public SpoilType[] rewardType = [];
    public string[] rewardPara = [];
    public int[] rewardQuantity = [];
}

namespace Kelto;

/// <summary>Table of the rewards for activity points.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestActivityPreset : Preset<QuestActivityPreset>
{
    public int activity;
    public SpoilType[] rewardType = [];
    public string[] rewardPara = [];
    public int[] rewardQuantity = [];
}

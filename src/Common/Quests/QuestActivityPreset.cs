namespace Kelto;

/// <summary>Table of the rewards for activity points, which the player receives for finished quests.</summary>
[LoadedAt(LoadTime.MainScene)]
public class QuestActivityPreset : Preset<QuestActivityPreset>
{
    public int activity;
    public SpoilType[] rewardType = [];
    public string[] rewardPara = [];
    public int[] rewardQuantity = [];
}

namespace Kelto;

/// <summary>Table of monthly cards. A player who buys one receives a gift every day until it expires. The ID is that of the shop item.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SubscriptionPreset : Preset<SubscriptionPreset>
{
    public string name = "";
    public int days, dailyCristalNumber, dailyItemID, dailyItemNumber;
    public string subTitle = "", rewardText = "", mainImage = "", extraStage = "", rules = "";

    /// <summary>Returns the IDs of the stages that players with this card can pass more often.</summary>
    public List<string> GetExtraPass() => [.. extraStage.Split(',')];
}

namespace Kelto;

/// <summary>The monthly cards; the key is that of their shop article.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SubscriptionPreset : Preset<SubscriptionPreset>
{
    public string name = "";
    public int days, dailyCristalNumber, dailyItemID, dailyItemNumber;
    public string subTitle = "", rewardText = "", mainImage = "", extraStage = "", rules = "";

    /// <summary>The stages that can be passed more often.</summary>
    public List<string> GetExtraPass() => [.. extraStage.Split(',')];
}

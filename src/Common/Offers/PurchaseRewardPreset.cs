namespace Kelto;

/// <summary>Table of the rewards that the player receives during a purchase bonus, one row for each reward.</summary>
[LoadedAt(LoadTime.MainScene)]
public class PurchaseRewardPreset : Preset<PurchaseRewardPreset>
{
    static readonly Dictionary<int, List<PurchaseRewardPreset>> rewardDict = [];

    public int purchaseRewardStepID;
    public string itemType = "";
    public int correspondingID, quantity;

    public List<PurchaseRewardPreset>? FindListByStepValue(int step) => rewardDict.GetValueOrDefault(step);

    protected override void BuildPool() => rewardDict.Group(Datas, row => row.purchaseRewardStepID);
}

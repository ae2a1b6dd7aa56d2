namespace Kelto;

/// <summary>Table of the steps of purchase bonuses. Each step gives rewards when the player has bought <c>value</c> crystals with real money.</summary>
[LoadedAt(LoadTime.Login)]
public class PurchaseRewardStepPreset : Preset<PurchaseRewardStepPreset>
{
    static readonly Dictionary<int, Dictionary<int, PurchaseRewardStepPreset>> stepDict = [];

    public int purchaseRewardTypeID, step, value;
    public string subtitle = "", description = "", image = "";

    public PurchaseRewardStepPreset FindByStepValue(int typeId, int step) => stepDict[typeId][step];

    public Dictionary<int, PurchaseRewardStepPreset>? GetStepList(int typeId) => stepDict.GetValueOrDefault(typeId);

    protected override void BuildPool()
    {
        stepDict.Clear();
        foreach (var type in Datas.GroupBy(row => row.purchaseRewardTypeID)) stepDict[type.Key] = type.ToDictionary(row => row.step);
    }
}

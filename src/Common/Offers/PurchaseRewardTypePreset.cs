namespace Kelto;

/// <summary>Table of purchase bonuses: periods in which players receive rewards for buying crystals with real money.</summary>
[LoadedAt(LoadTime.MainScene)]
public class PurchaseRewardTypePreset : Preset<PurchaseRewardTypePreset>
{
    public string name = "", startDate = "", endDate = "";

    public DateTime GetStartTime() => TimeWindow.Parse(startDate);

    public DateTime GetEndTime() => TimeWindow.Parse(endDate);

    public bool IsOpen() => TimeWindow.IsOpen(startDate, endDate);
}

namespace Kelto;

/// <summary>Table of the prices of further dormitory rooms. Only row 1 is used.</summary>
[LoadedAt(LoadTime.MainScene)]
public class DormConstPreset : Preset<DormConstPreset>
{
    public int dormCountMax;
    public int[] thresholds = [], crystal = [], furCoinStandard = [], furCoinPremium = [];

    /// <summary>Returns the price of the next room in crystals.</summary>
    /// <param name="dormCount">Number of rooms that the player owns.</param>
    public int GetDormPrice(int dormCount) => crystal[Math.Max(0, Array.FindIndex(thresholds, threshold => dormCount < threshold))];
}

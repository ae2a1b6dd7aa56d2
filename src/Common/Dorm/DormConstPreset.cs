namespace Kelto;

/// <summary>What another room costs, by the number of rooms; only row 1 is used.</summary>
[LoadedAt(LoadTime.MainScene)]
public class DormConstPreset : Preset<DormConstPreset>
{
    public int dormCountMax;
    public int[] thresholds = [], crystal = [], furCoinStandard = [], furCoinPremium = [];

    /// <summary>The crystals that the next room costs whoever owns so many.</summary>
    public int GetDormPrice(int dormCount) => crystal[Math.Max(0, Array.FindIndex(thresholds, threshold => dormCount < threshold))];
}

namespace Kelto;

/// <summary>How affection grows and what it gives; only row 1 is used.</summary>
[LoadedAt(LoadTime.Login)]
public class FavorabilityPreset : Preset<FavorabilityPreset>
{
    public int[] thresholds = [], weddingGiftIDs = [];

    /// <summary>Upper bounds of affection, and the percent that attributes gain below each.</summary>
    public int[] attributeThresholds = [], attributeAdditions = [];
    public float[] likedValues = [], generalValues = [], dislikedValues = [];
    public float cheerUpValue, battleWinValue, battleWinMVPValue, overworkValue, injuryValue, deadValue;
    public int eventTime;
    public float eventValue;
    public int eventParamN1;
    public float eventParamN2;
}

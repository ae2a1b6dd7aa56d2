namespace Kelto;

/// <summary>Table of settings for affection: how it increases, and what it adds to attributes. Only row 1 is used.</summary>
[LoadedAt(LoadTime.Login)]
public class FavorabilityPreset : Preset<FavorabilityPreset>
{
    public int[] thresholds = [], weddingGiftIDs = [];

    /// <summary>Upper limits of affection ranges, and the percentage that each range adds to attributes.</summary>
    public int[] attributeThresholds = [], attributeAdditions = [];
    public float[] likedValues = [], generalValues = [], dislikedValues = [];
    public float cheerUpValue, battleWinValue, battleWinMVPValue, overworkValue, injuryValue, deadValue;
    public int eventTime;
    public float eventValue;
    public int eventParamN1;
    public float eventParamN2;
}

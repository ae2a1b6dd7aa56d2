namespace Kelto;

/// <summary>Table of settings for affection: how it increases, and what it adds to attributes. Only row 1 is used.</summary>
[LoadedAt(LoadTime.Login)]
public class FavorabilityPreset : Preset<FavorabilityPreset>
{
    public const int MaxAffection = 100;

    public int[] thresholds = [], weddingGiftIDs = [];

    /// <summary>Upper limits of affection ranges, and the percentage that each range adds to attributes.</summary>
    public int[] attributeThresholds = [], attributeAdditions = [];
    public float[] likedValues = [], generalValues = [], dislikedValues = [];
    public float cheerUpValue, battleWinValue, battleWinMVPValue, overworkValue, injuryValue, deadValue;
    public int eventTime;
    public float eventValue;
    public int eventParamN1;
    public float eventParamN2;

    /// <summary>Returns how much affection a unit gains through one gift.</summary>
    public float GetGiftValue(Taste taste, int rarity)
    {
        var values = taste switch { Taste.Liked => likedValues, Taste.Disliked => dislikedValues, _ => generalValues };
        return values[Math.Clamp(rarity - 2, 0, values.Length - 1)];
    }

    /// <summary>
    /// Returns how many gifts of one kind are useful: as many as the unit needs for the maximum affection. There is no limit for liked gifts, because the unit
    /// gives something in return for each of them.
    /// </summary>
    public int GetUsefulGifts(Taste taste, int rarity, float affection)
        => taste == Taste.Liked ? int.MaxValue : (int)MathF.Ceiling((MaxAffection - affection) / GetGiftValue(taste, rarity));
}

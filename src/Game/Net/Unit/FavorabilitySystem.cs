namespace Kelto;

/// <summary>Effects of a unit's affection for the player.</summary>
public static class FavorabilitySystem
{
    const float DefaultFavorability = 30;

    static FavorabilityPreset? Row => FavorabilityPreset.Instance.Find(1);

    /// <summary>Reads a unit's affection and its level. Returns false and default values if the player does not own the unit.</summary>
    public static bool GetFavorabilityInfo(long flowID, out float favorability, out int favorabilityLevel)
    {
        var unit = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(flowID);
        (favorability, favorabilityLevel) = unit is null ? (DefaultFavorability, 0) : (unit.Favorability, unit.FavorabilityLevel);
        return unit is not null;
    }

    public static TalkLineRelationShip GetTalkLineRelationShip(int favorabilityLevel) => favorabilityLevel switch
    {
        <= 0 => TalkLineRelationShip.Strange,
        1 => TalkLineRelationShip.Normal,
        2 => TalkLineRelationShip.Good,
        _ => TalkLineRelationShip.Marry,
    };

    /// <summary>Returns how much affection a unit gains through a victory.</summary>
    /// <param name="mvp">True for the best unit of the battle, which gains a different amount.</param>
    public static float GetBattleWinFavorability(bool mvp) => (mvp ? Row?.battleWinMVPValue : Row?.battleWinValue) ?? 0;

    /// <summary>
    /// Returns the affection level of a unit: the index of the first threshold that is not lower than its affection. If the affection exceeds all thresholds,
    /// returns the last index.
    /// </summary>
    public static int GetFavorabilityLevel_Battle(float favorability)
    {
        var bounds = Row?.attributeThresholds ?? [];
        var step = Array.FindIndex(bounds, threshold => favorability <= threshold);
        return step >= 0 ? step : Math.Max(bounds.Length - 1, 0);
    }

    /// <summary>Returns the fraction by which affection raises a unit's attributes in battle; 0.05 means 5 percent.</summary>
    public static float FavorabilityBattleAddition(float favorability)
        => (Row?.attributeAdditions.ElementAtOrDefault(GetFavorabilityLevel_Battle(favorability)) ?? 0) * 0.01f;
}

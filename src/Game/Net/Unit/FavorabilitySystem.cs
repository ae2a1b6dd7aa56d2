namespace Kelto;

/// <summary>What a unit's affection means.</summary>
public static class FavorabilitySystem
{
    const float UsualFavorability = 30;

    static FavorabilityPreset? Row => FavorabilityPreset.Instance.Find(1);

    /// <summary>False, with what is usual, for a unit that the player does not have.</summary>
    public static bool GetFavorabilityInfo(long flowID, out float favorability, out int favorabilityLevel)
    {
        var unit = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(flowID);
        (favorability, favorabilityLevel) = unit is null ? (UsualFavorability, 0) : (unit.Favorability, unit.FavorabilityLevel);
        return unit is not null;
    }

    public static TalkLineRelationShip GetTalkLineRelationShip(int favorabilityLevel) => favorabilityLevel switch
    {
        <= 0 => TalkLineRelationShip.Strange,
        1 => TalkLineRelationShip.Normal,
        2 => TalkLineRelationShip.Good,
        _ => TalkLineRelationShip.Marry,
    };

    /// <summary>What a victory brings; more for whoever did most for it.</summary>
    public static float GetBattleWinFavorability(bool mvp) => (mvp ? Row?.battleWinMVPValue : Row?.battleWinValue) ?? 0;

    /// <summary>The step whose upper bound she has not passed; the last one where she has passed all.</summary>
    public static int GetFavorabilityLevel_Battle(float favorability)
    {
        var bounds = Row?.attributeThresholds ?? [];
        var step = Array.FindIndex(bounds, bound => favorability <= bound);
        return step >= 0 ? step : Math.Max(bounds.Length - 1, 0);
    }

    /// <summary>The share by which her values grow in battle.</summary>
    public static float FavorabilityBattleAddition(float favorability)
        => (Row?.attributeAdditions.ElementAtOrDefault(GetFavorabilityLevel_Battle(favorability)) ?? 0) * 0.01f;
}

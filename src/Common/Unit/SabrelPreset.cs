namespace Kelto;

/// <summary>The playable units.</summary>
[LoadedAt(LoadTime.Login)]
public class SabrelPreset : FighterPreset<SabrelPreset>
{
    const float StrengthenMaxValueRatio = 0.3f;

    public int rarity;
    public string dormPrefab = "", SpaIcon = "", armoryIcon = "", formationIcon = "", formationCutInIcon = "", smallIcon = "";

    /// <summary>The place that she comes from.</summary>
    public string home = "";

    public string weaponForgingEffect = "", firstTimePerformance = "", accumulateEffect = "", accumulatePoint = "", personality = "";
    public int tfMax, tan, love;
    public int[] favoriteGifts = [], dislikedGifts = [];
    public int dismantling, repairMaterialType, expType, strengthen, strengthenLimit;
    public int[] friendFormationUtilityIDs = [], enemyFormationUtilityIDs = [];
    public string skin_BImage = "", skin_SImage = "", skinIntroduction = "";

    /// <summary>The item that is this unit's soul stone.</summary>
    public int SoulStone { get; set; }

    /// <summary>The share of the strengthening that a level allows.</summary>
    public float GetLevelRatio(int level) => level switch { <= 30 => 0.3f, <= 60 => 0.6f, <= 90 => 0.9f, _ => 1 };

    public int AtkStrengthenMaxValue(int level) => StrengthenMaxValue(atk, level);

    public int DefStrengthenMaxValue(int level) => StrengthenMaxValue(def, level);

    public int DexStrengthenMaxValue(int level) => StrengthenMaxValue(dex, level);

    public int AgiStrengthenMaxValue(int level) => StrengthenMaxValue(agi, level);

    int StrengthenMaxValue(int[] stat, int level)
        => (int)MathF.Round((stat[1] - stat[0]) * StrengthenMaxValueRatio * GetLevelRatio(level), MidpointRounding.AwayFromZero);

    /// <summary>What she thinks of a kind of gift. What she likes, she likes also where it is of a kind that she does not.</summary>
    public Taste TasteOf(int subType)
        => favoriteGifts.Contains(subType) ? Taste.Liked : dislikedGifts.Contains(subType) ? Taste.Disliked : Taste.General;

    /// <summary>What she thinks of a gift. Only presents are a matter of taste.</summary>
    public Taste TasteOf(ItemsPreset gift) => gift.type == SpoilType.Present ? TasteOf(gift.subType) : Taste.General;
}

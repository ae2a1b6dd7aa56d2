namespace Kelto;

/// <summary>Table of the units that players can own.</summary>
[LoadedAt(LoadTime.Login)]
public class SabrelPreset : FighterPreset<SabrelPreset>
{
    const float StrengthenMaxValueRatio = 0.3f;

    public int rarity;
    public string dormPrefab = "", SpaIcon = "", armoryIcon = "", formationIcon = "", formationCutInIcon = "", smallIcon = "";

    /// <summary>Home town of the unit.</summary>
    public string home = "";

    public string weaponForgingEffect = "", firstTimePerformance = "", accumulateEffect = "", accumulatePoint = "", personality = "";
    public int tfMax, tan, love;
    public int[] favoriteGifts = [], dislikedGifts = [];
    public int dismantling, repairMaterialType, expType, strengthen, strengthenLimit;
    public int[] friendFormationUtilityIDs = [], enemyFormationUtilityIDs = [];
    public string skin_BImage = "", skin_SImage = "", skinIntroduction = "";

    /// <summary>ID of the item that is the soul stone of this unit.</summary>
    public int SoulStone { get; set; }

    /// <summary>Returns how much of its strengthening a unit can use at a level, as a fraction from 0 to 1.</summary>
    public float GetLevelRatio(int level) => level switch { <= 30 => 0.3f, <= 60 => 0.6f, <= 90 => 0.9f, _ => 1 };

    public int AtkStrengthenMaxValue(int level) => StrengthenMaxValue(atk, level);

    public int DefStrengthenMaxValue(int level) => StrengthenMaxValue(def, level);

    public int DexStrengthenMaxValue(int level) => StrengthenMaxValue(dex, level);

    public int AgiStrengthenMaxValue(int level) => StrengthenMaxValue(agi, level);

    int StrengthenMaxValue(int[] stat, int level)
        => (int)MathF.Round((stat[1] - stat[0]) * StrengthenMaxValueRatio * GetLevelRatio(level), MidpointRounding.AwayFromZero);

    /// <summary>Returns how much the unit likes a type of gift. If a type is in both lists, the unit likes it.</summary>
    public Taste TasteOf(int subType)
        => favoriteGifts.Contains(subType) ? Taste.Liked : dislikedGifts.Contains(subType) ? Taste.Disliked : Taste.General;

    /// <summary>Returns how much the unit likes a gift. Everything that is not a present counts as <see cref="Taste.General"/>.</summary>
    public Taste TasteOf(ItemsPreset gift) => gift.type == SpoilType.Present ? TasteOf(gift.subType) : Taste.General;
}

using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// The playable units. <c>hp</c>, <c>atk</c>, <c>def</c>, <c>agi</c>, <c>dex</c>, <c>cri</c> and <c>blc</c> hold the value
/// at level 1 and the value at level 100.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class SabrelPreset : Preset<SabrelPreset>
{
    const float StrengthenMaxValueRatio = 0.3f;

    public string name = "", characterType = "", prefab = "", dormPrefab = "", cg = "";
    public string battle_SImage = "", battle_BImage = "", SpaIcon = "", armoryIcon = "", formationIcon = "", formationCutInIcon = "", smallIcon = "";

    /// <summary>The place that she comes from.</summary>
    public string home = "";

    public string weaponForgingEffect = "", firstTimePerformance = "", ultimateSkillCut = "", ultimateSkillHitEffect = "";
    public int rarity, normalAttack, weaponSkill, passiveSkill, ultimateSkill;
    public string fiveElements = "", accumulateEffect = "", accumulatePoint = "", fallAreaCenter = "", fallAreaType = "";
    public int[] fallAreaAngle = [];
    public float[] fallAreaExtraRadius = [];
    public int tfMax;
    public int[] hp = [], atk = [], def = [];
    public int weight;
    public float rng;
    public int[] agi = [], dex = [], cri = [];
    public float[] blc = [];
    public int tan, exHit, love;
    public int[] unyong = [];
    public string enemyTag = "", weaponType = "";
    public int aiStateGroup;
    public string personality = "";
    public int[] favoriteGifts = [], dislikedGifts = [];
    public int dismantling, repairMaterialType, expType, strengthen, strengthenLimit;
    public int[] friendFormationUtilityIDs = [], enemyFormationUtilityIDs = [];
    public string skin_BImage = "", skin_SImage = "", skinIntroduction = "";

    /// <summary>The item that is this unit's soul stone.</summary>
    public int SoulStone { get; set; }

    [JsonIgnore]
    public FiveElements Element => Parser.ToEnum(fiveElements, FiveElements.Null);

    [JsonIgnore]
    public WeaponType Weapon => Parser.ToEnum(weaponType, WeaponType.Null);

    [JsonIgnore]
    public CharacterType Kind => Parser.ToEnum(characterType, CharacterType.Null);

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

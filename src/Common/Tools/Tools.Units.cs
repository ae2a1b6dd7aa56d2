namespace Kelto;

public static partial class Tools
{
    public static CharacterType GetSBType(int presetID) => SabrelPreset.Instance.DictID[presetID].Kind;

    /// <summary>Returns the name of a unit's portrait in its current skin, or of its default portrait. Empty if the unit does not exist.</summary>
    public static string GetCurrentSkinCGName(int presetID, int skinID)
        => FindSkin(skinID)?.cg ?? SabrelPreset.Instance.Find(presetID)?.cg ?? "";

    /// <summary>
    /// Returns the name of a unit's model in its current skin: the one for battles, or the one for the dormitory. Null if the unit does not exist.
    /// </summary>
    public static string? GetCurrentSkinAssetMenuName(int presetID, int skinID, bool isBattle)
    {
        if (FindSkin(skinID) is { } skin) return isBattle ? skin.prefab : skin.dormPrefab;
        if (SabrelPreset.Instance.Find(presetID) is { } unit) return isBattle ? unit.prefab : unit.dormPrefab;
        return null;
    }

    /// <summary>Returns the ID of an active skill at a level.</summary>
    /// <param name="levelOneSkillID">ID of the skill's first level.</param>
    public static int GetSBActiveSkillID(int levelOneSkillID, int level)
        => ActiveSkillPreset.Instance.GetLevelUpPreset(levelOneSkillID, level)?.ID ?? levelOneSkillID;

    /// <summary>Returns the ID of a passive skill at a level.</summary>
    /// <param name="levelOneSkillID">ID of the skill's first level.</param>
    public static int GetSBPassiveSkillID(int levelOneSkillID, int level)
        => PassiveSkillPreset.Instance.GetLevelUpPreset(levelOneSkillID, level)?.ID ?? levelOneSkillID;

    /// <summary>
    /// Returns the factor by which the fatigue of a unit changes its attributes in battle. Above 1 for a rested unit, below 1 for a tired one.
    /// </summary>
    public static float GetFatigueAddition(int fatigue)
    {
        var table = FatiguePreset.Instance;
        if (table.CheckFatigureRange(fatigue, "RangeFull")) return 1 + Share("FullStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeGood")) return 1 + Share("GoodStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeFatigue")) return 1 - Share("FatigueStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeOverwork")) return 1 - Share("OverworkStateValue");
        return 1;

        float Share(string paraName) => table.GetPool(paraName)!.paraValue[0] / 100f;
    }

    static SkinPreset? FindSkin(int skinID) => skinID == 0 ? null : SkinPreset.Instance.Find(skinID);
}

namespace Kelto;

public static partial class Tools
{
    /// <summary>Whether the player owns the unit.</summary>
    public static bool IsSbIDValid(long i_id) => i_id != 0 && UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.ContainsKey(i_id) == true;

    public static CharacterType GetSBType(int presetID) => Parser.ToEnum(SabrelPreset.Instance.DictID[presetID].characterType, CharacterType.Null);

    /// <summary>The picture of a unit in the outfit that it wears; without one of its own, as it came.</summary>
    public static string GetCurrentSkinCGName(int presetID, int skinID)
        => FindSkin(skinID)?.cg ?? SabrelPreset.Instance.Find(presetID)?.cg ?? "";

    /// <summary>The model of a unit in the outfit that it wears, for the battle or for the dormitory.</summary>
    public static string? GetCurrentSkinAssetMenuName(int presetID, int skinID, bool isBattle)
    {
        if (FindSkin(skinID) is { } skin) return isBattle ? skin.prefab : skin.dormPrefab;
        if (SabrelPreset.Instance.Find(presetID) is { } unit) return isBattle ? unit.prefab : unit.dormPrefab;
        return null;
    }

    /// <summary>The row of a skill at a level, found from that of its first level.</summary>
    public static int GetSBActiveSkillID(int levelOneSkillID, int level)
        => ActiveSkillPreset.Instance.GetLevelUpPreset(levelOneSkillID, level)?.ID ?? levelOneSkillID;

    /// <inheritdoc cref="GetSBActiveSkillID"/>
    public static int GetSBPassiveSkillID(int levelOneSkillID, int level)
        => PassiveSkillPreset.Instance.GetLevelUpPreset(levelOneSkillID, level)?.ID ?? levelOneSkillID;

    static SkinPreset? FindSkin(int skinID) => skinID == 0 ? null : SkinPreset.Instance.Find(skinID);
}

/*
 * Sorts the skins by the unit that they belong to, so that finding a unit's skins is one lookup.
 * BuildPool fills the dictionary from the loaded rows, and the other methods narrow a list to the
 * skins that have a prefab for battle or dorm.
 */
namespace Kelto;

/// <summary>Table of skins. The default skin of a unit is in its own row of <see cref="SabrelPreset"/>.</summary>
[LoadedAt(LoadTime.Login)]
public class SkinPreset : Preset<SkinPreset>
{
    static readonly Dictionary<int, List<SkinPreset>> skinDict = [];

    public int belongsTo;
    public string skinName = "", prefab = "", dormPrefab = "", cg = "", battle_SImage = "", battle_BImage = "", armoryIcon = "", smallIcon = "";
    public string formationIcon = "", formationCutInIcon = "", skin_BImage = "", skin_SImage = "";
    public int rarity;
    public string introduction = "";

    /// <summary>
    /// Hands out the stored list itself, so callers must not change it. A unit without rows gets a
    /// new empty list.
    /// </summary>
    public List<SkinPreset> FindAll(int sbPresetID) => skinDict.GetValueOrDefault(sbPresetID) ?? [];

    public List<SkinPreset> FindBattleSkin(IEnumerable<SkinPreset>? sbSkinPresets)
        => sbSkinPresets?.Where(skin => !string.IsNullOrEmpty(skin.prefab)).ToList() ?? [];

    public List<SkinPreset> FindDormSkin(IEnumerable<SkinPreset>? sbSkinPresets)
        => sbSkinPresets?.Where(skin => !string.IsNullOrEmpty(skin.dormPrefab)).ToList() ?? [];

    protected override void BuildPool() => skinDict.Group(Datas, row => row.belongsTo);
}

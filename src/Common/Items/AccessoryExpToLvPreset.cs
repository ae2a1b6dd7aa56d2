namespace Kelto;

/// <summary>Table of the total experience that accessories need for the levels 1 to 9. The ID is the rarity.</summary>
[LoadedAt(LoadTime.Login)]
public class AccessoryExpToLvPreset : Preset<AccessoryExpToLvPreset>
{
    public int rarity;
    public int[] exp = [];

    /// <summary>
    /// Returns the total experience that an accessory of this level needs to reach the next one. At the highest level, returns the total experience for that
    /// level.
    /// </summary>
    public int GetExp(int lv) => exp[Math.Min(lv, 8)];

    /// <summary>Returns the level of an accessory with this total experience.</summary>
    public int LevelAt(int total) => exp.Count(threshold => threshold <= total);

    public int GetExpWithRarity(int rarity, int lv) => DictID[rarity].GetExp(lv);
}

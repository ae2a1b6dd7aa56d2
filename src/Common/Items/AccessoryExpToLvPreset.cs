namespace Kelto;

/// <summary>The experience at which accessories of a rarity, which is the key, reach the levels 1 to 9.</summary>
[LoadedAt(LoadTime.Login)]
public class AccessoryExpToLvPreset : Preset<AccessoryExpToLvPreset>
{
    public int rarity;
    public int[] exp = [];

    /// <summary>What the level after this one takes, or the last level itself.</summary>
    public int GetExp(int lv) => exp[Math.Min(lv, 8)];

    /// <summary>The level that so much experience reaches.</summary>
    public int LevelAt(int total) => exp.Count(threshold => threshold <= total);

    public int GetExpWithRarity(int rarity, int lv) => DictID[rarity].GetExp(lv);
}

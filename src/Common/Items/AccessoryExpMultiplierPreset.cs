namespace Kelto;

/// <summary>Table with the percentage of its experience that an accessory passes on when it strengthens another one. Only row 1 is used.</summary>
[LoadedAt(LoadTime.Login)]
public class AccessoryExpMultiplierPreset : Preset<AccessoryExpMultiplierPreset>
{
    public int expMultiplier0, expMultiplier1, expMultiplier2, expMultiplier3;

    public double GetExpMultiplier(int lv) => DictID[1].Multiplier(lv);

    /// <summary>Returns how much of its experience an accessory of this level passes on when it strengthens another one. 0.5 is half of it.</summary>
    public double Multiplier(int lv) => 0.01 * (lv == 0 ? expMultiplier0 : lv <= 3 ? expMultiplier1 : lv <= 6 ? expMultiplier2 : expMultiplier3);

    /// <summary>
    /// Returns the experience that an accessory of this level adds to another one. It depends on the level only, not on experience gained since.
    /// </summary>
    public int Worth(AccessoryExpToLvPreset levels, int lv) => (int)(Multiplier(lv) * levels.GetExp(Math.Max(0, lv - 1)));
}

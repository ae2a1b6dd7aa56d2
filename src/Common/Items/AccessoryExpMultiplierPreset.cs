namespace Kelto;

/// <summary>How much of its experience an accessory passes on, in percent; only row 1 is used.</summary>
[LoadedAt(LoadTime.Login)]
public class AccessoryExpMultiplierPreset : Preset<AccessoryExpMultiplierPreset>
{
    public int expMultiplier0, expMultiplier1, expMultiplier2, expMultiplier3;

    public double GetExpMultiplier(int lv) => DictID[1].Multiplier(lv);

    /// <summary>What this row says of a level.</summary>
    public double Multiplier(int lv) => 0.01 * (lv == 0 ? expMultiplier0 : lv <= 3 ? expMultiplier1 : lv <= 6 ? expMultiplier2 : expMultiplier3);

    /// <summary>What an accessory of this level adds to another one. Its own experience does not count, only the level that it has reached.</summary>
    public int Worth(AccessoryExpToLvPreset levels, int lv) => (int)(Multiplier(lv) * levels.GetExp(Math.Max(0, lv - 1)));
}

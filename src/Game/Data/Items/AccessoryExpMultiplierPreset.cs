namespace Kelto;

/// <summary>How much of its experience an accessory passes on, in percent; only row 1 is used.</summary>
public class AccessoryExpMultiplierPreset : Preset<AccessoryExpMultiplierPreset>
{
    public int expMultiplier0, expMultiplier1, expMultiplier2, expMultiplier3;

    public double GetExpMultiplier(int lv)
    {
        var row = DictID[1];
        return 0.01 * (lv == 0 ? row.expMultiplier0 : lv <= 3 ? row.expMultiplier1 : lv <= 6 ? row.expMultiplier2 : row.expMultiplier3);
    }
}

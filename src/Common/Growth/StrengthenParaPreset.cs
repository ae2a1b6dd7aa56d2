using Kelto.Networking;

namespace Kelto;

/// <summary>Table of settings for strengthening, each with a name. One row contains the thresholds of ranges, another row the value for each range.</summary>
[LoadedAt(LoadTime.MainScene)]
public class StrengthenParaPreset : Preset<StrengthenParaPreset>
{
    static readonly Dictionary<string, int[]> pool = [];

    public string paraName = "";
    public int[] paraValue = [];

    /// <summary>
    /// Decides at random whether strengthening a unit is a great success, and returns true if it is. The table contains the chance of failure, in percent.
    /// </summary>
    public bool IsGreatSuccess(int totalValue) => Chance.Between(0, 100) >= ValueOfRange(totalValue, "successRange", "successRate");

    public int GetSuccessBonusValue(int value) => ValueOfRange(value, "successBonusRange", "successBonusValue");

    public StrengthenAttribute GetSuccessBonusValue(StrengthenAttribute attr) => Each(attr, GetSuccessBonusValue);

    public int GetExtraBonusValue(int value) => value / pool["extraBonusRangeValue"][0] * pool["extraBonusAddValue"][0];

    public StrengthenAttribute GetExtraBonusValue(StrengthenAttribute attr) => Each(attr, GetExtraBonusValue);

    protected override void BuildPool()
    {
        pool.Clear();
        foreach (var row in Datas) pool.TryAdd(row.paraName, row.paraValue);
    }

    /// <summary>Returns the value for the range that contains a number. Ranges without a value of their own have the last one.</summary>
    static int ValueOfRange(int value, string starts, string values)
        => pool[values][Math.Clamp(Array.FindLastIndex(pool[starts], start => start <= value), 0, pool[values].Length - 1)];

    static StrengthenAttribute Each(StrengthenAttribute attr, Func<int, int> rule)
        => new() { atk = rule(attr.atk), def = rule(attr.def), agi = rule(attr.agi), dex = rule(attr.dex) };
}

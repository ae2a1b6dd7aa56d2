using Kelto.Networking;

namespace Kelto;

/// <summary>The rules of strengthening, as named values: ranges begin at the values of one row, and another row has a value for each.</summary>
[LoadedAt(LoadTime.MainScene)]
public class StrengthenParaPreset : Preset<StrengthenParaPreset>
{
    static readonly Dictionary<string, int[]> pool = [];

    public string paraName = "";
    public int[] paraValue = [];

    /// <summary>Drawn anew at every call; the table gives the chance of no great success, in percent.</summary>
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

    static int ValueOfRange(int value, string starts, string values)
        => pool[values][Math.Max(0, Array.FindLastIndex(pool[starts], start => start <= value))];

    static StrengthenAttribute Each(StrengthenAttribute attr, Func<int, int> rule)
        => new() { atk = rule(attr.atk), def = rule(attr.def), agi = rule(attr.agi), dex = rule(attr.dex) };
}

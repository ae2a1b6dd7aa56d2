namespace Kelto;

/// <summary>
/// Table of settings for fatigue, each with a name. Rows whose names start with "Range" contain the lower and the upper end of a fatigue range.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class FatiguePreset : Preset<FatiguePreset>
{
    /// <summary>Index of the last of the four icons for fatigue.</summary>
    public const int WornOutFace = 3;

    static readonly string[] ranges = ["RangeFull", "RangeGood", "RangeFatigue", "RangeOverwork", "RangeDying"];
    static readonly Dictionary<string, FatiguePreset> pool = [];

    public string paraName = "";
    public int[] paraValue = [];

    public FatiguePreset? GetPool(string paraName) => pool.GetValueOrDefault(paraName);

    /// <summary>Returns whether a fatigue value is in a range. Both ends belong to the range.</summary>
    public bool CheckFatigureRange(int fatigue, string paraName)
        => GetPool(paraName) is { paraValue: [var least, var most, ..] } && least <= fatigue && fatigue <= most;

    /// <summary>
    /// Returns the name of the range that contains a fatigue value. A value below or above all ranges counts as the nearest valid value. A value between two
    /// ranges counts as the first range of the table.
    /// </summary>
    public string GetFatigureType(int fatigue)
    {
        fatigue = Math.Clamp(fatigue, pool[ranges[0]].paraValue[0], pool[ranges[^1]].paraValue[1]);
        return ranges.FirstOrDefault(range => CheckFatigureRange(fatigue, range), ranges[0]);
    }

    /// <summary>Returns the index of the icon for a fatigue value, from 0 (rested) to 3 (exhausted).</summary>
    public int GetFace(int fatigue) => Math.Min(Array.IndexOf(ranges, GetFatigureType(fatigue)), WornOutFace);

    public int GetDormRestoreLimit() => Value("DormBottomLine", 0);

    public int GetDormRestoreSpeed() => Value("DormDecreaseTime", 30);

    public int GetGeneralRestoreLimit() => Value("GeneralBottomLine", 0);

    public int GetGeneralRestoreSpeed() => Value("GeneralDecreaseTime", 30);

    public int GetSpaRestoreLimit() => Value("SpaBottomLine", 0);

    public int GetSpaRestoreSpeed() => Value("SpaDecreaseTime", 15);

    protected override void BuildPool() => pool.Index(Datas, row => row.paraName);

    int Value(string paraName, int otherwise) => GetPool(paraName)?.paraValue[0] ?? otherwise;
}

namespace Kelto;

/// <summary>How fatigue is judged and how it wears off, as named values.</summary>
[LoadedAt(LoadTime.Login)]
public class FatiguePreset : Preset<FatiguePreset>
{
    /// <summary>The last of the four faces that show fatigue.</summary>
    public const int WornOutFace = 3;

    static readonly string[] ranges = ["RangeFull", "RangeGood", "RangeFatigue", "RangeOverwork", "RangeDying"];
    static readonly Dictionary<string, FatiguePreset> pool = [];

    public string paraName = "";
    public int[] paraValue = [];

    public FatiguePreset? GetPool(string paraName) => pool.GetValueOrDefault(paraName);

    /// <summary>Whether a fatigue lies in a range, both ends included.</summary>
    public bool CheckFatigureRange(int fatigue, string paraName)
        => GetPool(paraName) is { paraValue: [var least, var most, ..] } && least <= fatigue && fatigue <= most;

    /// <summary>The range that holds a fatigue; the nearest end where it lies beyond all, the first range where it lies in a gap.</summary>
    public string GetFatigureType(int fatigue)
    {
        fatigue = Math.Clamp(fatigue, pool[ranges[0]].paraValue[0], pool[ranges[^1]].paraValue[1]);
        return ranges.FirstOrDefault(range => CheckFatigureRange(fatigue, range), ranges[0]);
    }

    /// <summary>Which of four faces shows a fatigue; the first is rested.</summary>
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
